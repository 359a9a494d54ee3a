using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>One of the nine pieces of a player's state.</summary>
public sealed record DataHunk
{
    /// <summary>One of <see cref="DataHunkIDs"/>.</summary>
    [JsonPropertyName("id")] public string Id { get; set; } = null!;

    /// <summary>Names this version of the hunk; one that the game holds already need not be sent again.</summary>
    [JsonPropertyName("signature")] public string Signature { get; set; } = null!;

    /// <summary>The hunk's record as JSON text.</summary>
    [JsonPropertyName("content")] public string Content { get; set; } = null!;
}
