using System.Text.Json.Serialization;

namespace Klavern.Offers;

public record NamedOffer : Offer
{
    [JsonPropertyName("offerId"), Required] public string ID { get; set; } = "";

    /// <summary>The store groups its offers by these words.</summary>
    [JsonPropertyName("tags")] public IReadOnlyList<string> Tags { get; set => field = value ?? []; } = [];

    [JsonPropertyName("expirationDate")] public BkDateTime? ExpirationDate { get; set; }
    [JsonPropertyName("startDate")] public BkDateTime? StartDate { get; set; }

    /// <summary>How often one player can buy it; null for any number of times.</summary>
    [JsonPropertyName("purchaseCap")] public int? PurchaseCap { get; set; }
}
