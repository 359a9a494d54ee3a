using Klavern.Engine;

namespace Klavern;

/// <summary>The ways back to the home screens, and how the game writes numbers, money and times.</summary>
public static partial class UIUtils
{
    private static Screens _homeBeforeEvent = Screens.Screen_ZAVORHome;

    /// <summary>Opens the stable home; back from there leads to the TV home. The callback runs at once, before any popup has closed.</summary>
    public static void ReturnToMainMenu(Action? callback = null)
    {
        AudioManager.Instance?.StopAllSoundEffects();
        AudioManager.Instance?.PlayBackgroundMusic();
        LoadHome(Screens.Screen_RaceHorses, new ScreenParams
        {
            [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true,
            [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = Screens.Screen_ZAVORHome,
        });
        OfferPrompts();
        callback?.Invoke();
    }

    public static void ReturnToOnlineHome(Action? callback = null) => OnlineState.CheckPendingCompletedRaces(() =>
    {
        AudioManager.Instance?.PlayZavOrMusic();
        FrontEndRaceSimInterface.Instance.StayOnAir();
        LoadHome(Screens.Screen_OnlineHome, new ScreenParams { [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = Screens.Screen_ZAVORHome });
        if (!OfferPrompts() && User.Profile.HasNewG1Ticket)
        {
            User.Profile.HasNewG1Ticket = false;
            PopupLoader.LoadPopup(Popups.PopupTicketGet);
        }
        callback?.Invoke();
    });

    public static void ReturnToZAVOR() => OnlineState.CheckPendingCompletedRaces(() =>
    {
        AudioManager.Instance?.PlayZavOrMusic();
        LoadHome(Screens.Screen_ZAVORHome, []);
        OfferPrompts();
    });

    /// <summary>Opens the event's page; back from there, also after its race, leads to the home from which the player came.</summary>
    public static void ReturnToLiveEventScreen()
    {
        if (UIManager.Instance.CurrentScreen is (Screens.Screen_ZAVORHome or Screens.Screen_RaceHorses) and var home) _homeBeforeEvent = home;
        LoadHome(Screens.Screen_LiveEvent, new ScreenParams { [ScreenParamHelper.FORCE_PREVIOUS_SCREEN] = _homeBeforeEvent });
    }

    public static void PromptToExitApp() => PopupLoader.LoadImagePop(
        "CONFIRMATION",
        new LocalizationKey("backButtonExitConfirm", new BkLocHash("gameName", BkLoc.T("gameName"))),
        IconManager.SpriteForTutorialLady(),
        new PopupButtonData("YES", GameLoop.Quit));

    /// <summary>Opens a mail to the support, with room for the question above the player's id.</summary>
    public static void LoadCustomerSupportEmail() => BkNativeUtils.Email("[Klavern Turf Support]",
        string.Concat(Enumerable.Repeat("\n\r", 5)) + "========================\r\n" + AWSManager.Instance.GetCognitoId());

    private static void LoadHome(Screens home, ScreenParams parameters)
    {
        parameters[ScreenParamHelper.SCREEN_TRANSITION] = TransitionTypes.APPEAR;
        UIManager.Instance.LoadScreen(home, parameters);
        UIManager.SetAdvanceButtonVisibility.Raise(true);
        UIManager.Instance.SetHudVisibility(true);
    }

    /// <summary>Shows the rating prompt or the daily bonus when the player comes home, one at most.</summary>
    private static bool OfferPrompts() =>
        PopupLoader.CheckForRatingPrompt() || DailyBonusHelper.CheckForDailyBonus(new BkAction(AnalyticsReporter.ReportFrontEndLoadAsNeeded));
}
