/*
 * Holds the rows of one statistic and the text key of its name; one number of decimal places
 * covers all rows.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record StatLeaderboard
{
    [JsonPropertyName("loc")] public string StatNameLocKey { get; set; } = null!;
    [JsonPropertyName("rws")] public List<LeaderboardRow> LeaderboardRows { get; set; } = null!;

    /// <summary>With 3 the values are race times.</summary>
    [JsonPropertyName("dec")] public uint? DecimalPlaces { get; set; }
}
