using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record GetUserDetailsRequest
{
    [JsonPropertyName("tok")] public string? UserToken { get; set; }
    [JsonPropertyName("ssn")] public uint SeasonNumber { get; set; }
}

public sealed record GetUserDetailsResponse
{
    [JsonPropertyName("tok")] public string UserToken { get; set; } = null!;
    [JsonPropertyName("stb")] public Stable Stable { get; set; } = null!;
    [JsonPropertyName("lbk")] public Logbook Logbook { get; set; } = null!;
}
