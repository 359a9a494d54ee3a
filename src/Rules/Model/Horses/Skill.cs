using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record Skill
{
    public const int Lasting = 3;

    /// <summary>One of <see cref="HorseSkillLevel"/>.</summary>
    [JsonPropertyName("Level")] public string Level { get; set; } = null!;

    [JsonPropertyName("IsKnown")] public bool IsKnown { get; set; }

    /// <summary>One of <see cref="HorseSkillName"/>.</summary>
    [JsonPropertyName("Name")] public string Name { get; set; } = null!;

    /// <summary>From <see cref="Lasting"/> on the skill runs in the family, and its stars are of platinum.</summary>
    [JsonPropertyName("Durability")] public int Durability { get; set; }
}
