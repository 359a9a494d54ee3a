/*
 * Counts the player's purchases for each offer, as the content of the ledger data hunk.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record Ledger
{
    /// <summary>By offer id.</summary>
    [JsonPropertyName("purchaseCounts")] public OrderedDictionary<string, uint> PurchaseCounts { get; set; } = null!;
}
