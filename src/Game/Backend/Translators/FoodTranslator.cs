namespace Klavern;

public static class FoodTranslator
{
    private static readonly TextTable<FoodType> Table = new("Unexpected food type: ",
        (Model.FoodTypes.Water, FoodType.FOOD_WATER),
        (Model.FoodTypes.Hay, FoodType.FOOD_HAY),
        (Model.FoodTypes.Oats, FoodType.FOOD_OATS),
        (Model.FoodTypes.Treats, FoodType.FOOD_TREATS));

    private static readonly TextTable<FoodType> Awards = new("Unexpected food type: ",
        (FoodTypes.Water, FoodType.FOOD_WATER),
        (FoodTypes.Hay, FoodType.FOOD_HAY),
        (FoodTypes.Oats, FoodType.FOOD_OATS),
        (FoodTypes.Treats, FoodType.FOOD_TREATS));

    public static FoodType FromApi(string? text) => Table.ToValue(text);
    public static string ToApi(FoodType value) => Table.ToText(value);

    /// <summary>Reads the names of food in awards, which differ from those in other records.</summary>
    public static FoodType FromAward(string? text) => Awards.ToValue(text);
}
