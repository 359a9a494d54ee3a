using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>A rest, attached to a horse that waits for it to act, and itself an item of the inventory.</summary>
public sealed record RejuvenationItem
{
    [JsonPropertyName("recharge")] public uint RechargeAmount { get; set; }
    [JsonPropertyName("wait")] public uint MonthsTillEffect { get; set; }
}
