/*
 * Extends a named offer with the texts, colour, pictures and cards of a full-screen display.
 * MasterOfferList merges these offers across modules and keeps the first of each id.
 */
using System.Text.Json.Serialization;

namespace Klavern.Offers;

/// <summary>An offer or event that fills the screen before the player goes on.</summary>
public record InterstitialOffer : NamedOffer
{
    [JsonPropertyName("eventTitle")] public string? EventTitle { get; set; }
    [JsonPropertyName("highlightColor")] public string? HighlightColor { get; set; }
    [JsonPropertyName("iconImageUrlPath")] public string? IconImageUrlPath { get; set; }
    [JsonPropertyName("bannerImageUrlPath")] public string? BannerImageUrlPath { get; set; }
    [JsonPropertyName("fullScreenImageUrlPath")] public string? FullScreenImageUrlPath { get; set; }
    /// <summary>
    /// Null when the offer has no cards, so check it before enumerating.
    /// </summary>
    [JsonPropertyName("displayCards")] public IReadOnlyList<InterstitialDisplayCard>? DisplayCards { get; set; }
    /// <summary>
    /// False when left out, so hiding the title has to be asked for.
    /// </summary>
    [JsonPropertyName("hideTitleInMainMenu")] public bool HideTitleInMainMenu { get; set; }
}
