using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record SellBreedingRightsRequest : SeasonRequest
{
    /// <summary>The inventory entry of the breeding right.</summary>
    [JsonPropertyName("contract_id")] public string? BreedingContractId { get; set; }

    [JsonPropertyName("amt")] public uint Amount { get; set; }
}

public sealed record SellBreedingRightsResponse : StateResponse;
