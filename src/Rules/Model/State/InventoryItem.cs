using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record InventoryItem
{
    /// <summary>Names the entry in requests.</summary>
    [JsonPropertyName("id")] public string Id { get; set; } = null!;

    /// <summary>The record that belongs to the type, see <see cref="InventoryTypes"/>.</summary>
    [JsonPropertyName("item")] public JsonObject Item { get; set; } = null!;

    [JsonPropertyName("item_type")] public string MyType { get; set; } = null!;
    [JsonPropertyName("item_number")] public uint Number { get; set; }
}
