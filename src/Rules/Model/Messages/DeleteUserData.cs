using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record DeleteUserDataRequest
{
    [JsonPropertyName("user_id")] public string? UserId { get; set; }
}

public sealed record DeleteUserDataResponse
{
    [JsonPropertyName("snapshot")] public Snapshot? Snapshot { get; set; }
}
