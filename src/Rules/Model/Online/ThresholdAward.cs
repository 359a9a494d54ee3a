using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

public sealed record ThresholdAward
{
    /// <summary>Earned when the season's winnings rise above this many versus points.</summary>
    [JsonPropertyName("threshold")] public uint Threshold { get; set; }

    [JsonPropertyName("reward")] public Gift Reward { get; set; } = null!;
    [JsonPropertyName("isTicket")] public bool IsTicket { get; set; }
}
