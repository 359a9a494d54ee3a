using System.Text.Json.Serialization;

namespace Klavern;

public sealed record ActionPackAward : Award
{
    [JsonPropertyName("amountGained"), Required] public int AmountGained { get; init; }
    [JsonPropertyName("useInstantly")] public bool UseInstantly { get; init; }
}
