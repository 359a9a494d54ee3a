namespace Klavern.Inventory;

/// <summary>A food as an item of the inventory.</summary>
public sealed class Food(FoodType foodType) : DisplayableItem
{
    /// <summary>Makes a food from the server's record. One that the game does not know is water.</summary>
    public Food(Model.Items.Food record) : this(record.FoodType switch
    {
        Model.FoodTypes.Hay => FoodType.FOOD_HAY,
        Model.FoodTypes.Oats => FoodType.FOOD_OATS,
        Model.FoodTypes.Treats => FoodType.FOOD_TREATS,
        _ => FoodType.FOOD_WATER,
    })
    { }

    public FoodType FoodType { get; } = foodType;

    public override string GetUnlocalizedID() => FoodType.ToString();
    public override LocalizedString GetName() => BkLoc.T(FoodType.ToString());
    public override LocalizedString GetDescription() => BkLoc.T("Feed to a horse to control its fitness.");
    public override ItemCategory GetItemCategory() => ItemCategory.Food;

    public override bool Equals(object? other) => other is Food food && food.FoodType == FoodType;
    public override int GetHashCode() => (int)FoodType;
}
