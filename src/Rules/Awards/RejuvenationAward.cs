using System.Text.Json.Serialization;

namespace Klavern;

public sealed record RejuvenationAward : Award
{
    [JsonPropertyName("recharge"), Required] public uint RechargeAmount { get; init; }
    [JsonPropertyName("wait")] public uint MonthsUntilEffect { get; init; }
}
