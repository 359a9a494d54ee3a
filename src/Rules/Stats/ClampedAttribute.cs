using System.Text.Json.Serialization;

namespace Klavern.Stats;

/// <summary>A value with its bounds, as it is stored and sent.</summary>
public sealed record ClampedAttribute<T>
{
    [JsonPropertyName("value")] public T Value { get; set; } = default!;
    [JsonPropertyName("max")] public T Maximum { get; set; } = default!;
    [JsonPropertyName("min")] public T Minimum { get; set; } = default!;
}
