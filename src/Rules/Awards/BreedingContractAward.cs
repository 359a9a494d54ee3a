using System.Text.Json.Serialization;

namespace Klavern;

public sealed record BreedingContractAward : Award
{
    [JsonPropertyName("horseId"), Required] public string HorseId { get; init; } = "";
}
