using System.Text.Json.Serialization;
using Klavern.Model.Online;

namespace Klavern.Model;

public sealed record InitializeSessionRequest : SeasonRequest
{
    /// <summary>By the keys of <see cref="DemographicKeys"/>.</summary>
    [JsonPropertyName("demographics")] public Dictionary<string, string>? DemographicUpdates { get; set; }

    /// <summary>Every hunk with the signature of the copy on the device, empty where there is none.</summary>
    [JsonPropertyName("data-hunk-ids")] public Dictionary<string, string>? DataHunkIds { get; set; }

    [JsonPropertyName("version")] public string? Version { get; set; }

    /// <summary>The device's own clock, in milliseconds since 1970.</summary>
    [JsonPropertyName("jms")] public long JoinedMilliseconds { get; set; }
}

public sealed record InitializeSessionResponse : StateResponse
{
    [JsonPropertyName("configs")] public List<ConfigurationSpecification> ConfigurationSpecifications { get; set; } = null!;
    [JsonPropertyName("config_root")] public string ConfigDataRoot { get; set; } = null!;
    [JsonPropertyName("time")] public BkDateTime AuthoritativeTime { get; set; } = null!;
    [JsonPropertyName("spc")] public SeasonPeriodConfig SeasonPeriodConfig { get; set; } = null!;
    [JsonPropertyName("err")] public string? DebugErrorMessage { get; set; }
}
