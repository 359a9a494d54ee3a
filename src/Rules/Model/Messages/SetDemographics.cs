using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record SetDemographicsRequest : SeasonRequest
{
    [JsonPropertyName("demographics")] public Dictionary<string, string>? DemographicUpdates { get; set; }
}

public sealed record SetDemographicsResponse : StateResponse;
