namespace Klavern.Model.Online;

/// <summary>The kinds of season state, in the order in which they are applied.</summary>
public static class SeasonStateChunks
{
    public const string GLOBAL_SEASON_STATE = "globalSeasonState";
    public const string LEVEL_SEASON_STATE = "levelSeasonState";
    public const string LEADERBOARD_SEASON_STATE = "leaderboardSeasonState";

    public static IReadOnlyList<string> CHUNKS { get; } = [GLOBAL_SEASON_STATE, LEVEL_SEASON_STATE, LEADERBOARD_SEASON_STATE];
}
