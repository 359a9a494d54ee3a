namespace Klavern;

public static class ItemTypeTranslator
{
    private static readonly TextTable<ItemCategory> Table = new("Unexpected item type: ",
        (Model.InventoryTypes.BreedingContract, ItemCategory.BreedingContract),
        (Model.InventoryTypes.Food, ItemCategory.Food),
        (Model.InventoryTypes.GachaPack, ItemCategory.GachaPack),
        (Model.InventoryTypes.Rejuvenation, ItemCategory.RejuvenationItem),
        (Model.InventoryTypes.ActionPack, ItemCategory.ActionPack),
        (Model.InventoryTypes.TrainingBoost, ItemCategory.TrainingBoost));

    public static ItemCategory FromApi(string? text) => Table.ToValue(text);
}
