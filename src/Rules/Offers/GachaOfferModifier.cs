using System.Text.Json.Serialization;

namespace Klavern.Offers;

/// <summary>How one purchase of a card pack differs from the plain offer. What is null stays as it is.</summary>
public sealed record GachaOfferModifier
{
    [JsonPropertyName("ttl")] public string? SpecialTitle { get; init; }
    [JsonPropertyName("specialDescription")] public string? SpecialDescription { get; init; }
    [JsonPropertyName("specialAward")] public GachaAward? SpecialAward { get; init; }
    [JsonPropertyName("discountedPrice")] public VirtualCurrencyBundle? DiscountedPrice { get; init; }

    /// <summary>Takes the place of the offer's cap in any case: null lifts it.</summary>
    [JsonPropertyName("pcd")] public int? PurchaseCapDisplay { get; init; }

    [JsonPropertyName("additionalAwards")] public IReadOnlyList<AwardEnvelope>? AdditionalAwards { get; init; }
    [JsonPropertyName("additionalRolls")] public IReadOnlyList<string>? AdditionalRollIDs { get; init; }
}
