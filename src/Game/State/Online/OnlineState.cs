using Klavern.Engine;
using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>
/// Online play as the server describes it: seasons, their races, and the player's own runs. Look a race up again after
/// every update: its object is new.
/// </summary>
public static partial class OnlineState
{
    private const double DailyRolloverDelay = 2, FirstRetryPause = 15, LongestRetryPause = 600, PauseBetweenProgrammes = 60;
    private const int LatestRefresh = 10;

    /// <summary>The server names the ordinary races of the next five hours.</summary>
    private static readonly TimeSpan ProgrammeLasts = TimeSpan.FromHours(4);

    private static readonly OrderedDictionary<uint, SeasonState> Seasons = [];
    private static OrderedDictionary<string, Shard> _joinedLobbies = [];
    private static DelayedCall? _dailyRolloverTimer, _seasonRolloverTimer, _refreshTimer;
    private static BkDateTime? _programmeFrom;

    /// <summary>By the clock of frames: the calendar may be set back.</summary>
    private static double _nextProgramme;

    public static BkEvent OnSeasonRollover = new();
    public static BkEvent OnDailyRollover = new();
    public static BkEvent OnGlobalSeasonStateUpdate = new();
    public static BkEvent OnLevelSeasonStateUpdate = new();
    public static BkEvent OnLeaderboardSeasonStateUpdate = new();

    /// <summary>Raised when a silent refresh has failed: whoever locks the screen until the new season is there lets go.</summary>
    public static BkEvent OnRefreshFailed = new();

    // Null when the server has not described it.
    public static SeasonState? CurrentSeason => Seasons.GetValueOrDefault(TimeKeeper.GetPeriodNumber());
    public static SeasonState? LastSeason => Seasons.GetValueOrDefault(TimeKeeper.GetPeriodNumber() - 1);
    public static SeasonState? NextSeason => Seasons.GetValueOrDefault(TimeKeeper.GetPeriodNumber() + 1);

    public static BkDateTime? LastLeaderboardUpdateTime { get; private set; }

    /// <summary>Starts to listen to the state. Call it before the first publication.</summary>
    public static void Init()
    {
        ServerCache.OnOnlineActivityUpdate += OnOnlineActivityUpdate;
        RollDayOver();
    }

    /// <summary>Forgets all seasons, as a new start does. For tests.</summary>
    internal static void Reset()
    {
        foreach (var timer in new[] { _dailyRolloverTimer, _seasonRolloverTimer, _refreshTimer }) timer?.Cancel();
        Seasons.Clear();
        _joinedLobbies = [];
        LastLeaderboardUpdateTime = null;
        (OnSeasonRollover, OnDailyRollover, OnRefreshFailed) = (new(), new(), new());
        (OnGlobalSeasonStateUpdate, OnLevelSeasonStateUpdate, OnLeaderboardSeasonStateUpdate) = (new(), new(), new());
    }

    /// <summary>The state of a season; an empty one when the server has not described it.</summary>
    public static SeasonState GetSeason(uint seasonNumber) => Seasons.GetValueOrDefault(seasonNumber) ?? new SeasonState(seasonNumber);

    /// <summary>A race with the player's run, when he has entered. The season only says where to look first.</summary>
    /// <exception cref="KeyNotFoundException">No season has such a race.</exception>
    public static Lobby GetLobby(string id, uint? seasonNumber = null) =>
        (seasonNumber is { } number ? GetSeason(number).GetLobby(id) : null) ?? FindLobby(id)
        ?? throw new KeyNotFoundException($"Lobby for ID {id} could not be found.");

    public static void UpdateShard(string lobbyId, Shard shard)
    {
        _joinedLobbies[lobbyId] = shard;
        FindLobby(lobbyId)?.Update(shard);
    }

    public static void UpdateGlobalState(List<GlobalSeasonState> chunks)
    {
        foreach (var chunk in chunks) SeasonOf(chunk).Update(new Online.GlobalSeasonState(chunk));
        BringRunsToLobbies();
        _programmeFrom = BkDateTime.Now;
        AwaitSeasonEnd();
        OnGlobalSeasonStateUpdate.Raise();
    }

