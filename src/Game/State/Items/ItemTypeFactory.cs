/*
 * Turns server data into inventory items along two paths. An inventory entry comes as a category
 * and a JSON object: the category picks the record type, Read deserializes it, and the item's
 * constructor takes the values from the record. Awards are already typed, so the BuildFromAward
 * overloads copy their numbers or, for food, pick a shared instance from CommonItemTypes. An
 * unknown food type throws in an award, but becomes water when it comes in a record.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Inventory;

namespace Klavern;

/// <summary>Makes items from what the inventory and awards say of them.</summary>
public static class ItemTypeFactory
{
    /// <exception cref="Exception">The category has no item, or the data are not those of one.</exception>
    public static DisplayableItem BuildFromApiJObject(ItemCategory category, JsonObject data) => category switch
    {
        ItemCategory.BreedingContract => new BreedingContract(Read<Model.Items.BreedingContract>(data)),
        ItemCategory.Food => new Food(Read<Model.Items.Food>(data)),
        ItemCategory.RejuvenationItem => new RejuvenationItem(Read<Model.RejuvenationItem>(data)),
        ItemCategory.ActionPack => new ActionPack(Read<Model.ActionPack>(data)),
        ItemCategory.TrainingBoost => new TrainingBoost(Read<Training.TrainingBoost>(data)),
        _ => throw new ArgumentException($"Cannot build an item type from a jobject for the inventory category '{category}'"),
    };

    public static ActionPack BuildFromAward(ActionPackAward award) => new(award.AmountGained);

    /// <summary>
    /// The amount goes first and the months second; both are uint in the item, so the compiler
    /// would not notice a swap.
    /// </summary>
    public static RejuvenationItem BuildFromAward(RejuvenationAward award) => new(award.RechargeAmount, award.MonthsUntilEffect);

    /// <exception cref="ArgumentException">There is no such food.</exception>
    public static Food BuildFromAward(FoodAward award) => award.Type switch
    {
        FoodTypes.Water => CommonItemTypes.FoodWater,
        FoodTypes.Hay => CommonItemTypes.FoodHay,
        FoodTypes.Oats => CommonItemTypes.FoodOats,
        FoodTypes.Treats => CommonItemTypes.FoodTreats,
        _ => throw new ArgumentException($"Cannot find food type for food award of type {award.Type}"),
    };

    /// <summary>
    /// Data that cannot be converted to T make Deserialize throw a JsonException, which passes
    /// through BuildFromApiJObject to its caller.
    /// </summary>
    private static T Read<T>(JsonObject data) => data.Deserialize<T>(KlavernJson.Options)!;
}
