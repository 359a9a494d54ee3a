using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>Enters an online race and loads its lobby. Its checks only save a request and explain; the server is the judge.</summary>
public static class OnlineRaceLoader
{
    private static UIManager Manager => UIManager.Instance;

    /// <summary>
    /// Enters the race, or tells in a popup what is in the way. A player who has entered already goes back in with the horse that he entered.
    /// </summary>
    /// <param name="onFail">The horse was not entered, whoever said so.</param>
    public static void TryRaceLoad(Lobby lobby, Horse horse, Action? onFail = null)
    {
        if (lobby.IsUserRegistered)
        {
            Logger.Info("ALREADY REGISTERED! REJOINING!");
            RejoinRaceLobby(lobby);
            return;
        }
        User.Game.SelectedHorseID = horse.ID;
        bool mayRun = RaceLoader.IsResting(horse) & IsQualified(lobby.Race, horse) & CanAffordIt(lobby, horse);
        if (!mayRun && !RaceDebugUtils.ShouldIgnoreRaceRequirements())
        {
            onFail?.Invoke();
            return;
        }
        Game.JoinLobby(lobby.ID, horse.ID, joined =>
        {
            OnlineState.RememberPendingRace(joined);
            OnRaceAllowed(joined);
        }, (type, message) =>
        {
            onFail?.Invoke();
            if (type != "INVALID_REQUEST" || TextOfRefusal(message, lobby) is not { } body) return false;
            ShowRefusal(body);
            return true;
        });
    }

    public static void RejoinRaceLobby(Lobby lobby) => OnRaceAllowed(lobby);

    /// <summary>Tells why the player cannot enter. The popup's only button leads to the online home.</summary>
    public static void ShowRefusal(LocalizationKey body) =>
        PopupLoader.LoadGenericPop("UHOH", body, new PopupButtonData("OKAY", () => UIUtils.ReturnToOnlineHome()), hideCloseButton: true);

    private static bool IsQualified(RaceEvent race, Horse horse)
    {
        if (HorseUtils.IsHorseQualifiedForRace(horse, race)) return true;
        PopupLoader.LoadGenericPop("ERROR", "wrongAgeForRace", new PopupButtonData("OKAY"));
        return false;
    }

    private static bool CanAffordIt(Lobby lobby, Horse horse)
    {
        var fee = OnlineTerms.For(horse, lobby.Race).Fee;
        if (User.Wallet.HasSufficientFunds(fee)) return true;
        EntryFees.OfferWhatIsShort(fee);
        return false;
    }

    private static string? TextOfRefusal(string? message, Lobby lobby) => message switch
    {
        "HorseAlreadyRaced" or "HorseNotExpert" or "UnqualifiedHorse" => "popupOnlineNotQualifiedHorse",
        "UnqualifiedUser" or "UserLevelTooLow" => "popupOnlineNotQualifiedUser",
        "UserCannotAfford" => "popupOnlineCannotAfford",
        "LobbyNotOpen" => lobby.RaceTime < BkDateTime.Now ? "popupOnlineRaceExpired" : "popupOnlineRaceNotReady",
        _ => null,
    };

    private static void OnRaceAllowed(Lobby lobby)
    {
        Manager.ClearScreenHistory();
        Manager.ShowLoadingScreen();
        FrontEndRaceSimInterface.Instance.StopPlaying();
        SceneLoader.Instance.LoadRaceScene(lobby.Race.Conditions, () => OnSceneLoaded(lobby));
    }

    private static void OnSceneLoaded(Lobby lobby)
    {
        var gate = new Node("OnlinePreRaceHelper").AddComponent<OnlinePreRacePresentationHelper>();
        gate.Initialize(lobby);
        Manager.SetHudVisibility(false);
        OnlinePreRaceScreen.Open(lobby, gate);
        Manager.HideLoadingScreen();
    }
}
