namespace Klavern;

/// <summary>What the publisher's reports call awards and foods.</summary>
public static class ItemNameTranslator
{
    public static string Translate(Award? award) => award switch
    {
        ActionPackAward => "action pack",
        BreedingContractAward right => right.HorseId.ToLowerInvariant(),
        FoodAward food => food.Type.ToLowerInvariant(),
        LeaseAward lease => FormattableString.Invariant($"{lease.NumberSlotsUnlocked}_slot-{lease.DurationInMonths}_month_lease"),
        GachaAward => "gacha_pack",
        RejuvenationAward => "spa_visit",
        _ => "other_item",
    };

    /// <summary>The reports' name of a food. A name in another language stays as it is.</summary>
    public static string ToPrettyFood(string food) =>
        food.ToLowerInvariant() is ("water" or "hay" or "oats" or "treats") and var known ? "food_" + known : food;
}
