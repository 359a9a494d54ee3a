using System.Text.Json.Serialization;

namespace Klavern.Offers;

public record StoreOffer : NamedOffer
{
    /// <summary>The key of a text, which may show <see cref="Count"/>.</summary>
    [JsonPropertyName("title"), Required] public string Title { get; set; } = "";

    [JsonPropertyName("description")] public string? Description { get; set; }
    [JsonPropertyName("countDisplay"), Required(MayBeNull = true)] public int? Count { get; set; }
    [JsonPropertyName("sprite"), Required] public string Sprite { get; set; } = "";
    [JsonPropertyName("mostPopular")] public bool MostPopular { get; set; }
    [JsonPropertyName("greatDeal")] public bool GreatDeal { get; set; }
    [JsonPropertyName("bestValue")] public bool BestValue { get; set; }
    [JsonPropertyName("imageUrlPath")] public string? ImageUrlPath { get; set; }
    [JsonPropertyName("showDynamicDiscount")] public bool ShowDynamicDiscount { get; set; }
    [JsonPropertyName("showDynamicRewards")] public bool ShowDynamicRewards { get; set; }
    [JsonPropertyName("linkedInterstitialOfferId")] public string? LinkedInterstitialOfferId { get; set; }

    /// <summary>A copy that is a store offer and nothing more, whatever this one is.</summary>
    public StoreOffer ToStoreOffer() => new(this);
}
