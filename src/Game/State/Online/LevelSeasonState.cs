namespace Klavern.Online;

/// <summary>The part of a season for players of one level. A limit that is null does not exist there.</summary>
public sealed class LevelSeasonState(Model.Online.LevelSeasonState record)
{
    public uint SeasonNumber { get; } = record.SeasonNumber;
    public float? PromotionPercentile { get; } = record.PromotionPercentile;
    public uint? LowestScorePromoted { get; } = record.LowestScorePromoted;
    public uint? LastPromotedRank { get; } = record.LastPromotedRank;
    public float? DemotionPercentile { get; } = record.DemotionPercentile;
    public uint? GreatestScoreDemoted { get; } = record.GreatestScoreDemoted;
    public uint? FirstDemotedRank { get; } = record.FirstDemotedRank;
    public List<ThresholdAward> ThresholdAwards { get; } =
        record.ThresholdAwards.BuildEach("season award", award => new ThresholdAward(award.Threshold, award.Reward, award.IsTicket));

    /// <summary>The versus points for the last of the awards.</summary>
    public VersusPoints MaxAward => ThresholdAwards.Select(award => award.Threshold).DefaultIfEmpty().Max();
}
