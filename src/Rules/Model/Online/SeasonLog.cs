/*
 * Records one season's result for the logbook, with the level, rank and race totals that belong to
 * it.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

/// <summary>A season in the logbook, finished or running.</summary>
public sealed record SeasonLog
{
    /// <summary>
    /// Matches the key under which Logbook.LoggedSeasons holds this record, so the two must change
    /// together.
    /// </summary>
    [JsonPropertyName("ssn")] public uint SeasonNumber { get; set; }
    [JsonPropertyName("lds")] public uint LevelDuringSeason { get; set; }

    /// <summary>One of <see cref="SeasonProgressionResult"/>.</summary>
    [JsonPropertyName("prr")] public string ProgressionResult { get; set; } = null!;

    [JsonPropertyName("win")] public uint Winnings { get; set; }
    /// <summary>
    /// Cannot be null, so a rank that the JSON leaves out reads as 0.
    /// </summary>
    [JsonPropertyName("rank")] public uint Rank { get; set; }
    [JsonPropertyName("wins")] public uint Wins { get; set; }
    [JsonPropertyName("races")] public uint Races { get; set; }

    /// <summary>By lobby id.</summary>
    [JsonPropertyName("ssl")] public OrderedDictionary<string, uint>? SubscribedLobbies { get; set; }
}
