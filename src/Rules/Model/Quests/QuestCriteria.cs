using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>What the player must do, how often, and what narrows it down.</summary>
public sealed record QuestCriteria
{
    [JsonPropertyName("action"), Required] public string action { get; set; } = null!;
    [JsonPropertyName("count"), Required] public int count { get; set; }
    [JsonPropertyName("params")] public OrderedDictionary<string, string>? Params { get; set; }
}
