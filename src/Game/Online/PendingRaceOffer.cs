namespace Klavern;

/// <summary>Offers the result of an online race that the player entered and left before it was run.</summary>
public static class PendingRaceOffer
{
    extension(OnlineState)
    {
        /// <summary>
        /// Offers the result of a race that has been run meanwhile. Without one the flow goes on at once, else after the result's own screen.
        /// </summary>
        public static void CheckPendingCompletedRaces(Action onComplete)
        {
            if (OnlineState.DecidedPendingLobbyId is { } lobbyId) Fetch(lobbyId, onComplete);
            else onComplete();
        }
    }

    private static void Fetch(string lobbyId, Action onComplete)
    {
        try { OnlineState.GetLobby(lobbyId); }
        catch (KeyNotFoundException e)
        {
            Logger.Exception(e, "");
            GiveUp(onComplete);
            return;
        }
        UIManager.Instance.SetNetworkInputLock(true, "connecting", showImmediate: true);
        Game.RefreshShard(lobbyId, () =>
        {
            UIManager.Instance.SetNetworkInputLock(false);
            OfferResult(OnlineState.GetLobby(lobbyId), onComplete);
        }, () =>
        {
            UIManager.Instance.SetNetworkInputLock(false);
            Logger.Error("Lobby data refresh failed.");
            GiveUp(onComplete);
        });
    }

    private static void GiveUp(Action onComplete)
    {
        OnlineState.ClearPendingRacePreferences();
        onComplete();
    }

    private static void OfferResult(Lobby lobby, Action onComplete)
    {
        // Two ways home may have asked at once; only the first one offers.
        if (lobby.Results.Count == 0 || OnlineState.DecidedPendingLobbyId != lobby.ID)
        {
            onComplete();
            return;
        }
        OnlineState.ClearPendingRacePreferences();
        PopupLoader.LoadImagePop("raceresults", "pending-race-results", IconManager.SpriteForAnnouncer(),
            [new PopupButtonData("YES", () => ShowResult(lobby)), new PopupButtonData("SKIP", () => Skip(onComplete))], hideCloseButton: true);
    }

    /// <summary>Goes on without the result, and fetches the winnings, which the server holds back until the result was seen or declined.</summary>
    private static void Skip(Action onComplete)
    {
        Game.RefreshOnlineStateSilently();
        onComplete();
    }

    private static void ShowResult(Lobby lobby)
    {
        Barn3DHelper.SetActive(isBarnActive: true, useHeroShot: false);
        UIManager.Instance.SetHudVisibility(false);
        RaceResultsScreen.Open(new RaceResult(lobby), loadedFromRace: false, loadedFromOnline: true);
    }
}
