using Klavern.Engine;

namespace Klavern;

/// <summary>The HUD: the player's balances and the main buttons above the screens.</summary>
public sealed partial class HUD : UIScreenBase
{
    internal const uint LongestCash = 10_000_000, LongestPremium = 10_000;

    public static BkEvent OnBack = new();

    public Node BackButton = null!;
    public Node MenuButton = null!;
    public Text CashLabel = null!;
    public Node CashIcon = null!;
    public Text PremiumLabel = null!;
    public Node PremiumIcon = null!;
    public Text ActionsLabel = null!;
    public Node HudButtonLockScrim = null!;
    public Node SlidingMenu = null!;
    public Node ActionsPoppit = null!;

    /// <summary>The icon of the cash, to which rewards fly.</summary>
    public Node CashIconTransform = null!;
    public Node HorseshoesIconTransform = null!;
    public Node ActionsIconTransform = null!;
    public Node OffScreenTop = null!;

    private bool _isBackButtonShown;

    /// <summary>The balances that the labels show.</summary>
    private VirtualCurrencyBundle _balance = new();

    /// <summary>Whether the menu or what the clock tells hangs down over the screen.</summary>
    internal bool IsUnfolded => SlidingMenu.ActiveInHierarchy || ActionsPoppit.ActiveInHierarchy;

    private MenuPanel SlidingMenuScript => SlidingMenu.GetComponent<MenuPanel>()!;

    /// <summary>Registers the HUD at once, so that it can be hidden before anybody sees it.</summary>
    protected override void OnCreate()
    {
        if (UIManager.Exists) UIManager.Instance.RegisterHud(Node);
    }

    protected override void ScreenStart()
    {
        LockHudButtons(false);
        RegisterListeners();
        ShowWaysOut(UIManager.Instance.CurrentScreen, UIManager.Instance.RawScreenHistory);
        ShowBalance(User.Wallet.Balances);
        StartEnergy();
        HideMenuPanel();
        SlidingMenu.SetActive(false);
        ActionsPoppit.SetActive(false);
    }

    internal VirtualCurrencyBundle ShownBalance => _balance;

    internal void GoOnFrom(VirtualCurrencyBundle balance)
    {
        UpdateActions(balance.Actions);
        _balance = balance;
        RewriteBalance();
    }

    private void RegisterListeners()
    {
        User.Wallet.OnVirtualCurrencyBalanceUpdate += OnVirtualCurrencyBalanceUpdate;
        User.Wallet.OnActionsCapped += StopEnergy;
        UIManager.OnScreenRefresh += OnScreenLoad;
        UIManager.OnAndroidBack += OnAndroidBackButtonClicked;
        BkLoc.OnLanguageChanged += RewriteBalance;
    }

    /// <summary>Writes the balances again: each language has marks of its own in them.</summary>
    private void RewriteBalance()
    {
        Write(CashLabel, _balance.Cash, _balance.Cash, LongestCash);
        Write(PremiumLabel, _balance.Horseshoes, _balance.Horseshoes, LongestPremium);
    }

    private void OnVirtualCurrencyBalanceUpdate(VirtualCurrencyBundle balance)
    {
        ShowBalance(balance);
        EnergyFillUpdate();
    }

    private void ShowBalance(VirtualCurrencyBundle balance)
    {
        UpdateCashBalance(balance.Cash);
        UpdatePremiumBalance(balance.Horseshoes);
        UpdateActions(balance.Actions);
        _balance = balance;
    }

    public void UpdateCashBalance(uint amount) => CountTo(amount, _balance.Cash, CashLabel, CashIcon, LongestCash);

    public void UpdatePremiumBalance(uint amount)
    {
        if (amount != _balance.Horseshoes) Logger.Info("UpdatePremiumBalance: " + amount);
        CountTo(amount, _balance.Horseshoes, PremiumLabel, PremiumIcon, LongestPremium);
    }

    public void UpdateActions(uint amount)
    {
        if (amount != _balance.Actions) ActionsLabel.Value = amount.ToDigits();
    }

