using System.Text.Json.Serialization;

namespace Klavern;

public enum GiftSourceTypes { DailyBonus, Adwatch, RankRewards, ThresholdRewards, CustomerSupport, Quest }

/// <summary>Where a gift came from. Tags narrow it down, such as the number of the season.</summary>
public sealed record GiftSource
{
    public GiftSource() { }

    public GiftSource(GiftSourceTypes type) => (Type, Tags) = (type, []);

    [JsonPropertyName("type")] public GiftSourceTypes Type { get; init; }
    [JsonPropertyName("tags")] public OrderedDictionary<string, string>? Tags { get; set; }

    public void Tag(string tagType, string value) => (Tags ??= []).Add(tagType, value);

    /// <summary>A tag that is not there has no value, and so matches only null.</summary>
    public bool HasTag(string tagType, string? expectedValue) => Tags?.GetValueOrDefault(tagType) == expectedValue;

    public bool HasTags(IEnumerable<KeyValuePair<string, string?>> expected) => expected.All(tag => HasTag(tag.Key, tag.Value));
}
