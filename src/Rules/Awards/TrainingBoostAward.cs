using System.Text.Json.Serialization;

namespace Klavern;

public sealed record TrainingBoostAward : Award
{
    [JsonPropertyName("id"), Required] public string BoostId { get; init; } = "";
}
