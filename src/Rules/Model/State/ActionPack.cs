/*
 * Forms the record inside an InventoryItem of type actionPack: the amount gained and whether it is
 * used instantly.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record ActionPack
{
    [JsonPropertyName("amountGained")] public int AmountGained { get; set; }
    [JsonPropertyName("useInstantly")] public bool UseInstantly { get; set; }
}
