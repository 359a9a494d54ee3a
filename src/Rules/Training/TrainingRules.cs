using Klavern.Configuration;
using Klavern.Model;
using Klavern.Stats;

namespace Klavern.Training;

/// <summary>Price and effect of a training, the same for the preview and for the result.</summary>
public static class TrainingRules
{
    private const float GainFromAdultToPeak = 1000;
    private const float LowestGrade = 1000, HighestGrade = 5999;

    /// <summary>The training's key in the configuration, such as "dirt_solo_light".</summary>
    public static string GetId(string surface, string competition, string exertion) => $"{surface}_{competition}_{exertion}";

    /// <summary>The place of an exertion in the tables of a boost.</summary>
    public static int ToExertionLevel(string exertion) => exertion switch
    {
        TrainingExertions.Light => 0,
        TrainingExertions.Normal => 1,
        TrainingExertions.Heavy => 2,
        _ => throw new ArgumentOutOfRangeException(null, $"Cannot map exertion of type {exertion} to exertion level."),
    };

    /// <summary>The price in the table; nothing for a training that it lacks.</summary>
    public static VirtualCurrencyBundle GetCost(TrainingConfiguration trainings, string trainingId) =>
        new Cash(trainings.TrainingCosts.GetValueOrDefault(trainingId));

    /// <summary>What the player pays: good horses pay more, and a boost has its surcharge. The boost itself is bought apart.</summary>
    public static VirtualCurrencyBundle GetPrice(VirtualCurrencyBundle cost, double costMultiplier, TrainingBoost? boost, int exertionLevel)
    {
        var price = cost * costMultiplier;
        return boost is null ? price : price + new Cash(boost.BoostCostIncreases[exertionLevel]);
    }

    public static TrainingEffect ApplyBoost(TrainingEffect effect, TrainingBoost? boost, int exertionLevel)
    {
        if (boost is null) return effect;

        var additions = TrainingEffect.AttributeNames.ToDictionary(
            name => name, name => boost.AdditiveEffects.TryGetValue(name, out int[]? levels) ? levels[exertionLevel] : 0);
        return new TrainingEffectEnhancer(effect, EnhancementTypes.TrainingBoost, additions);
    }

    /// <summary>
    /// A horse's nine attributes after the training; the given ones stay as they are. Graded attributes gain more the
    /// better the horse's temper and the shorter its way from adulthood to its peak. What a boost adds is not scaled.
    /// </summary>
    public static OrderedDictionary<string, ClampedAttribute<int>> SimulateTrainedAttributes(
        IReadOnlyDictionary<string, ClampedAttribute<int>> attributes, int adultAge, int peakAge, TrainingEffect effect)
    {
        var trained = new OrderedDictionary<string, ClampedAttribute<int>>();
        foreach (var (name, attribute) in attributes) trained[name] = attribute with { };

        Add(HorseAttributes.Energy, effect.Energy);
        Add(HorseAttributes.Form, effect.Form);
        Add(HorseAttributes.Weight, effect.Weight);

        float temper = Utils.MapRange(attributes[HorseAttributes.Temper].Value, LowestGrade, HighestGrade, 0.8f, 1f);
        float scale = 1f / Math.Max(1, peakAge - adultAge) * GainFromAdultToPeak * temper;
        var own = effect.BaseEffects;
        var boosted = effect.EnhancementEffects;
        foreach (string name in HorseRating.GradedAttributes)
        {
            Add(name, (int)(scale * own[name]));
            Add(name, boosted[name]);
        }
        return trained;

        void Add(string name, int amount)
        {
            var attribute = trained[name];
            attribute.Value = Utils.Clamp(attribute.Value + amount, attribute.Minimum, attribute.Maximum);
        }
    }
}
