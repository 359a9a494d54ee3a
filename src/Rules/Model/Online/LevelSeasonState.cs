using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

/// <summary>What applies to one owner level. A limit that is null does not exist on that level.</summary>
public sealed record LevelSeasonState : SeasonStateChunk
{
    [JsonPropertyName("prc")] public float? PromotionPercentile { get; set; }
    [JsonPropertyName("prs")] public uint? LowestScorePromoted { get; set; }
    [JsonPropertyName("prr")] public uint? LastPromotedRank { get; set; }
    [JsonPropertyName("dec")] public float? DemotionPercentile { get; set; }
    [JsonPropertyName("dms")] public uint? GreatestScoreDemoted { get; set; }
    [JsonPropertyName("dmr")] public uint? FirstDemotedRank { get; set; }
    [JsonPropertyName("tha")] public List<ThresholdAward> ThresholdAwards { get; set; } = null!;
}
