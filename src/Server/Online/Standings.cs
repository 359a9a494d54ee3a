using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>One season's leaderboard at one time. Rivals have what they won by themselves, and what the player saw them win.</summary>
internal sealed class Standings
{
    public const int HighestLevel = 7;

    /// <summary>How many percent of the ranks rise from each level and fall from it: the ladder narrows, so that a level says how good a stable is.</summary>
    private static readonly (int Rise, int Fall)[] Moving = [(40, 0), (25, 20), (16, 30), (11, 45), (7, 60), (4, 75), (0, 85)];

    /// <param name="Rival">Null for the player.</param>
    public sealed record Row(Rival? Rival, uint Score);

    /// <param name="ownScore">Null leaves the player out.</param>
    public Standings(Companions companions, uint season, BkDateTime at, IEnumerable<RaceEntry> entries, uint? ownScore)
    {
        Share = Math.Clamp((at - Seasons.Calendar.GetPeriodStart(season)) / Seasons.Calendar.PeriodDuration, 0, 1);
        SeenRuns = entries.Where(entry => entry.Season == season && entry.IsPaid).SelectMany(entry => entry.Seats).ToLookup(seat => seat.Rival);
        var rows = companions.Rivals.Select(rival => new Row(rival, rival.ScoreAt(season, Share) + (uint)SeenRuns[rival.Number].Sum(seat => seat.Points)));
        if (ownScore is { } score) rows = rows.Append(new Row(null, score));
        Rows = [.. rows.OrderByDescending(row => row.Score)];
        OwnRank = (uint)Rows.FindIndex(row => row.Rival is null) + 1;
    }

    /// <summary>The rows of the leaderboard, the best first; among equals the player comes last.</summary>
    public List<Row> Rows { get; }

    /// <summary>How much of the season has passed, from 0 to 1.</summary>
    public double Share { get; }

    /// <summary>The runs in the player's races, by the rival's number; the player's own under null.</summary>
    public ILookup<int?, Seat> SeenRuns { get; }

    /// <summary>The player's own rank, from 1; 0 without the player.</summary>
    public uint OwnRank { get; }

    private uint LastPromoted(uint level) => (uint)(Rows.Count * Moving[level - 1].Rise / 100);
    private uint FirstDemoted(uint level) => (uint)(Rows.Count - Rows.Count * Moving[level - 1].Fall / 100 + 1);

    public static Standings Final(Companions companions, uint season, IEnumerable<RaceEntry> entries, uint? ownScore) =>
        new(companions, season, Seasons.Calendar.GetPeriodStart(season + 1), entries, ownScore);

    /// <param name="canFall">False for a season that the clock seems to have shown too early.</param>
    public string OutcomeAt(uint level, bool canFall = true)
    {
        if (OwnRank <= LastPromoted(level)) return SeasonProgressionResult.PROMOTED;
        if (canFall && OwnRank >= FirstDemoted(level)) return SeasonProgressionResult.DEMOTED;
        return level == HighestLevel ? SeasonProgressionResult.MAINTAINEDMAX : SeasonProgressionResult.MAINTAINED;
    }

    /// <summary>The ranks and scores that promote and demote at a level. Nobody rises from the highest level or falls from the lowest.</summary>
    public LevelSeasonState LimitsAt(uint level)
    {
        var limits = new LevelSeasonState();
        uint promoted = LastPromoted(level), demoted = FirstDemoted(level);
        if (promoted > 0)
            (limits.PromotionPercentile, limits.LastPromotedRank, limits.LowestScorePromoted) =
                (100 - Moving[level - 1].Rise, promoted, Rows[(int)promoted - 1].Score);
        if (demoted <= Rows.Count)
            (limits.DemotionPercentile, limits.FirstDemotedRank, limits.GreatestScoreDemoted) =
                (Moving[level - 1].Fall, demoted, Rows[(int)demoted - 1].Score);
        return limits;
    }
}
