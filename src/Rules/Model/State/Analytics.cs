/*
 * Carries a whole number of seconds under the JSON key total_seconds.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record Analytics
{
    [JsonPropertyName("total_seconds")] public int TotalSeconds { get; set; }
}
