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

    /// <summary>The lobby of a pending race that must have been decided by now; null without one.</summary>
    public static string? DecidedPendingLobbyId
    {
        get
        {
            bool isRunning = BkDateTime.TryParse(Preferences.GetText(PendingExpiration), out var raceTime)
                && BkDateTime.Now < raceTime.AddMinutes(MinutesUntilDecided);
            return Preferences.Has(PendingLobbyId) && !isRunning ? Preferences.GetText(PendingLobbyId) : null;
        }
    }

    /// <summary>Notes a race whose result the player has not seen, on the disk at once: the game may be closed at any moment of the wait.</summary>
    public static void RememberPendingRace(Lobby lobby)
    {
        Preferences.SetText(PendingLobbyId, lobby.ID);
        Preferences.SetText(PendingShardId, lobby.ID);
        Preferences.SetText(PendingExpiration, lobby.RaceTime.ToString());
        Preferences.Save();
    }

    public static void ClearPendingRacePreferences()
    {
        Preferences.Delete(PendingLobbyId);
        Preferences.Delete(PendingShardId);
        Preferences.Delete(PendingExpiration);
        Preferences.Save();
    }
}
