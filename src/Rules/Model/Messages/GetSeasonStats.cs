using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record GetSeasonStatsRequest;

public sealed record GetSeasonStatsResponse
{
    [JsonPropertyName("ss")] public List<CategoryLeaderboards> SeasonStats { get; set; } = null!;
}
