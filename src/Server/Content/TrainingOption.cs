using Klavern.Model;
using Klavern.Stats;
using Klavern.Training;

namespace Klavern.Server;

/// <summary>One training of the table, priced and simulated for a horse by the rules that the game previews it with.</summary>
public sealed record TrainingOption(RuleBook Rules, string Id, int ExertionLevel, TrainingEffect Effect)
{
    public VirtualCurrencyBundle PriceFor(Horse horse, TrainingBoost? boost) => TrainingRules.GetPrice(
        TrainingRules.GetCost(Rules.Training, Id), Rules.Runtime.GetTrainingCostMultiplier(horse.Rating().Maximum), boost, ExertionLevel);

    public OrderedDictionary<string, ClampedAttribute<int>> ResultFor(Horse horse, TrainingBoost? boost) => TrainingRules.SimulateTrainedAttributes(
        horse.Attributes, horse.AdultAgeMonths, horse.PeakAgeMonths, TrainingRules.ApplyBoost(Effect, boost, ExertionLevel));
}
