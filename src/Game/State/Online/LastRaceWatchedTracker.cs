using Klavern.Engine;

namespace Klavern;

/// <summary>The online race that the player saw last, so that he is not sent into it again.</summary>
public static class LastRaceWatchedTracker
{
    private const string Preference = "LastRaceWatchedLobbyId";

    public static string GetLastRaceWatched() => Preferences.GetText(Preference);
    public static void SetLastRaceWatched(string lobbyId) => Preferences.SetText(Preference, lobbyId);
}
