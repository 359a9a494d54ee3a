namespace Klavern;

/// <summary>The kinds of food.</summary>
public enum FoodType
{
    FOOD_WATER = 0,
    FOOD_HAY = 1,
    FOOD_OATS = 2,
    FOOD_TREATS = 3,
}
