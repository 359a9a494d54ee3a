using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record SetUserPreferencesRequest
{
    [JsonPropertyName("preferences")] public UserPreferences? Preferences { get; set; }
}

public sealed record SetUserPreferencesResponse
{
    [JsonPropertyName("preferences")] public UserPreferences Preferences { get; set; } = null!;
}
