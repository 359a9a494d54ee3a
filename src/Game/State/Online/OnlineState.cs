using Klavern.Model.Online;

namespace Klavern;

public static class OnlineState
{
    /// <summary>Settles an online race that the player left before its result, then goes on.</summary>
    public static void CheckPendingCompletedRaces(Action onComplete) => onComplete();

    public static void UpdateGlobalState(List<GlobalSeasonState> chunks) { }
    public static void UpdateLevelState(List<LevelSeasonState> chunks) { }
    public static void UpdateLeaderboardState(List<LeaderboardSeasonState> chunks) { }
    public static void UpdateShard(string lobbyId, Shard shard) { }
}
