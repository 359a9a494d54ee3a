/*
 * Collects the logs of horses and seasons as the content of the logbook data hunk.
 */
using System.Text.Json.Serialization;
using Klavern.Model.Online;

namespace Klavern.Model;

public sealed record Logbook
{
    /// <summary>
    /// Can be null, unlike the seasons, so check it before enumerating.
    /// </summary>
    [JsonPropertyName("loggedHorses")] public List<HorseLog>? LoggedHorses { get; set; }

    /// <summary>By season number.</summary>
    [JsonPropertyName("loggedSeasons")] public OrderedDictionary<uint, SeasonLog> LoggedSeasons { get; set; } = null!;
}
