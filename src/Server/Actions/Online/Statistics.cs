using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>
/// The statistics boards: the best of the running season and of those before. They agree with the leaderboards and with every race that the player
/// ran.
/// </summary>
internal static class Statistics
{
    private const int Rows = 10, SeasonsBack = 8;
    private const uint RaceTime = 3;

    /// <summary>With as many points a stable must have won: an ordinary race brings its winner about that.</summary>
    private const uint FirstWin = 120;

    public static GetSeasonStatsResponse Get(Turn turn, GetSeasonStatsRequest request)
    {
        uint season = Seasons.Calendar.GetPeriodNumber(turn.Now);
        Standings standings = Seasons.Running(turn, turn.Now);
        uint Unseen(Standings.Row row) => row.Rival?.ScoreAt(season, standings.Share) ?? 0;
        IEnumerable<Seat> Seen(Standings.Row row) => standings.SeenRuns[row.Rival?.Number];
        StatLeaderboard Count(string name, Func<Standings.Row, double> value) =>
            Board(name, 0, standings.Rows.Select(row => Row(turn, row.Rival, value(row))).OrderByDescending(row => row.Value));

        return new GetSeasonStatsResponse
        {
            SeasonStats =
            [
                Category("season_stats_running",
                    Count("season_stats_points", row => row.Score),
                    Count("season_stats_wins", row => Wins(Unseen(row), Temperament(row)) + Seen(row).Count(seat => seat.Place == 1)),
                    Count("season_stats_starts", row => Starts(Unseen(row), Temperament(row)) + Seen(row).Count())),
                Category("season_stats_fastest", [.. ((int[])[6, 8, 10]).Select(furlongs => Fastest(turn, season, standings, furlongs))]),
                Category("season_stats_hall", BestSeasons(turn, season)),
            ],
        };

        // Some stables run often, some pick their races.
        static int Temperament(Standings.Row row) => (row.Rival?.Number ?? 0) % 7;

        // Who has points has started, and who has many has won.
        static double Starts(uint points, int temperament) => Math.Ceiling(points / (80.0 - temperament * 4));
        static double Wins(uint points, int temperament) => points < FirstWin ? 0 : Math.Max(1, points / (420 + temperament * 30));
    }

    private static StatLeaderboard Fastest(Turn turn, uint season, Standings standings, int furlongs)
    {
        var race = new RaceEvent { Tier = RaceTiers.GII, Conditions = new RaceConditions { Distance = furlongs, Surface = TrackSurfaces.GRASS } };
        var unseen = turn.Companions.Rivals.OrderByDescending(rival => rival.Strength).Take(Rows)
            .Where(rival => rival.ScoreAt(season, standings.Share) > 0).Select(rival =>
        {
            Random random = turn.Companions.Dice($"time {season} {furlongs} {rival.Number}");
            var runner = new Runner(rival.Owner.Token, rival.Enter(random.Next(Rival.Horses), 1, turn.Rules), "1-1", IsPlayer: false);
            return Row(turn, rival, Math.Round(FurlongTimes.Run([runner], race, turn.Rules.RaceValues, random)[0].Sum(), 3)) with { Horse = runner.Horse };
        });
        var seen = turn.Player.Notes.Online.Entries.Where(entry => entry.Season == season && entry.IsPaid && entry.Furlongs == furlongs)
            .SelectMany(entry => entry.Seats.Select(seat => (Entry: entry, Seat: seat))).OrderBy(run => run.Seat.Time)
            .DistinctBy(run => run.Seat.Rival).Take(Rows).Select(run =>
            {
                Rival? rival = run.Seat.Rival is { } number ? turn.Companions.Rivals[number] : null;
                return Row(turn, rival, run.Seat.Time) with { Horse = rival?.HorseNumber(run.Seat.Horse, turn.Rules) ?? run.Entry.Details().Player.Horse };
            });
        return Board($"season_stats_furlongs_{furlongs}", RaceTime, unseen.Concat(seen).OrderBy(row => row.Value).DistinctBy(row => row.UserToken));
    }

    private static StatLeaderboard BestSeasons(Turn turn, uint running)
    {
        var rows = Enumerable.Range(1, (int)Math.Min(SeasonsBack, running)).Select(back => running - (uint)back).SelectMany(season =>
            Standings.Final(turn.Companions, season, turn.Player.Notes.Online.Entries, turn.Player.Logbook.LoggedSeasons.GetValueOrDefault(season)?.Winnings)
                .Rows.Take(Rows).Select(row => Row(turn, row.Rival, row.Score) with { SeasonNumber = season }));
        return Board("season_stats_best_season", 0, rows.OrderByDescending(row => row.Value).DistinctBy(row => row.UserToken));
    }

    private static CategoryLeaderboards Category(string name, params List<StatLeaderboard> boards) => new() { CategoryNameLocKey = name, Leaderboard = boards };

    private static StatLeaderboard Board(string name, uint decimals, IEnumerable<LeaderboardRow> bestFirst) =>
        new() { StatNameLocKey = name, DecimalPlaces = decimals, LeaderboardRows = [.. bestFirst.Take(Rows)] };

    private static LeaderboardRow Row(Turn turn, Rival? rival, double value)
    {
        Companion owner = rival?.Owner ?? Profiles.Own(turn);
        return new LeaderboardRow
        {
            Name = owner.Name, Value = value, UserToken = owner.Token, OwnerLevel = owner.Level, FlagCode = owner.Flag,
            ImagePath = rival is null ? Profiles.OwnPicture(turn) : owner.Colors.PictureName(),
        };
    }
}
