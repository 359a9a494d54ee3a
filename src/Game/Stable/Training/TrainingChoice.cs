using Klavern.Training;
using static Klavern.TrainingType;

namespace Klavern;

/// <summary>What the player may choose on the training screen, what it costs, and what the trainer would choose.</summary>
public static class TrainingChoice
{
    /// <summary>How many pounds below its ideal weight a horse gets a light training, and how many a normal one.</summary>
    private const int LightFrom = 15, NormalFrom = 5;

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
        var (bestSurface, bestCompetition, bestGain) = (SURFACE_DIRT, COMP_SOLO, 0);
        foreach (var surface in GetAvailableTrainingTypes(SURFACE_FIRST, SURFACE_LAST))
            foreach (var competition in GetAvailableTrainingTypes(COMP_FIRST, COMP_LAST))
            {
                if (GetTrainingEffect(surface, competition, EXERTION_LIGHT) is not { } effect) continue;
                var candidate = new TrainingConfig { Effect = effect, Exertion = shown.Exertion };
                var after = TrainingManager.SimulateTrainedAttributes(horse, candidate, shown.AppliedTrainingBoost?.ID);
                int gain = Abilities.Sum(name => after[name].Current - before[name].Current);
                if (gain > bestGain) (bestSurface, bestCompetition, bestGain) = (surface, competition, gain);
            }
        return Compose(bestSurface, bestCompetition, ExertionFor(-racing.Weight.Offset), shown.AppliedTrainingBoostOffer);
    }

    public static TrainingType ExertionFor(int poundsUnderIdeal) => poundsUnderIdeal switch
    {
        >= LightFrom => EXERTION_LIGHT,
        >= NormalFrom => EXERTION_NORMAL,
        _ => EXERTION_HEAVY,
    };
}
