using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>Enters and loads an offline race, and routes the player out of every race.</summary>
public static class RaceLoader
{
    private const double CoverSeconds = 1.15, LiveEventCoverSeconds = 0.5;

    /// <summary>Whether the latest attempt to enter a race came from a live event, also one that was refused.</summary>
    public static bool LoadedFromLiveEvent { get; set; }

    private static UIManager Manager => UIManager.Instance;

    /// <summary>Every obstacle is told in a popup of its own. At a live event a horse may run more than once a month.</summary>
    /// <param name="onFail">There will be no race, whoever said so.</param>
    public static void TryRaceLoad(OfflineRaceEvent? race, Horse horse, Action? onSuccess, Action? onFail, bool loadedFromLiveEvent)
    {
        LoadedFromLiveEvent = loadedFromLiveEvent;
        User.Game.SelectedHorseID = horse.ID;
        bool mayRun = IsResting(horse) & (loadedFromLiveEvent || RacedAlready(horse)) & IsQualified(race, horse);
        if (!mayRun || RacetrackManager.IsEntryLoading)
        {
            onFail?.Invoke();
            return;
        }
        if (!User.Wallet.HasSufficientFunds(race!.EntryFee))
        {
            onFail?.Invoke();
            EntryFees.OfferWhatIsShort(race.EntryFee);
            return;
        }

        Manager.ClearScreenHistory();
        Game.Race(horse, race, exhaustHorse: !loadedFromLiveEvent, result =>
        {
            onSuccess?.Invoke();
            OnRaceAllowed(result);
        }, () =>
        {
            onFail?.Invoke();
            if (Game.Failure.Type == ErrorTypes.Unsaved) Game.Failure.ShowPopup();
            else ShowNoRaceFound(Game.Failure);
        });
    }

    /// <summary>Whether the horse is rested enough to race. Like the two checks below, it tells the player when not.</summary>
    public static bool IsResting(Horse horse)
    {
        if (horse.IsResting) PopupLoader.LoadGenericPop("RESTING", "horseIsResting", new PopupButtonData("OKAY"));
        return !horse.IsResting;
    }

    public static bool RacedAlready(Horse horse)
    {
        if (horse.RacedToday) PopupLoader.LoadImagePop("alreadyraced", "already raced", IconManager.SpriteForTutorialLady(), new PopupButtonData("OKAY"));
        return !horse.RacedToday;
    }

    public static bool IsQualified(RaceEvent? race, Horse horse)
    {
        bool isOfAge = race?.Requirements?.CheckAge(horse.GetModule<AgingModule>().YearsOld) == true;
        if (isOfAge && HorseUtils.IsHorseQualifiedForRace(horse, race!, ignoreRacedToday: true)) return true;
        PopupLoader.LoadGenericPop("ERROR", isOfAge ? "notQualifiedForRace" : "wrongAgeForRace", new PopupButtonData("OKAY"));
        return false;
    }

    public static void OnRaceAllowed(RaceResult result)
    {
        Manager.ShowLoadingScreen();
        SceneLoader.Instance.LoadRaceScene(result.Race.Conditions, () => RacetrackManager.Instance.PrepareRace(result, () => OnSceneLoaded(result)));
    }

    public static void OnSceneLoaded(RaceResult result)
    {
        Manager.SetHudVisibility(false);
        PreRaceOddsScreen.Open(result);
        Manager.HideLoadingScreen();
    }

    public static void ExitRaceFromRaceResultsScreen(RaceResult result, bool loadedFromOnline)
    {
        Manager.ShowLoadingScreen();
        RacetrackManager.Instance.Cleanup();
        LightingScenarioSwitcher.Instance?.LoadDayLighting(isRaining: false, isOvercast: false);
        // Behind the views from which an event's race was entered.
        FrontEndRaceSimInterface.Instance.StayOnAir();
        AudioManager.Instance?.StopAllSoundEffects();
        Manager.LockHudButtons(false);

        if (loadedFromOnline)
        {
            UIUtils.ReturnToOnlineHome(() =>
            {
                ShowEarningsPopup(result);
                UncoverAfter(CoverSeconds);
            });
            return;
        }
        UncoverAfter(LoadedFromLiveEvent ? LiveEventCoverSeconds : CoverSeconds);
        if (result.NewTier != null || (TutorialManager.IsV3TutorialDone() && result.HasNews)) PostRaceHorseInfoScreen.Open(result);
        else ReturnToStart();
    }

    /// <summary>Leads back to where an offline race was entered: the live event's page or the stable.</summary>
    public static void ReturnToStart()
    {
        if (LoadedFromLiveEvent) UIUtils.ReturnToLiveEventScreen();
        else UIUtils.ReturnToMainMenu();
    }

    /// <summary>Opens the popup with the winnings of an online race.</summary>
    public static void ShowEarningsPopup(RaceResult result)
    {
        if (result.UserResult?.Winnings is { } won) PopupVersusPointsEarned.Open(OnlineState.GetLobby(result.LobbyID!).SeasonNumber, won);
    }

    /// <summary>Tells that the race did not come. When only the reply was lost the race has been run, and trying again is the one way to see it.</summary>
    private static void ShowNoRaceFound(RequestFailure failure)
    {
        List<PopupButtonData> buttons = [new("CONTINUE", () => UIUtils.ReturnToMainMenu()) { IsWayOut = true }];
        if (!failure.IsRefusal) buttons.Insert(0, new PopupButtonData("TRYAGAIN", failure.SendAgain));
        PopupLoader.LoadGenericPop("NORACEFOUNDTITLE", "NORACEFOUNDBODY", buttons, hideCloseButton: true);
    }

    private static void UncoverAfter(double seconds) => Manager.CallAfterUnscaled(seconds, Manager.HideLoadingScreen);
}
