/*
 * Checks an inventory's entries and its list of breeding rights against each other and against the
 * stud ids of the context. Check goes through the entries once and fills two sets: one of ids, one
 * of the item identities that ReadItem makes. StudOf picks out the contracts, whose stud must be
 * in the context and in the rights. The rights are then checked on their own, so a right without a
 * contract passes.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Model;
using Klavern.Training;

namespace Klavern;

/// <summary>The validator's checks of an inventory.</summary>
internal static class InventoryChecks
{
    private static readonly string[] Foods = [Model.FoodTypes.Water, Model.FoodTypes.Hay, Model.FoodTypes.Oats, Model.FoodTypes.Treats];

    public static void Check(Place place, Inventory inventory, ValidationContext context)
    {
        var ids = new HashSet<string>();
        var items = new HashSet<object>();
        foreach (var (at, entry) in place["inventory_items"].Items(inventory.Items))
        {
            at["id"].RequireDistinct(ids, entry.Id);
            at["item_number"].Require(entry.Number > 0, "is 0");
            // The identities are boxed tuples, which compare by value: two entries for the same
            // food are noted even when their ids differ. A null identity was already noted by
            // ReadItem and is not compared.
            if (ReadItem(at, entry) is { } item) at["item"].Require(items.Add(item), "has two entries");
            if (StudOf(entry) is not { } stud) continue;
            at["item"]["horseId"].Require(context.StudIds.Contains(stud), $"is no stud: \"{stud}\"");
            // A missing list is noted once by Items below, not again for each contract.
            place["abr"].Require(inventory.AcquiredBreedingRights?.Contains(stud) ?? true, $"lacks the stud \"{stud}\"");
        }
        foreach (var (at, stud) in place["abr"].Items(inventory.AcquiredBreedingRights))
            at.Require(context.StudIds.Contains(stud), $"is no stud: \"{stud}\"");
    }

    /// <summary>The item's identity: items with equal ones are the same to the game. Null when it is noted as unreadable.</summary>
    private static object? ReadItem(Place at, InventoryItem entry)
    {
        if (!at["item"].RequireValue(entry.Item)) return null;
        try
        {
            switch (entry.MyType)
            {
                case InventoryTypes.Food:
                    string food = Read<Model.Items.Food>(entry.Item).FoodType;
                    at["item"]["food"].RequireOneOf(food, Foods);
                    return (entry.MyType, food);
                case InventoryTypes.Rejuvenation:
                    var rejuvenation = Read<RejuvenationItem>(entry.Item);
                    return (entry.MyType, rejuvenation.RechargeAmount, rejuvenation.MonthsTillEffect);
                case InventoryTypes.BreedingContract:
                    return (entry.MyType, Read<Model.Items.BreedingContract>(entry.Item).HorseId);
                case InventoryTypes.ActionPack:
                    return (entry.MyType, Read<ActionPack>(entry.Item).AmountGained);
                case InventoryTypes.TrainingBoost:
                    // The ID alone counts, so two boosts with one ID clash even if their costs
                    // differ.
                    return (entry.MyType, Read<TrainingBoost>(entry.Item).ID);
                default:
                    at["item_type"].Require(false, $"cannot be \"{entry.MyType}\"");
                    return null;
            }
        }
        catch (JsonException e)
        {
            at["item"].Require(false, "cannot be read: " + e.Message);
            return null;
        }
    }

    /// <summary>
    /// Works on the raw JSON, so a contract's stud can be checked even when ReadItem could not read
    /// the item.
    /// </summary>
    private static string? StudOf(InventoryItem entry) =>
        entry.MyType == InventoryTypes.BreedingContract ? entry.Item?["horseId"]?.ToString() : null;

    private static T Read<T>(JsonObject item) => item.Deserialize<T>(KlavernJson.Options)!;
}
