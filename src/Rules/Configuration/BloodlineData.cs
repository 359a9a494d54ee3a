using System.Text.Json.Serialization;

namespace Klavern.Configuration;

/// <summary>An ancestor that no longer runs.</summary>
public sealed record BloodlineData
{
    [JsonPropertyName("horse_id")] public string ID { get; init; } = "";
    [JsonPropertyName("name")] public string Name { get; init; } = "";

    /// <summary>A running style as horse records name it.</summary>
    [JsonPropertyName("style")] public string Style { get; init; } = "";

    /// <summary>A grade value.</summary>
    [JsonPropertyName("grade")] public int Grade { get; init; }

    [JsonPropertyName("parentOneID"), Required(MayBeNull = true)] public string? ParentOneID { get; init; }
    [JsonPropertyName("parentTwoID"), Required(MayBeNull = true)] public string? ParentTwoID { get; init; }
}
