using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>A loot table: a list of possible awards, one of which a roll gives.</summary>
public sealed record GachaBucket
{
    [JsonPropertyName("bucketID"), Required] public string ID { get; init; } = "";
    [JsonPropertyName("bucketName"), Required] public string Name { get; init; } = "";
    [JsonPropertyName("contents"), Required] public IReadOnlyList<AwardEnvelope> Contents { get; init; } = [];
}
