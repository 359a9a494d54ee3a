using System.Text.Json.Serialization;
using Klavern.Scheduling;

namespace Klavern.Configuration;

/// <summary>The tuning values of races, with the modifiers of purses and entry fees.</summary>
public sealed class RaceTuningConfiguration : IConfiguration
{
    [JsonPropertyName("base")] public Dictionary<int, float[]> BaseSpeedRanges { get; set; } = [];
    [JsonPropertyName("stam")] public Dictionary<int, float> StaminaPenaltyPerFurlong { get; set; } = [];
    [JsonPropertyName("activeEffects")] public Dictionary<string, double> ActiveEffects { get; set; } = [];

    /// <summary>How much an offline race asks of a horse, by race tier.</summary>
    [JsonPropertyName("otc")] public Dictionary<RaceTiers, float> TrainingCurve { get; set; } = [];

    [JsonPropertyName("smc")] public Dictionary<RaceTiers, int> SkillMatchCurve { get; set; } = [];
    [JsonPropertyName("weightCost")] public int WeightCost { get; set; }

    [JsonInclude, JsonPropertyName("pmd")] private Dictionary<string, double>? PurseModifiers { get; set; }
    [JsonInclude, JsonPropertyName("fmd")] private Dictionary<string, double>? EntryFeeModifiers { get; set; }

    /// <summary>By fine grade letter, such as "B+".</summary>
    public double GetPurseModifier(string letter) => PurseModifiers?.GetValueOrDefault(letter, 1) ?? 1;

    /// <summary>By fine grade letter, such as "B+".</summary>
    public double GetEntryFeeModifier(string letter) => EntryFeeModifiers?.GetValueOrDefault(letter, 1) ?? 1;
}
