/*
 * Receives the gacha JSON as two lists, rolls and buckets, which start out empty, not null.
 */
using System.Text.Json.Serialization;

namespace Klavern.Configuration;

public sealed class GachaConfiguration : IConfiguration
{
    [JsonPropertyName("gachaRolls"), Required] public List<GachaRoll> GachaRolls { get; set; } = [];
    [JsonPropertyName("gachaBuckets"), Required] public List<GachaBucket> GachaBuckets { get; set; } = [];
}
