using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record Inbox
{
    [JsonPropertyName("unclaimedGifts")] public List<Gift> UnclaimedGifts { get; set; } = null!;
    [JsonPropertyName("newGifts")] public List<Gift> NewGifts { get; set; } = null!;

    /// <summary>How far the player has come through each daily bonus collection.</summary>
    [JsonPropertyName("collectionProgresses")] public OrderedDictionary<string, int> CollectionProgresses { get; set; } = null!;
}
