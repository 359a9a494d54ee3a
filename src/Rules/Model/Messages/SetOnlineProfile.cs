using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record SetOnlineProfileRequest : SeasonRequest
{
    [JsonPropertyName("stableName")] public string? StableName { get; set; }
    [JsonPropertyName("pictureURL")] public string? ProfilePictureURL { get; set; }
    [JsonPropertyName("flagCode")] public string? FlagCode { get; set; }
}

public sealed record SetOnlineProfileResponse : StateResponse;
