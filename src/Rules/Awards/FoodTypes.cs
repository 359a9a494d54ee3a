namespace Klavern;

/// <summary>Foods as awards name them.</summary>
public static class FoodTypes
{
    public const string Water = "FOOD_WATER";
    public const string Hay = "FOOD_HAY";
    public const string Oats = "FOOD_OATS";
    public const string Treats = "FOOD_TREATS";
}
