/*
 * Holds the quest lists and the quests, which JSON nests one level deeper, as in {"quests":
 * {"quests": [...]}}; a private container mirrors that nesting.
 */
using System.Text.Json.Serialization;
using Klavern.Model;

namespace Klavern.Configuration;

public sealed class QuestsConfiguration : IConfiguration
{
    [JsonPropertyName("questlists"), Required] public List<QuestList> QuestLists { get; set; } = [];

    /// <summary>
    /// Hands out the container's own list, so a change made here is also written with the
    /// container.
    /// </summary>
    [JsonIgnore]
    public List<Quest> Quests => Container.Quests;

    /// <summary>
    /// Being private, this would be skipped by the serializer without JsonInclude.
    /// </summary>
    [JsonInclude, JsonPropertyName("quests"), Required] private QuestArrayContainer Container { get; set; } = new();

    internal sealed class QuestArrayContainer
    {
        [JsonPropertyName("quests"), Required] public List<Quest> Quests { get; set; } = [];
    }
}
