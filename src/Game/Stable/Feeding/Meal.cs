using Klavern.Inventory;

namespace Klavern;

/// <summary>A food as the store offers it for one feeding.</summary>
public sealed record Meal(DisplayOffer Offer)
{
    public Food Food { get; } = ItemTypeFactory.BuildFromAward(Offer.FilterAwards<FoodAward>().First());

    /// <summary>The horse's gain in weight, in whole pounds.</summary>
    public int Gain => (int)FeedingUtils.GetEffect(Food.FoodType).WeightGain;

    public uint Owned => User.Inventory.AmountOwned(Food);

    /// <summary>Whether the food is water, which costs nothing, and of which the server never hears.</summary>
    public bool IsWater => Food.FoodType == FoodType.FOOD_WATER;
}
