using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The TV hub, the game's first screen: a racing channel that is always on air, and below it the ways to everything else.</summary>
public sealed partial class TvHomeScreen : UIScreenBase
{
    private const double SecondsUntilListIsReady = 2;

    /// <summary>The scroll position, 1 being the list's top, below which the player has found what is new.</summary>
    private const float NewItemsSeenBelow = 0.9f;

    /// <summary>The whole screen except the intro.</summary>
    public Node TvSet = null!;
    public Text MonthLabel = null!;
    public QuestButton QuestBtn = null!;

    /// <summary>The options button of this screen, for when the HUD with its own is hidden.</summary>
    public Node OptionsButton = null!;
    public ScrollView ScrollList = null!;
    public Node NewItemsScroller = null!;

    private bool HasNewItems => User.Inbox.HasNewGifts || QuestBtn.NewQuestsTag is { IsActiveAndEnabled: true } || NewsButton.HasUnseenNews();

    /// <summary>Opens the hub as the first screen. To come back to it later, use <see cref="UIUtils.ReturnToZAVOR"/>.</summary>
    public static void Open() => UIManager.Instance.LoadScreenWithoutWayBack(Screens.Screen_ZAVORHome);

    protected override void OnCreate()
    {
        OnlineState.OnLeaderboardSeasonStateUpdate += ReloadScreen;
        QuestBtn.Node.SetActive(true);
        NewItemsScroller.SetActive(false);
    }

    protected override void ScreenStart()
    {
        AudioManager.Instance?.PlayZavOrMusic();
        FeaturedBanner.Initialize();
        HideOffers();
        BkUtils.SetAlpha(WaitForTransitionCover, 1);
        MonthLabel.Value = UIUtils.ShortMonthFromNumber((uint)User.Game.Month);
        UIManager.OnAndroidBack += OnAndroidBackButtonClicked;
        Barn3DHelper.SetActive(isBarnActive: false, useHeroShot: false);
        bool isTutorialDone = TutorialManager.IsMyTutorialDone();
        UIManager.Instance.SetHudVisibility(isTutorialDone);
        OptionsButton.SetActive(!isTutorialDone);
        UIManager.Instance.ClearScreenHistory();

        if (!HasSeenIntro || Preferences.GetInt(ForceIntroPreference) == 1) ShowIntro();
        else
        {
            SetupTvSet();
            RotateFeaturedBanner();
            ShowNewItemsMarker();
            HasOneSecondTickTimer = true;
            OnlineState.CheckPendingCompletedRaces(static () => { });
        }
        CallAfterUnscaled(SecondsUntilListIsReady, ScrollList.ScrollToTop);
    }

    protected override void OnOneSecondTick() => NewDay.BeginAtHub();

    /// <summary>Silences the race, which goes on behind the menus.</summary>
    protected override void OnDestroyed() => AudioManager.Instance?.StopAllSoundEffects();

    /// <summary>A new session starts the hub itself, once its rules are here.</summary>
    private void ReloadScreen()
    {
        if (!_isShowingIntroVideo && !Game.IsRenewingSession) UIUtils.ReturnToZAVOR();
    }

    private void OnAndroidBackButtonClicked()
    {
        if (!TutorialManager.IsMyTutorialDone() || PopupLoader.AnyPopupsShown || UIManager.Instance.InAppPurchaseScreenShown) return;
        if (UIManager.Instance.TakeBackKey()) UIUtils.PromptToExitApp();
    }

    private void ShowNewItemsMarker()
    {
        // Its own first frame comes after this one's.
        QuestBtn.Refresh(User.Game.ActiveQuests);
        // Without the featured panel the whole list is in view, and the arrow would point at nothing.
        if (!HasNewItems || !FeaturedList.Active) return;
        NewItemsScroller.SetActive(true);
        ScrollList.OnScroll += OnCheckNewItemsViewed;
    }

    private void OnCheckNewItemsViewed(Vector2 position)
    {
        if (position.Y >= NewItemsSeenBelow) return;
        ScrollList.OnScroll -= OnCheckNewItemsViewed;
        NewItemsScroller.SetActive(false);
    }

    public void OnDownArrowPressed()
    {
        NewItemsScroller.SetActive(false);
        ScrollList.ScrollToEnd();
    }

    public void OnManageStableSelected() => UIUtils.ReturnToMainMenu();
    public void OnOnlineHomeSelected() => UIUtils.ReturnToOnlineHome();
    public void OnStatsScreenSelected() => StatsScreenScript.Open();
    public void OnTodaysScheduleSelected() => KLVTodayPopup.Open();

    public void OnDailyBonusButtonPressed() => DailyBonusPopup.Open();
    public void OnStoreButtonPressed() => PopupLoader.LoadInAppPurchasesPopup(StoreTabs.currency);
    public void OnOptionsButtonClicked() => PopupLoader.LoadOptionsPopup();
    public void OnInboxButtonPressed() => OpenAlone(() => PopupInbox.Open());
    public void OnHelpButtonPressed() => OpenAlone(PopupHelp.Open);
    public void OnNewsButtonPressed() => OpenAlone(PopupNews.Open);

    private static void OpenAlone(Action open)
    {
        PopupLoader.CloseAllPopups();
        open();
    }
}