    /// <summary>
    /// Asks for the next races before the known ones run out, as they do while the computer sleeps, and when the clock was set back before them. Not while a
    /// result is still to be offered: the server would take it for passed up.
    /// </summary>
    public static void RenewProgramme()
    {
        if (_programmeFrom is not { } from || BkDateTime.Now >= from && BkDateTime.Now < from + ProgrammeLasts) return;
        if (Clock.UnscaledTime < _nextProgramme || DecidedPendingLobbyId != null || Game.IsRenewingSession) return;
        _nextProgramme = Clock.UnscaledTime + PauseBetweenProgrammes;
        Game.RefreshOnlineStateSilently(static () => _programmeFrom = BkDateTime.Now);
    }

    public static void UpdateLevelState(List<LevelSeasonState> chunks)
    {
        foreach (var chunk in chunks) SeasonOf(chunk).Update(new Online.LevelSeasonState(chunk));
        OnLevelSeasonStateUpdate.Raise();
    }

    public static void UpdateLeaderboardState(List<LeaderboardSeasonState> chunks)
    {
        foreach (var chunk in chunks) SeasonOf(chunk).Update(new Online.LeaderboardSeasonState(chunk));
        LastLeaderboardUpdateTime = BkDateTime.Now;
        OnLeaderboardSeasonStateUpdate.Raise();
    }

    private static Lobby? FindLobby(string id) => Seasons.Values.Select(season => season.GetLobby(id)).FirstOrDefault(found => found != null);

    /// <summary>Hands the player's runs to their lobbies. Seasons and runs arrive apart, in any order.</summary>
    private static void BringRunsToLobbies()
    {
        foreach (var (id, shard) in _joinedLobbies) FindLobby(id)?.Update(shard);
    }

    private static SeasonState SeasonOf(SeasonStateChunk chunk)
    {
        if (!Seasons.TryGetValue(chunk.SeasonNumber, out var season)) Seasons[chunk.SeasonNumber] = season = new SeasonState(chunk.SeasonNumber);
        return season;
    }

    private static void OnOnlineActivityUpdate(OnlineActivity? record)
    {
        if (record == null) return;
        _joinedLobbies = record.SeasonProgress?.SubscribedLobbies ?? [];
        BringRunsToLobbies();
    }

    private static void RollDayOver()
    {
        OnDailyRollover.Raise();
        _dailyRolloverTimer = BkUtils.CallbackWithDelay(RollDayOver, BkDateTime.TimeUntil(TimeKeeper.EndOfDay()).TotalSeconds + DailyRolloverDelay);
    }

    /// <summary>Where the clock was set back meanwhile, the season is not over after the seconds that were left of it.</summary>
    private static void AwaitSeasonEnd()
    {
        _seasonRolloverTimer?.Cancel();
        if (CurrentSeason?.SeasonEnd is not { } end) return;
        _seasonRolloverTimer = BkUtils.CallbackWithDelay(() =>
        {
            if (BkDateTime.Now < end) AwaitSeasonEnd();
            else RollSeasonOver();
        }, BkDateTime.TimeUntil(end).TotalSeconds);
    }

    // Spread over some seconds, since all players' seasons end at once.
    private static void RollSeasonOver()
    {
        _refreshTimer?.Cancel();
        _refreshTimer = BkUtils.CallbackWithDelay(() => AskForNewSeason(FirstRetryPause), SharedRandom.Range(0, LatestRefresh));
        OnSeasonRollover.Raise();
    }

    /// <summary>
    /// Asks for the new season until it and its leaderboard are there: the server needs its time to close the old one. Not beside a new session, since the
    /// server says only once that a season is over: the next answer takes it back, and the first may be lost.
    /// </summary>
    private static void AskForNewSeason(double pause)
    {
        if (!Game.IsRenewingSession) Game.RefreshOnlineStateSilently();
        _refreshTimer = BkUtils.CallbackWithDelay(() =>
        {
            if (CurrentSeason is not { SeasonEnd: not null, HasLeaderboard: true }) AskForNewSeason(Math.Min(pause * 2, LongestRetryPause));
        }, pause);
    }
}
