/*
 * Fills one row's labels, icons and badges from a DisplayOffer and announces taps on it. SetData
 * stores the offer and draws the row from it; ShowOwned and ShowUnlimited overwrite parts of that
 * result, so they have to run after it. A tap goes from OnTapped through the static OnSelected
 * event to its listeners, unless the row is locked. While the offer has an expiry, a one-second
 * tick rewrites the limitation text from the same MyOffer. Nullable fields are parts that a layout
 * may lack, hence the null-conditional access to them.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>One offer as a row, in the store and in the offer popups. A layout leaves out what its offers never have.</summary>
public class StoreItem : UIComponentBase
{
    private const float LockedAlpha = 0.16f;

    /// <summary>The seconds in which a purchase limit and an expiry take turns, and how many of them the expiry has.</summary>
    private const int CycleSeconds = 5, ExpirySeconds = 3;

    /// <summary>Every list hears of every row, and acts on its own only.</summary>
    public static BkEvent<StoreItem> OnSelected = new();

    public Text TitleLabel = null!;
    public ItemIconDisplay ItemIcon = null!;
    public Node ItemCountContainer = null!;
    public Text ItemCountLabel = null!;
    public Node? InfiniteCountLabel;
    public Node DescContainer = null!;
    public Text DescText = null!;

    public Text ItemCost = null!;
    public Node CostIconContainer = null!;
    public Image CostIcon = null!;
    public Node? CrossOutContainer;
    public Text? CrossOutItemCost;
    public Node? CrossOutCostIconContainer;
    public Image? CrossOutCostIcon;

    /// <summary>The icon of one award in a bundle, which has one for each in place of its own picture.</summary>
    public Template? BundleIcon;
    public Node? BundleIcons;
    public CurrencyRewards? CurrencyRewardContainer;

    public Node? LimitationContainer;
    public Text? Limitation;

    /// <summary>Stands before a time, not before a number of pieces.</summary>
    public Node? LimitationClock;
    public Node? BestValueContainer;
    public Node? MostPopularContainer;
    public Node? GreatDealContainer;
    public LiveEventTag? LiveTag;

    /// <summary>Marks the offer with the best value.</summary>
    public Node? Highlight;

    private bool _canTap = true;
    private int _rollOver;

    public DisplayOffer MyOffer { get; set; } = null!;

    private bool IsBundle => MyOffer.Tags.Contains(nameof(OfferTag.bundle));
    /// <summary>
    /// Gives the pieces still left, not the cap itself, and asks OfferManager anew at each read, so
    /// the tick picks up a changed number.
    /// </summary>
    private string CapText => BkLoc.T("purchaseCap", new BkLocHash("countDisplay", OfferManager.GetOffersLeft(MyOffer).ToGrouped()));

    public virtual void SetData(DisplayOffer offer)
    {
        // Has to come first: the helpers below read MyOffer and take no offer of their own.
        MyOffer = offer;
        Node.Name = offer.ID;
        TitleLabel.Value = offer.Title;
        ShowPrice();
        ShowOldPrice();
        ShowIcons();
        // A null count is not greater than zero, so it hides the container just as 0 does.
        ItemCountContainer.SetActive(offer.Count > 0);
        ItemCountLabel.Value = "x" + offer.Count?.ToGrouped();
        CurrencyRewardContainer?.Show(offer);
        ShowDetails();
    }

    /// <summary>Shows how many the player has already: a tap then uses one.</summary>
    public void ShowOwned(int amount)
    {
        CostIconContainer.SetActive(false);
        InfiniteCountLabel?.SetActive(false);
        ItemCountContainer.SetActive(true);
        ItemCost.Value = BkLoc.T("USE1LABEL");
        ItemCountLabel.Value = BkLoc.T("numOwnedShort", new BkLocHash("amount", amount.ToGrouped()));
    }

    public void ShowUnlimited()
    {
        InfiniteCountLabel?.SetActive(true);
        ItemCountContainer.SetActive(true);
        ItemCountLabel.Node.SetActive(false);
    }

    public void OnTapped()
    {
        if (_canTap) OnSelected.RaiseFrom(this);
    }

    public void LockButton() => SetLocked(true);
    public void UnlockButton() => SetLocked(false);

    protected override void OnOneSecondTick()
    {
        // Counted up before use: a new row's first tick sees 1, so its first turn of the expiry
        // lasts two ticks, not three.
        _rollOver = (_rollOver + 1) % CycleSeconds;
        if (MyOffer.ExpirationDate is not { } end || Limitation == null) return;
        string expiry = Countdown.Short("expiresInTime", (end - BkDateTime.Now).TotalSeconds);
        // Without a positive cap there is nothing to alternate with, and a bundle shows both at
        // once, joined by a bar. For other capped offers the counter runs from 0 to 4: at 0, 1 and
        // 2 the expiry shows, at 3 and 4 the pieces left.
        bool showsTime = MyOffer.PurchaseCap is not > 0 || IsBundle || _rollOver < ExpirySeconds;
        LimitationClock?.SetActive(showsTime);
        Limitation.Value = !showsTime ? CapText : MyOffer.PurchaseCap > 0 && IsBundle ? $"{expiry} | {CapText}" : expiry;
    }

    /// <summary>
    /// Dims the row and makes OnTapped drop taps. SetData does not touch this state, so a locked
    /// row stays locked when it gets another offer.
    /// </summary>
    private void SetLocked(bool isLocked)
    {
        _canTap = !isLocked;
        Node.GetOrAddComponent<CanvasGroup>().Alpha = isLocked ? LockedAlpha : 1;
    }

    private void ShowPrice()
    {
        // An offer without a product id is priced in virtual currency. A real-money price arrives
        // from IAP as finished text, so the currency icon is hidden for it.
        bool inCurrency = string.IsNullOrEmpty(MyOffer.IapProductId);
        CostIconContainer.SetActive(inCurrency);
        if (inCurrency) CostIcon.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(MyOffer.VcPrice);
        ItemCost.Value = inCurrency ? UIUtils.VirtualCurrencyAmount(MyOffer.VcPrice) : IAP.GetLocalizedPriceString(MyOffer.IapProductId!);
    }

    private void ShowOldPrice()
    {
        var (product, price) = (MyOffer.StrikethroughIapProductId, MyOffer.StrikethroughVcPrice);
        // Real money takes precedence over currency. With no product and a price of 0 horseshoes
        // and 0 cash, both flags are false and the crossed-out part is hidden.
        bool inMoney = !string.IsNullOrEmpty(product), inCurrency = !inMoney && (price.Horseshoes > 0 || price.Cash > 0);
        CrossOutContainer?.SetActive(inMoney || inCurrency);
        CrossOutCostIconContainer?.SetActive(inCurrency);
        if (inMoney)
        {
            string text = IAP.GetLocalizedPriceString(product!);
            CrossOutItemCost?.Value = text;
            Logger.Debug($"Strikethrough price for {MyOffer.Title} is {text}");
        }
        else if (inCurrency)
        {
            CrossOutCostIcon?.Sprite = IconManager.SpriteFromVirtualCurrencyBundle(price);
            CrossOutItemCost?.Value = UIUtils.VirtualCurrencyAmount(price);
        }
    }

    private void ShowIcons()
    {
        // The gacha picture wins even over the bundle tag. Separate icons need at least two awards
        // and a layout with both template and parent; a bundle of one award falls through to the
        // offer's own sprite.
        if (MyOffer.Tags.Contains(nameof(OfferTag.gacha_pack))) ItemIcon.SetIcon("GachaMulti");
        else if (IsBundle && MyOffer.AwardEnvelopes is { Count: > 1 } awards && BundleIcon != null && BundleIcons != null)
        {
            foreach (var item in awards.Select(ItemDisplayWrapper.Of))
            {
                var icon = BundleIcon.Instantiate<ItemIconDisplay>(BundleIcons);
                icon.Node.GetComponentInChildren<ItemCountDisplay>(includeInactive: true)?.SetCount(item.ItemCount);
                icon.SetIcon(item.ImagePath);
            }
            BundleIcons.SetActive(true);
            ItemIcon.Node.SetActive(false);
        }
        else ItemIcon.SetIcon(MyOffer.Sprite);
    }

    private void ShowDetails()
    {
        DescContainer.SetActive(!string.IsNullOrEmpty(MyOffer.Description));
        DescText.Value = MyOffer.Description ?? "";
        LimitationContainer?.SetActive(MyOffer.ExpirationDate != null || MyOffer.PurchaseCap != null);
        if (MyOffer.PurchaseCap != null) Limitation?.Value = CapText;
        LimitationClock?.SetActive(MyOffer.PurchaseCap == null);
        // Without an expiry the tick stays off and the cap text set above remains; with one, the
        // tick takes over both text and clock.
        HasOneSecondTickTimer = MyOffer.ExpirationDate != null;
        BestValueContainer?.SetActive(MyOffer.BestValue);
        GreatDealContainer?.SetActive(MyOffer.GreatDeal);
        MostPopularContainer?.SetActive(MyOffer.MostPopular);
        Highlight?.SetActive(MyOffer.BestValue);
        LiveTag?.Init();
        if (MyOffer.LinkedInterstitialOfferId is { Length: > 0 } eventId) LiveTag?.LinkWithInterstitial(eventId);
    }
}
