using System.Text.Json.Serialization;

namespace Klavern.Model.Items;

public sealed record Food
{
    /// <summary>One of <see cref="FoodTypes"/>.</summary>
    [JsonPropertyName("food")] public string FoodType { get; set; } = null!;
}
