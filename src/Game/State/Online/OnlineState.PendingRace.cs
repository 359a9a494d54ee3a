using Klavern.Engine;

namespace Klavern;

/// <summary>
/// An online race that the player entered and left before its result. The loader of online races notes it on the
/// device; whoever shows its result clears the note.
/// </summary>
public static partial class OnlineState
{
    private const string PendingLobbyId = "PendingOnlineLobbyId", PendingShardId = "PendingOnlineShardId", PendingExpiration = "PendingOnlineLobbyExpiration";
    private const double MinutesUntilDecided = 2;

    public static void ClearPendingRacePreferences()
    {
        Preferences.Delete(PendingLobbyId);
        Preferences.Delete(PendingShardId);
        Preferences.Delete(PendingExpiration);
    }

    /// <summary>Offers the result of such a race, then goes on; the result's own screen goes on by itself.</summary>
    public static void CheckPendingCompletedRaces(Action onComplete)
    {
        if (!Preferences.Has(PendingLobbyId))
        {
            onComplete();
            return;
        }
        if (BkDateTime.TryParse(Preferences.GetText(PendingExpiration), out var raceTime) && BkDateTime.Now < raceTime.AddMinutes(MinutesUntilDecided))
        {
            onComplete();
            return;
        }
        string lobbyId = Preferences.GetText(PendingLobbyId);
        try { GetLobby(lobbyId); }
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
            OfferResult(GetLobby(lobbyId), onComplete);
        }, () =>
        {
            UIManager.Instance.SetNetworkInputLock(false);
            Logger.Error("Lobby data refresh failed.");
            GiveUp(onComplete);
        });
    }

    private static void GiveUp(Action onComplete)
    {
        ClearPendingRacePreferences();
        onComplete();
    }

    private static void OfferResult(Lobby lobby, Action onComplete)
    {
        if (lobby.Results.Count == 0)
        {
            onComplete();
            return;
        }
        ClearPendingRacePreferences();
        PopupLoader.LoadImagePop("raceresults", "pending-race-results", IconManager.SpriteForAnnouncer(),
            [new PopupButtonData("YES", () => ShowResult(lobby)), new PopupButtonData("SKIP", onComplete)], hideCloseButton: true);
    }

    private static void ShowResult(Lobby lobby)
    {
        FrontEndRaceSimInterface.Instance.StopPlaying();
        UIManager.Instance.LoadScreenWithoutWayBack(Screens.Screen_RaceResults, new ScreenParams
        {
            ["race_config"] = new RaceResult(lobby),
            ["loaded_from_race"] = false,
            ["loaded_from_online"] = true,
            [ScreenParamHelper.HIDE_STATIC_BACKGROUND] = true,
        });
    }
}
