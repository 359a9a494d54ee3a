using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record Inventory
{
    [JsonPropertyName("inventory_items")] public List<InventoryItem> Items { get; set; } = null!;

    /// <summary>Every stud whose breeding right the player ever had; those without an item can be renewed.</summary>
    [JsonPropertyName("abr")] public HashSet<string> AcquiredBreedingRights { get; set; } = null!;
}
