/*
 * Receives the daily bonus JSON: collections that list gifts by id, and gifts in a second list.
 */
using System.Text.Json.Serialization;

namespace Klavern.Configuration;

public sealed class DailyBonusConfiguration : IConfiguration
{
    [JsonPropertyName("collections"), Required] public List<DailyBonusCollection> DailyBonusCollections { get; set; } = [];
    [JsonPropertyName("bonusAwards"), Required] public List<Gift> DailyBonusAwards { get; set; } = [];
}