    /// <summary>
    /// Counts a label to the new amount. One that is too long for that shows at once, in its short form. A count to an older amount ends first.
    /// </summary>
    private static void CountTo(uint amount, uint shown, Text label, Node icon, uint tooLong)
    {
        if (amount == shown) return;
        UIManager.Instance.StopAnimatingText(label);
        if (amount.ToDigits() == label.Value) return;
        Write(label, shown, amount, tooLong);
        StopIcon(icon);
        icon.Punch(new(0.25f), 0.5).OnEnd(() => StopIcon(icon));
    }

    private static void Write(Text label, uint shown, uint amount, uint tooLong)
    {
        if (amount < tooLong) UIManager.Instance.AnimateText(label, shown, amount);
        else label.Value = UIUtils.ToKMB(amount);
    }

    private static void StopIcon(Node icon)
    {
        icon.KillTweens();
        BkUtils.SetLocalScale(icon, 1);
    }

    /// <summary>Sets the labels back to their size: a count that was cut short leaves them punched.</summary>
    public void OnVisibilityChange()
    {
        Logger.Info("OnVisibilityChange() called on HUD");
        BkUtils.SetLocalScale(CashLabel.Node, 1);
        BkUtils.SetLocalScale(PremiumLabel.Node, 1);
    }

    public void LockHudButtons(bool locked)
    {
        Logger.Debug("LockHudButtons: isLocked = " + locked);
        HudButtonLockScrim.SetActive(locked);
        Node.GetComponent<CanvasGroup>()!.Usable = !locked;
        if (locked) ShowHideActionsPoppit(false);
    }

    private void OnScreenLoad(UIScreenBase view, List<Screens> history)
    {
        ShowWaysOut(view.Screen, history);
        if (ActionsPoppit.Active) ShowHideActionsPoppit(false);
    }

    private void ShowWaysOut(Screens screen, List<Screens> history)
    {
        EnableMenuButton(true);
        EnableBackButton(history.Count >= 2 && history[^2] != Screens.SCREEN_NONE && history[^2] != screen);
    }

    public void EnableMenuButton(bool on) => MenuButton.SetActive(on);

    public void EnableBackButton(bool on)
    {
        _isBackButtonShown = on;
        BackButton.SetActive(on);
    }

    public void OnBackButtonClicked()
    {
        OnBack.Raise();
        UIManager.Instance.OnBackButtonClicked();
    }

    /// <summary>Does what the back button would do, and no more: locked buttons lock the key, too.</summary>
    private void OnAndroidBackButtonClicked()
    {
        if (!_isBackButtonShown || HudButtonLockScrim.Active || PopupLoader.AnyPopupsShown || UIManager.Instance.InAppPurchaseScreenShown) return;
        if (UIManager.Instance.TakeBackKey()) OnBackButtonClicked();
    }

    public void OnHudTapped(string storeTab)
    {
        if (TutorialManager.IsMyTutorialDone()) PopupLoader.LoadInAppPurchasesPopup(storeTab);
    }

    public void OnInboxButtonPressed() => OpenAlone(Popups.Popup_Inbox);
    public void OnNewsButtonTapped() => OpenAlone(Popups.Popup_News);
    public void OnMenuButtonCLicked() => PopupLoader.LoadOptionsPopup();

    private void OpenAlone(Popups popup)
    {
        HideMenuPanel();
        PopupLoader.CloseAllPopups();
        PopupLoader.LoadPopup(popup);
    }

    public void ShowMenuPanel()
    {
        SlidingMenu.SetActive(true);
        SlidingMenuScript.ShowPanel();
    }

    public void HideMenuPanel() => SlidingMenuScript.HidePanel();
    public void OnMenuCloseButtonClicked() => HideMenuPanel();

    public void OnActionsButtonTapped() => ShowHideActionsPoppit(!ActionsPoppit.Active);

    public void ShowHideActionsPoppit(bool on)
    {
        const double seconds = 0.15;
        ActionsPoppit.KillTweens();
        if (on)
        {
            BkUtils.SetLocalScale(ActionsPoppit, 0);
            ActionsPoppit.SetActive(true);
            ActionsPoppit.ScaleTo(1, seconds).Ease(Ease.OutSine);
        }
        else ActionsPoppit.ScaleTo(0, seconds).Ease(Ease.InSine).OnEnd(() => ActionsPoppit.SetActive(false));
    }
}
