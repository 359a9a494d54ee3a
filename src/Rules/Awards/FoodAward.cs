using System.Text.Json.Serialization;

namespace Klavern;

public sealed record FoodAward : Award
{
    /// <summary>One of <see cref="FoodTypes"/>.</summary>
    [JsonPropertyName("type"), Required] public string Type { get; init; } = "";
}
