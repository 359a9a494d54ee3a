using System.Text.Json.Serialization;

namespace Klavern.Scheduling;

/// <summary>
/// One scheduled race. Races are equal when their texts, tier and place are, and their requirements, conditions,
/// fee and purse are the same objects; what the offline kinds add does not count.
/// </summary>
[JsonConverter(typeof(RaceEventConverter))]
public class RaceEvent
{
    [JsonPropertyName("id")] public string ID { get; set; } = null!;

    /// <summary>Shown as it is, in every language.</summary>
    [JsonPropertyName("name")] public string Name { get; set; } = null!;

    [JsonPropertyName("tier")] public RaceTiers Tier { get; set; }
    [JsonPropertyName("req")] public RaceRequirements Requirements { get; set; } = null!;
    [JsonPropertyName("con")] public RaceConditions Conditions { get; set; } = null!;
    [JsonPropertyName("loc")] public Locations Location { get; set; }
    [JsonPropertyName("fee")] public VirtualCurrencyBundle EntryFee { get; set; } = null!;
    [JsonPropertyName("prs")] public VirtualCurrencyBundle Purse { get; set; } = null!;
    [JsonPropertyName("lid")] public string? LinkedInterstitialOfferId { get; set; }

    public override bool Equals(object? other) => other is RaceEvent race && Identity.Equals(race.Identity);

    public override int GetHashCode() => Identity.GetHashCode();

    private (string, string, RaceTiers, Locations, string?, RaceRequirements, RaceConditions, VirtualCurrencyBundle, VirtualCurrencyBundle) Identity =>
        (ID, Name, Tier, Location, LinkedInterstitialOfferId, Requirements, Conditions, EntryFee, Purse);
}
