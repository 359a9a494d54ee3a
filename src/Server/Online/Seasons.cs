using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>The seasons as the game is told of them: the last, the running and the next one.</summary>
internal static class Seasons
{
    private const int TopRows = 50, Neighbours = 5;

    /// <summary>How long the season's state stays the same but for the player's own doing: every update makes the TV hub load anew.</summary>
    private static readonly TimeSpan UpdateInterval = TimeSpan.FromMinutes(30);

    /// <summary>The server's own calendar; the game sets another one from the session reply.</summary>
    public static readonly PeriodCalendar Calendar = new();

    /// <summary>
    /// One command for each kind of season state of which the game has another version. A session start gets all of them: the game
    /// opens its online part only when it has seen each kind once.
    /// </summary>
    public static JsonArray Updates(Turn turn, IReadOnlyDictionary<string, BkDateTime>? stamps, bool isSessionStart = false)
    {
        if (stamps is null && !isSessionStart) return [];
        uint season = Calendar.GetPeriodNumber(turn.Now);
        BkDateTime edition = turn.Now.SubtractTicks(turn.Now.Ticks % UpdateInterval.Ticks), ownChange = turn.Player.Notes.Online.RowChangedAt;
        BkDateTime boardVersion = ownChange > edition && ownChange < edition + UpdateInterval ? ownChange : edition;
        var last = new Lazy<Standings>(() => Standings.Final(turn.Companions, season - 1, Entries(turn), LogOf(turn, season - 1)?.Winnings));
        var running = new Lazy<Standings>(() => Running(turn, boardVersion));

        var commands = new List<SeasonStateUpdateCommand>();
        Add<GlobalSeasonState>(SeasonStateChunks.GLOBAL_SEASON_STATE, edition, () =>
            [Global(turn, season - 1, []), WithOffers(Global(turn, season, turn.Lobbies.Programme(season, edition))),
                Global(turn, season + 1, turn.Lobbies.FirstHour(season + 1))]);
        Add<LevelSeasonState>(SeasonStateChunks.LEVEL_SEASON_STATE, boardVersion,
            () => [Level(turn, season - 1, last.Value), Level(turn, season, running.Value)]);
        // None of the next season: by its arrival the game knows that this one is closed.
        Add<LeaderboardSeasonState>(SeasonStateChunks.LEADERBOARD_SEASON_STATE, boardVersion,
            () => [Board(turn, season - 1, last.Value), Board(turn, season, running.Value)]);
        return JsonSerializer.SerializeToNode(commands, KlavernJson.Options)!.AsArray();

        void Add<T>(string target, BkDateTime version, Func<List<T>> chunks) where T : SeasonStateChunk
        {
            // A season that has ended but is not settled yet has no final board.
            if (!isSessionStart && (stamps!.GetValueOrDefault(target) == version || SeasonEnd.IsDue(turn))) return;
            commands.Add(new SeasonStateUpdateCommand
            {
                UpdateTarget = target, TimeStamp = version, Content = KlavernJson.Write(chunks()), UpdateType = SeasonStateUpdateType.OVERWRITE,
            });
        }
    }

    public static Standings Running(Turn turn, BkDateTime at) => new(turn.Companions, Calendar.GetPeriodNumber(turn.Now), at, Entries(turn),
        SeasonEnd.IsDue(turn) ? 0 : turn.Player.OnlineActivity.SeasonProgress.Winnings);

    private static IReadOnlyList<RaceEntry> Entries(Turn turn) => turn.Player.Notes.Online.Entries;
    private static SeasonLog? LogOf(Turn turn, uint season) => turn.Player.Logbook.LoggedSeasons.GetValueOrDefault(season);

    /// <summary>The races that the player entered are always among the lobbies: the game finds their results by them.</summary>
    private static GlobalSeasonState Global(Turn turn, uint season, IEnumerable<Lobby> programme) => new()
    {
        SeasonNumber = season,
        SeasonStart = Calendar.GetPeriodStart(season),
        SeasonEnd = Calendar.GetPeriodEnd(season),
        Lobbies = [.. Entries(turn).Where(entry => entry.Season == season).Select(entry => entry.Details().Lobby)
            .UnionBy(programme, lobby => lobby.ID).OrderBy(lobby => lobby.RaceTime)],
        DailyOfferList = [],
        RankRewards = SeasonAwards.ByRank(),
    };

    private static GlobalSeasonState WithOffers(GlobalSeasonState state) =>
        state with { SeasonalOfferList = SeasonOffers.OfSeason(state.SeasonNumber), DailyOfferList = SeasonOffers.ByDay(state.SeasonNumber) };

    private static LevelSeasonState Level(Turn turn, uint season, Standings standings) =>
        standings.LimitsAt(LevelIn(turn, season)) with { SeasonNumber = season, ThresholdAwards = SeasonAwards.Thresholds(season, turn.Rules) };

    private static uint LevelIn(Turn turn, uint season) => LogOf(turn, season)?.LevelDuringSeason ?? turn.Player.OnlineActivity.OwnerLevel;

    private static LeaderboardSeasonState Board(Turn turn, uint season, Standings standings)
    {
        int own = (int)standings.OwnRank, count = standings.Rows.Count;
        IEnumerable<int> around = own == 0
            ? []
            : [own, .. Enumerable.Range(own - Neighbours, 2 * Neighbours + 1).Where(rank => rank >= 1 && rank <= count && rank != own)];
        return new LeaderboardSeasonState
        {
            SeasonNumber = season,
            TopLeaderboard = [.. Enumerable.Range(1, TopRows).Select(Entry)],
            RelativeLeaderboard = [.. around.Select(Entry)],
            MaxRank = (uint)count,
            LeaderHorse = standings.Rows[0].Rival?.HorseNumber(0, turn.Rules) ?? turn.Player.Stable.Horses.MaxBy(horse => horse.Rating().Value),
        };

        LeaderboardEntry Entry(int rank)
        {
            var (rival, score) = standings.Rows[rank - 1];
            Companion owner = rival?.Owner ?? Profiles.Own(turn) with { Level = LevelIn(turn, season) };
            return new LeaderboardEntry
            {
                Position = (uint)rank, Name = owner.Name, Score = (int)score, UserToken = owner.Token, OwnerLevel = owner.Level, FlagCode = owner.Flag,
                ImagePath = rival is null ? Profiles.OwnPicture(turn) : owner.Colors.PictureName(),
                UserId = rival is null ? turn.Player.IdentityId : "",
            };
        }
    }
}
