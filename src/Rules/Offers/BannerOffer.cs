/*
 * Adds to a named offer what a banner needs: a picture, another offer's id, and a deep link with
 * its button text.
 */
using System.Text.Json.Serialization;

namespace Klavern.Offers;

public record BannerOffer : NamedOffer
{
    [JsonPropertyName("imageUrlPath")] public string? ImageUrlPath { get; set; }
    [JsonPropertyName("linkedOfferId")] public string? LinkedOfferId { get; set; }
    [JsonPropertyName("deepLink")] public string? DeepLink { get; set; }
    [JsonPropertyName("deepLinkButtonText")] public string? DeepLinkButtonText { get; set; }
    /// <summary>
    /// 0 when the JSON leaves it out, so such banners tie with one another.
    /// </summary>
    [JsonPropertyName("priority")] public int Priority { get; set; }
}
