using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record ClaimGiftsRequest : SeasonRequest
{
    [JsonPropertyName("claimedGiftIDs")] public List<string>? GiftIDs { get; set; }
}

public sealed record ClaimGiftsResponse : StateResponse
{
    [JsonPropertyName("gacha_results")] public List<RollResult> GachaResults { get; set; } = null!;

    /// <summary>The gifts that this claim handed out, and no others.</summary>
    [JsonPropertyName("claimed")] public List<string> ClaimedGiftIDs { get; set; } = [];
}
