/*
 * Defines a quest: its texts, awards and criteria. The player's advance is kept apart in
 * QuestProgress, which names the quest by id and can carry a copy of it.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record Quest
{
    /// <summary>
    /// QuestList.QuestIds and QuestProgress.QuestId refer to the quest by this id, so changing it
    /// cuts those links.
    /// </summary>
    [JsonPropertyName("id"), Required] public string ID { get; set; } = null!;

    /// <summary>The key of a text, as is the long form.</summary>
    [JsonPropertyName("infoshort"), Required] public string InfoShort { get; set; } = null!;

    [JsonPropertyName("infolong"), Required] public string InfoLong { get; set; } = null!;
    [JsonPropertyName("type")] public string? Type { get; set; }
    [JsonPropertyName("awards"), Required] public List<AwardEnvelope> Awards { get; set; } = null!;
    [JsonPropertyName("criteria"), Required] public List<QuestCriteria> CriteriaList { get; set; } = null!;
    [JsonPropertyName("group_id")] public string? GroupId { get; set; }
    [JsonPropertyName("show_progress_options")] public string? ShowProgressOptions { get; set; }
}
