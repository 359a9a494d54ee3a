using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>The player's inventory. Equal items share one entry, which goes when the last is used.</summary>
internal static class ItemBox
{
    /// <summary>Adds items and returns the id of their entry.</summary>
    public static string Add(Player player, string type, object item, uint count)
    {
        JsonObject record = RecordOf(item);
        List<InventoryItem> entries = player.Inventory.Items;
        InventoryItem? entry = entries.Find(other => other.MyType == type && IsSame(other.Item, record));
        if (entry is null)
        {
            entry = new InventoryItem { Id = $"item{++player.Notes.LastEntryId}", Item = record, MyType = type };
            entries.Add(entry);
        }
        entry.Item = record;
        entry.Number = (uint)Math.Min((ulong)entry.Number + count, uint.MaxValue);
        return entry.Id;
    }

    public static bool Holds(Player player, string type, object item) =>
        player.Inventory.Items.Exists(entry => entry.MyType == type && IsSame(entry.Item, RecordOf(item)));

    /// <summary>Uses items of an entry, which must be the player's own and of the expected type.</summary>
    public static T Take<T>(Player player, string? entryId, string type, uint count = 1)
    {
        InventoryItem entry = player.Inventory.Items.Find(item => item.Id == entryId && item.MyType == type)
            ?? throw new Refusal("You do not own this item.");
        if (count == 0 || count > entry.Number) throw new Refusal("You do not own that many.");
        entry.Number -= count;
        if (entry.Number == 0) player.Inventory.Items.Remove(entry);
        return entry.Item.Deserialize<T>(KlavernJson.Options)!;
    }

    private static JsonObject RecordOf(object item) => JsonSerializer.SerializeToNode(item, item.GetType(), KlavernJson.Options)!.AsObject();

    /// <summary>An item with an id is itself also after a new version of the game has changed what it does.</summary>
    private static bool IsSame(JsonObject one, JsonObject other) =>
        other["id"] is { } id ? JsonNode.DeepEquals(one["id"], id) : JsonNode.DeepEquals(one, other);
}
