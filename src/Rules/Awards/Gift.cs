using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>What the inbox holds: awards with a text, a picture and the reason they came.</summary>
public sealed record Gift
{
    /// <summary>Names the gift's definition, which many players may have received.</summary>
    [JsonPropertyName("awardId"), Required] public string GlobalGiftID { get; init; } = "";

    [JsonPropertyName("count")] public int? Count { get; init; }
    [JsonPropertyName("sprite")] public string? SpritePath { get; init; }
    [JsonPropertyName("title")] public string? Title { get; init; }
    [JsonPropertyName("subtext")] public string? Description { get; init; }

    /// <summary>Names this player's own copy: the id that is sent to claim it.</summary>
    [JsonPropertyName("playergiftID")] public string? PlayerGiftID { get; init; }

    [JsonPropertyName("src")] public GiftSource? Source { get; init; }
    [JsonPropertyName("awards")] public IReadOnlyList<AwardEnvelope>? AwardEnvelopes { get; init; }

    [JsonIgnore]
    public IEnumerable<Award> Awards => (AwardEnvelopes ?? []).Select(envelope => envelope.Award).OfType<Award>();
}
