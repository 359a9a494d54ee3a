using System.Text.Json.Serialization;

namespace Klavern.Training;

/// <summary>An item that makes one training work better, at a surcharge. It is also the key of its own name.</summary>
public sealed record TrainingBoost
{
    [JsonPropertyName("id")] public string ID { get; init; } = "";

    /// <summary>In cash, for a light, normal and heavy training.</summary>
    [JsonPropertyName("boostCostIncreases")] public uint[] BoostCostIncreases { get; init; } = new uint[3];

    /// <summary>By attribute, what it adds to a light, normal and heavy training.</summary>
    [JsonPropertyName("additiveEffects")] public Dictionary<string, int[]> AdditiveEffects { get; init; } = [];
}
