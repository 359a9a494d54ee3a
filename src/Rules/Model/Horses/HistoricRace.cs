using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>One past race of a horse.</summary>
public sealed record HistoricRace
{
    /// <summary>Words separated by blanks; each that is no number is the key of a text.</summary>
    [JsonPropertyName("race")] public string RaceName { get; set; } = null!;

    [JsonPropertyName("pos")] public uint FinishPosition { get; set; }

    /// <summary>In seconds.</summary>
    [JsonPropertyName("time")] public float Time { get; set; }

    [JsonPropertyName("furlongs")] public uint Furlongs { get; set; }

    /// <summary>Cash, or versus points when the race was online.</summary>
    [JsonPropertyName("earn")] public uint Winnings { get; set; }

    [JsonPropertyName("age")] public uint MonthsOld { get; set; }
    [JsonPropertyName("onl")] public bool WasOnline { get; set; }

    /// <summary>The key of a text; may be empty.</summary>
    [JsonPropertyName("sur")] public string? Surface { get; set; }

    /// <summary>The key of a text; may be empty.</summary>
    [JsonPropertyName("dir")] public string? Direction { get; set; }
}
