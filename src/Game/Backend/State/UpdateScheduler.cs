using Klavern.Model.Online;

namespace Klavern;

/// <summary>
/// The season's state as the server last sent it, in three parts. Several updates within a frame reach the online
/// state once, after the frame.
/// </summary>
public static class UpdateScheduler
{
    private static readonly Dictionary<string, BkDateTime> Timestamps = [];
    private static readonly Dictionary<string, IReadOnlyList<SeasonStateChunk>> BaseVersions = [];
    private static bool _isDirty;

    static UpdateScheduler() => Reset();

    /// <summary>When each part of the state was last updated. Every request tells the server, so that it sends only what is newer.</summary>
    public static Dictionary<string, BkDateTime> LastUpdateTimestamps => new(Timestamps);

    public static void Schedule(List<SeasonStateUpdateCommand>? updates)
    {
        foreach (var update in updates ?? []) Schedule(update);
    }

    /// <exception cref="ArgumentException">The command is of an unknown kind; nothing has changed.</exception>
    public static void Schedule(SeasonStateUpdateCommand update)
    {
        if (update.UpdateType != SeasonStateUpdateType.OVERWRITE)
            throw new ArgumentException($"Unknown update type of {update.UpdateType}.  User has become desynchronized by this exception.");
        BaseVersions[update.UpdateTarget] = Deserialize(update);
        Timestamps[update.UpdateTarget] = update.TimeStamp;
        _isDirty = true;
    }

    /// <summary>Hands all three parts to the online state when one has changed. A part that never arrived is left out.</summary>
    public static void Publish()
    {
        if (!_isDirty) return;
        _isDirty = false;
        Hand<GlobalSeasonState>(SeasonStateChunks.GLOBAL_SEASON_STATE, OnlineState.UpdateGlobalState);
        Hand<LevelSeasonState>(SeasonStateChunks.LEVEL_SEASON_STATE, OnlineState.UpdateLevelState);
        Hand<LeaderboardSeasonState>(SeasonStateChunks.LEADERBOARD_SEASON_STATE, OnlineState.UpdateLeaderboardState);
    }

    /// <summary>Forgets the season's state, as a new start does. For tests.</summary>
    internal static void Reset()
    {
        foreach (string target in SeasonStateChunks.CHUNKS) Timestamps[target] = BkDateTime.MinValue;
        BaseVersions.Clear();
        _isDirty = false;
    }

    private static void Hand<T>(string target, Action<List<T>> receiver) where T : SeasonStateChunk
    {
        if (BaseVersions.TryGetValue(target, out var chunks)) receiver([.. chunks.Cast<T>()]);
    }

    private static IReadOnlyList<SeasonStateChunk> Deserialize(SeasonStateUpdateCommand overwrite) => overwrite.UpdateTarget switch
    {
        SeasonStateChunks.GLOBAL_SEASON_STATE => Read<GlobalSeasonState>(overwrite.Content),
        SeasonStateChunks.LEVEL_SEASON_STATE => Read<LevelSeasonState>(overwrite.Content),
        SeasonStateChunks.LEADERBOARD_SEASON_STATE => Read<LeaderboardSeasonState>(overwrite.Content),
        _ => throw new ArgumentOutOfRangeException(null, $"Unknown update target of {overwrite.UpdateTarget}. Cannot apply update."),
    };

    private static List<T> Read<T>(string content) => KlavernJson.Read<List<T>>(content) ?? [];
}
