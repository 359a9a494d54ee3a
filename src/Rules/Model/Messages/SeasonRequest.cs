using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>A request that tells which season state the game has, so that the reply can bring what is newer.</summary>
public interface ISeasonRequest
{
    /// <summary>By the names of <see cref="Online.SeasonStateChunks"/>: the stamp of the last update applied.</summary>
    Dictionary<string, BkDateTime>? UpdateTimeStamps { get; set; }
}

/// <inheritdoc cref="ISeasonRequest"/>
public abstract record SeasonRequest : ISeasonRequest
{
    [JsonPropertyName("updateTimestamps")] public Dictionary<string, BkDateTime>? UpdateTimeStamps { get; set; }
}
