using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>The data hunks that a reply changes.</summary>
public sealed record Snapshot
{
    [JsonPropertyName("data_hunks")] public List<DataHunk> DataHunks { get; set; } = [];
}
