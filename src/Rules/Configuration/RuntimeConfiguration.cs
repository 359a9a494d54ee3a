using System.Text.Json.Serialization;

namespace Klavern.Configuration;

/// <summary>The single values that tune the economy around the player's actions.</summary>
public sealed class RuntimeConfiguration : IConfiguration
{
    private const uint NotForRenewal = 999_999_999;

    /// <summary>How long an action point takes to come back.</summary>
    [JsonPropertyName("actionDripTime")] public double SecondsBetweenDrips { get; set; }

    /// <summary>Action points come back up to this number.</summary>
    [JsonPropertyName("actionsCap")] public uint ActionsCap { get; set; }

    /// <summary>By the names of <see cref="ActionTypes"/>.</summary>
    [JsonPropertyName("actionCosts")] public Dictionary<string, uint> ActionCosts { get; set; } = [];

    /// <summary>A horse with less energy than this counts as tired.</summary>
    [JsonPropertyName("tiredHorseRest")] public uint TiredHorseRest { get; set; }

    [JsonPropertyName("energyChangePerMonth")] public int EnergyChangePerMonth { get; set; }
    [JsonPropertyName("energyRestBonusChange")] public int EnergyRestBonusChange { get; set; }
    [JsonPropertyName("formChangePerMonth")] public int FormChangePerMonth { get; set; }
    [JsonPropertyName("weightChangePerMonth")] public int WeightChangePerMonth { get; set; }
    [JsonPropertyName("weightRestBonusChange")] public int WeightRestBonusChange { get; set; }
    [JsonPropertyName("adoff")] public string? PostRaceOfflineAdPlacement { get; set; }
    [JsonPropertyName("adonl")] public string? PostRaceOnlineAdPlacement { get; set; }
    [JsonPropertyName("adsto")] public string? StoreAdPlacement { get; set; }
    [JsonPropertyName("tv")] public string? TutorialVersion { get; set; }

    /// <summary>Breeding rights trade in horseshoes when this says so, else in versus points.</summary>
    [JsonPropertyName("rightsExchangeCurrency")] public string? ExchangeCurrency { get; set; }

    [JsonPropertyName("rightsSellingEnabled")] public bool RightsSellingEnabled { get; set; }
    [JsonPropertyName("rightsRenewingEnabled")] public bool RightsRenewingEnabled { get; set; }

    [JsonInclude, JsonPropertyName("trainingCostMultipliers")] private OrderedDictionary<int, double>? TrainingCostMultipliers { get; set; }
    [JsonInclude, JsonPropertyName("rightsSellValues")] private Dictionary<string, uint>? RightsSellValues { get; set; }
    [JsonInclude, JsonPropertyName("rightsRenewValues")] private Dictionary<string, uint>? RightsRenewValues { get; set; }

    /// <summary>The first threshold that the grade value reaches decides, so the file lists them from the highest down.</summary>
    public double GetTrainingCostMultiplier(int grade)
    {
        foreach (var (threshold, multiplier) in TrainingCostMultipliers ?? [])
            if (threshold <= grade) return multiplier;
        return 1;
    }

    [JsonIgnore] public bool TradesRightsInHorseshoes => ExchangeCurrency == "horseshoes";

    public VirtualCurrencyBundle InExchangeCurrency(uint amount) => TradesRightsInHorseshoes ? new(amount, 0, 0, 0) : new(0, 0, 0, amount);

    /// <summary>By the stud's fine grade letter; what has no value sells for nothing.</summary>
    public uint GetBreedingRightSellValue(string letter) => RightsSellValues?.GetValueOrDefault(letter) ?? 0;

    /// <summary>By the stud's fine grade letter; what has no price is beyond everybody's means.</summary>
    public uint GetBreedingRightRenewValue(string letter) => RightsRenewValues?.GetValueOrDefault(letter, NotForRenewal) ?? NotForRenewal;
}
