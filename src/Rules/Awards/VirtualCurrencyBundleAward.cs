using System.Text.Json.Serialization;

namespace Klavern;

public sealed record VirtualCurrencyBundleAward : Award
{
    [JsonPropertyName("horseshoes")] public uint Horseshoes { get; init; }
    [JsonPropertyName("cash")] public uint Cash { get; init; }
    [JsonPropertyName("actions")] public uint Actions { get; init; }
    [JsonPropertyName("vp")] public uint VersusPoints { get; init; }
}
