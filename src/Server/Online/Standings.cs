using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>One season's leaderboard at one time. Rivals have what they won by themselves, and what the player saw them win.</summary>
internal sealed class Standings
{
    public const int HighestLevel = 7;

    /// <summary>So many percent of the ranks rise, and as many fall.</summary>
    private const int MovingPercent = 20;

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

    /// <summary>The best first; among equals the player comes last.</summary>
    public List<Row> Rows { get; }

    /// <summary>How much of the season has passed, from 0 to 1.</summary>
    public double Share { get; }

    /// <summary>The runs in the player's races, by the rival's number; the player's own under null.</summary>
    public ILookup<int?, Seat> SeenRuns { get; }

    /// <summary>From 1; 0 without the player.</summary>
    public uint OwnRank { get; }

    private uint LastPromoted => (uint)(Rows.Count * MovingPercent / 100);
    private uint FirstDemoted => (uint)Rows.Count - LastPromoted + 1;

    public static Standings Final(Companions companions, uint season, IEnumerable<RaceEntry> entries, uint? ownScore) =>
        new(companions, season, Seasons.Calendar.GetPeriodStart(season + 1), entries, ownScore);

    public string OutcomeAt(uint level)
    {
        if (OwnRank <= LastPromoted) return level < HighestLevel ? SeasonProgressionResult.PROMOTED : SeasonProgressionResult.MAINTAINEDMAX;
        return OwnRank >= FirstDemoted && level > 1 ? SeasonProgressionResult.DEMOTED : SeasonProgressionResult.MAINTAINED;
    }

    /// <summary>Nobody rises from the highest level or falls from the lowest.</summary>
    public LevelSeasonState LimitsAt(uint level)
    {
        var limits = new LevelSeasonState();
        if (level < HighestLevel)
            (limits.PromotionPercentile, limits.LastPromotedRank, limits.LowestScorePromoted) =
                (100 - MovingPercent, LastPromoted, Rows[(int)LastPromoted - 1].Score);
        if (level > 1)
            (limits.DemotionPercentile, limits.FirstDemotedRank, limits.GreatestScoreDemoted) =
                (MovingPercent, FirstDemoted, Rows[(int)FirstDemoted - 1].Score);
        return limits;
    }
}
