using Klavern.Training;

namespace Klavern;

/// <summary>Previews what a training costs and does, for the player to see before he decides. The server counts by the same rules.</summary>
public static class TrainingManager
{
    /// <summary>What a training does to a horse; null for one that is not offered.</summary>
    public static TrainingEffect? GetEffect(string trainingId) => ConfigurationManager.TrainingConfiguration.TrainingEffects.GetValueOrDefault(trainingId);

    /// <summary>The basic price of a training, in cash; nothing for one without a price.</summary>
    public static VirtualCurrencyBundle GetCost(string trainingId) => TrainingRules.GetCost(ConfigurationManager.TrainingConfiguration, trainingId);

    /// <summary>The price that the server charges for this horse, with a boost's surcharge but without the boost itself.</summary>
    public static VirtualCurrencyBundle GetPrice(Horse horse, TrainingConfig training)
    {
        double multiplier = GetTrainingCostMultiplier(horse.GetModule<RacingModule>().OverallRating.Maximum);
        var boost = training.AppliedTrainingBoost is { } applied ? FindBoost(applied.ID) : null;
        return TrainingRules.GetPrice(GetCost(training.ID), multiplier, boost, ToExertionLevel(training.Exertion));
    }

    /// <summary>The factor on the price for a horse of a grade: good horses pay more.</summary>
    public static double GetTrainingCostMultiplier(int grade) => ConfigurationManager.RuntimeConfiguration.GetTrainingCostMultiplier(grade);

    /// <summary>The energy below which a horse is tired.</summary>
    public static uint GetRestCutoff() => ConfigurationManager.RuntimeConfiguration.TiredHorseRest;

    public static TrainingBoost? GetBoost(string boostId) => FindBoost(boostId) is { } boost ? new TrainingBoost(boost) : null;

    /// <exception cref="KeyNotFoundException">There is no such boost.</exception>
    public static TrainingEffect ApplyBoost(TrainingEffect effect, string? boostId, TrainingType exertion)
    {
        if (string.IsNullOrEmpty(boostId))
        {
            Logger.Info("No boost ID submitted.  Ignoring.");
            return effect;
        }
        var boost = FindBoost(boostId) ?? throw new KeyNotFoundException($"No boost found with name {boostId}.");
        return TrainingRules.ApplyBoost(effect, boost, ToExertionLevel(exertion));
    }

    /// <summary>The index of an exertion in a boost's tables.</summary>
    public static int ToExertionLevel(TrainingType exertion) => exertion switch
    {
        TrainingType.EXERTION_LIGHT => 0,
        TrainingType.EXERTION_NORMAL => 1,
        TrainingType.EXERTION_HEAVY => 2,
        _ => throw new ArgumentOutOfRangeException(null, $"Cannot map exertion of type {exertion} to exertion level."),
    };

    /// <summary>The horse's nine attributes after the training; the horse itself stays as it is.</summary>
    public static OrderedDictionary<HorseAttributes, ClampedAttribute> SimulateTrainedAttributes(Horse horse, TrainingConfig training, string? boostId)
    {
        var effect = ApplyBoost(training.Effect ?? new TrainingEffect(), boostId, training.Exertion);
        var attributes = horse.GetModule<RacingModule>().FullAttributes;
        var aging = horse.GetModule<AgingModule>();
        var present = attributes.ToDictionary(entry => HorseAttributeNameTranslator.ToApi(entry.Key), entry => entry.Value.ToRecord());
        var trained = TrainingRules.SimulateTrainedAttributes(present, (int)aging.AdultAge, (int)aging.PeakAge, effect);
        foreach (var (name, attribute) in attributes)
            attribute.ClampedAddition(trained[HorseAttributeNameTranslator.ToApi(name)].Value - attribute.Current);
        return attributes;
    }

    private static Training.TrainingBoost? FindBoost(string boostId) => ConfigurationManager.TrainingBoostConfiguration.GetTrainingBoost(boostId);
}
