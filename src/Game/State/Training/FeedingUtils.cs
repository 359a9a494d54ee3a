/*
 * Finds a food's configured effect by turning the enum member into the name that keys FoodEffects;
 * a food outside the four throws an ArgumentException.
 */
using Klavern.Configuration;

namespace Klavern;

public static class FeedingUtils
{
    public static FoodEffect GetEffect(FoodType food) => ConfigurationManager.FoodConfiguration.FoodEffects[food switch
    {
        FoodType.FOOD_WATER => FoodNames.Water,
        FoodType.FOOD_HAY => FoodNames.Hay,
        FoodType.FOOD_OATS => FoodNames.Oats,
        FoodType.FOOD_TREATS => FoodNames.Treats,
        _ => throw new ArgumentException($"Unknown food type: {food}"),
    }];
}
