/*
 * Holds one card of an InterstitialOffer. Its members can be set only while it is being created,
 * and each can be null.
 */
using System.Text.Json.Serialization;

namespace Klavern.Offers;

public sealed record InterstitialDisplayCard
{
    [JsonPropertyName("title")] public string? Title { get; init; }
    [JsonPropertyName("body")] public string? Body { get; init; }
    [JsonPropertyName("imageUrl")] public string? ImageUrl { get; init; }
    [JsonPropertyName("deepLink")] public string? DeepLink { get; init; }
}
