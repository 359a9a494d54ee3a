using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record RenewBreedingRightRequest : SeasonRequest
{
    /// <summary>The stud, not an inventory entry.</summary>
    [JsonPropertyName("contract_id")] public string? BreedingContractId { get; set; }
}

public sealed record RenewBreedingRightResponse : StateResponse;
