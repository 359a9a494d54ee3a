using System.Text.Json.Serialization;

namespace Klavern;

public sealed record GachaRoll
{
    [JsonPropertyName("rollID"), Required] public string RollID { get; init; } = "";
    [JsonPropertyName("name")] public string? Name { get; init; }

    /// <summary>Not drawn by chance alone: the award suits the player's stable, however young or grown it is.</summary>
    [JsonPropertyName("suitsStable")] public bool SuitsStable { get; init; }

    /// <summary>By bucket id, the chance that the roll lands there, as a fraction of 1.</summary>
    [JsonPropertyName("bucketChances"), Required] public OrderedDictionary<string, double> BucketChances { get; init; } = [];
}
