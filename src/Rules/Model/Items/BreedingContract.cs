using System.Text.Json.Serialization;

namespace Klavern.Model.Items;

public sealed record BreedingContract
{
    /// <summary>The stud.</summary>
    [JsonPropertyName("horseId")] public string HorseId { get; set; } = null!;
}
