using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record BreedingRequest : SeasonRequest, ITutorialRequest
{
    /// <summary>The inventory entry of the breeding right.</summary>
    [JsonPropertyName("breeder")] public string? BreedingContractId { get; set; }

    [JsonPropertyName("horse")] public string? HorseId { get; set; }
    [JsonPropertyName("tut_steps")] public List<string>? CompletedTutorialSteps { get; set; }
}

public sealed record BreedingResponse : StateResponse
{
    [JsonPropertyName("foal")] public string NewFoalID { get; set; } = null!;
}
