using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>Something the player can receive. A plain one is a kit that reveals a horse's coat traits.</summary>
public record Award
{
    /// <summary>How many are given. It travels in the envelope, not in the award itself.</summary>
    [JsonIgnore]
    public uint Count { get; init; }
}
