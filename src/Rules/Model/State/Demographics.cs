/*
 * Holds the player's minimum age and language as the content of the demographics data hunk.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record Demographics
{
    [JsonPropertyName("min_age")] public uint MinimumAge { get; set; }
    [JsonPropertyName("language")] public string? Language { get; set; }
}
