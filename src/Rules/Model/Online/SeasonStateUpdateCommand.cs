using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

public sealed record SeasonStateUpdateCommand
{
    /// <summary>One of <see cref="SeasonStateChunks"/>.</summary>
    [JsonPropertyName("tar")] public string UpdateTarget { get; set; } = null!;

    /// <summary>The version of the update; the game's requests name the last one applied.</summary>
    [JsonPropertyName("tim")] public BkDateTime TimeStamp { get; set; } = null!;

    /// <summary>JSON text: a list of the target's records.</summary>
    [JsonPropertyName("con")] public string Content { get; set; } = null!;

    /// <summary>One of <see cref="SeasonStateUpdateType"/>.</summary>
    [JsonPropertyName("type")] public string UpdateType { get; set; } = null!;
}
