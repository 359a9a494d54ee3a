using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record RevealPhenotypeRequest : SeasonRequest
{
    [JsonPropertyName("horseID")] public string? HorseID { get; set; }
    [JsonPropertyName("offer_id")] public string? OfferId { get; set; }
}

public sealed record RevealPhenotypeResponse : StateResponse
{
    [JsonPropertyName("unlocked")] public string? UnlockedSkill { get; set; }
}
