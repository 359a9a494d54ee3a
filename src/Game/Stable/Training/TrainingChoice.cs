using Klavern.Training;
using static Klavern.TrainingType;

namespace Klavern;

/// <summary>What the player may choose on the training screen, what it costs, and what the trainer would choose.</summary>
public static class TrainingChoice
{
    private static readonly HorseAttributes[] Abilities =
        [HorseAttributes.SPEED, HorseAttributes.STAMINA, HorseAttributes.START, HorseAttributes.BURST, HorseAttributes.TEMPER, HorseAttributes.HEART];

    /// <summary>The training types from the first to the last, without surfaces that are still locked.</summary>
    public static List<TrainingType> GetAvailableTrainingTypes(TrainingType first, TrainingType last) =>
    [
        .. Enum.GetValues<TrainingType>().Where(type => type > first && type < last)
            .Where(type => type > SURFACE_LAST || User.Game.UnlockedTrainingSurfaces.Contains(type)),
    ];

    public static TrainingEffect? GetTrainingEffect(TrainingType surface, TrainingType competition, TrainingType exertion) =>
        TrainingManager.GetEffect(new TrainingConfig { Surface = surface, Competition = competition, Exertion = exertion }.ID);

    /// <summary>Puts a training together. Its effect is null when there is no such training.</summary>
    public static TrainingConfig Compose(TrainingType surface, TrainingType competition, TrainingType exertion, DisplayOffer? boostOffer = null) => new()
    {
        Surface = surface, Competition = competition, Exertion = exertion, Effect = GetTrainingEffect(surface, competition, exertion),
        AppliedTrainingBoostOffer = boostOffer, AppliedTrainingBoost = BoostOf(boostOffer),
    };

    public static TrainingBoost? BoostOf(DisplayOffer? offer) =>
        offer?.FilterAwards<TrainingBoostAward>().FirstOrDefault() is { } award ? TrainingManager.GetBoost(award.BoostId) : null;

    /// <summary>The price of a training, including a boost that the player has to buy first.</summary>
    public static VirtualCurrencyBundle CalculateTrainingCost(Horse horse, TrainingConfig config)
    {
        var price = TrainingManager.GetPrice(horse, config);
        return config is { AppliedTrainingBoost: { } boost, AppliedTrainingBoostOffer: { } offer } && !User.Inventory.OwnsItem(boost)
            ? price + offer.VcPrice
            : price;
    }

    /// <summary>
    /// The trainer's recommendation: the surface and competition that gain most, the earlier of two equals, and the exertion that suits the horse's weight.
    /// </summary>
    /// <param name="shown">Its boost counts at its exertion.</param>
    public static TrainingConfig Recommend(Horse horse, TrainingConfig shown)
    {
        var racing = horse.GetModule<RacingModule>();
        var before = racing.FullAttributes;
        var trainings =
            from surface in GetAvailableTrainingTypes(SURFACE_FIRST, SURFACE_LAST)
            from competition in GetAvailableTrainingTypes(COMP_FIRST, COMP_LAST)
            where GetTrainingEffect(surface, competition, EXERTION_LIGHT) != null
            select (surface, competition);
        var (bestSurface, bestCompetition) = TrainingAdvice.Recommend(trainings, GainOf) ?? (SURFACE_DIRT, COMP_SOLO);
        // Who trains a horse that had better rest should at least go easy on it.
        var exertion = MonthlyWork.Next(horse) == null ? EXERTION_LIGHT : ExertionFor(-racing.Weight.Offset);
        return Compose(bestSurface, bestCompetition, exertion, shown.AppliedTrainingBoostOffer);

        int GainOf((TrainingType Surface, TrainingType Competition) training)
        {
            var candidate = new TrainingConfig
            {
                Effect = GetTrainingEffect(training.Surface, training.Competition, EXERTION_LIGHT), Exertion = shown.Exertion,
            };
            var after = TrainingManager.SimulateTrainedAttributes(horse, candidate, shown.AppliedTrainingBoost?.ID);
            return Abilities.Sum(name => after[name].Current - before[name].Current);
        }
    }

    public static TrainingType ExertionFor(int poundsUnderIdeal) => EXERTION_LIGHT + TrainingAdvice.ExertionLevelFor(poundsUnderIdeal);
}
