using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record PurchaseRequest : SeasonRequest
{
    [JsonPropertyName("offer_id")] public string? OfferId { get; set; }

    /// <summary>The store's receipt; null when virtual currency pays.</summary>
    [JsonPropertyName("iap_receipt")] public string? IAPData { get; set; }
}

public sealed record PurchaseResponse : StateResponse
{
    [JsonPropertyName("new_inventory")] public OrderedDictionary<string, uint> NewInventoryItems { get; set; } = null!;
    [JsonPropertyName("gacha_results")] public List<RollResult> GachaResults { get; set; } = null!;
}
