using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>One entrant's outcome of a decided race.</summary>
public sealed record HorseResult
{
    /// <summary>1 for the winner.</summary>
    [JsonPropertyName("finish")] public uint FinishPosition { get; set; }

    /// <summary>Seconds over each furlong, in order.</summary>
    [JsonPropertyName("times")] public double[] FurlongTimes { get; set; } = null!;

    [JsonPropertyName("winnings")] public VirtualCurrencyBundle Winnings { get; set; } = null!;
    [JsonPropertyName("odds")] public string Odds { get; set; } = null!;
}
