/*
 * Shared instances of the four foods, which ItemTypeFactory returns for food awards instead of
 * making new ones.
 */
using Klavern.Inventory;

namespace Klavern;

public static class CommonItemTypes
{
    public static readonly Food FoodWater = new(FoodType.FOOD_WATER);
    public static readonly Food FoodOats = new(FoodType.FOOD_OATS);
    public static readonly Food FoodHay = new(FoodType.FOOD_HAY);
    public static readonly Food FoodTreats = new(FoodType.FOOD_TREATS);
}
