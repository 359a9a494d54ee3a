/*
 * Groups quests under a title and type, with optional start and end dates. It holds only ids, so
 * the quests themselves must be looked up among the Quest records.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record QuestList
{
    [JsonPropertyName("id"), Required] public string ID { get; set; } = null!;
    [JsonPropertyName("title")] public string? Title { get; set; }
    [JsonPropertyName("type"), Required] public string Type { get; set; } = null!;
    [JsonPropertyName("quests"), Required] public List<string> QuestIds { get; set; } = null!;
    /// <summary>
    /// A bare number whose type states no unit, and 0 when the JSON leaves it out; the same goes
    /// for the recurrence.
    /// </summary>
    [JsonPropertyName("duration")] public int Duration { get; set; }
    [JsonPropertyName("recurrence")] public int Recurrence { get; set; }
    [JsonPropertyName("startDate")] public BkDateTime? StartDate { get; set; }
    /// <summary>
    /// Null when no end is given; the JSON key is endDate.
    /// </summary>
    [JsonPropertyName("endDate")] public BkDateTime? ExpirationDate { get; set; }
    [JsonPropertyName("linkedInterstitialOfferId")] public string? LinkedInterstitialOfferId { get; set; }
}
