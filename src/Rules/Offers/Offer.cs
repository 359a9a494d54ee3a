using System.Text.Json.Serialization;

namespace Klavern.Offers;

/// <summary>
/// Something to buy, for virtual currency or in the app store. Offers are equal when their members are;
/// prices, lists and tables count as equal only when they are the same object.
/// </summary>
public record Offer
{
    public Offer() { }

    public Offer(string iapProductId, IEnumerable<Award?> awards)
    {
        IapProductId = iapProductId;
        SetAwardEnvelopes(awards);
    }

    public Offer(VirtualCurrencyBundle vcPrice, IEnumerable<Award?> awards)
    {
        VcPrice = vcPrice;
        SetAwardEnvelopes(awards);
    }

    [JsonPropertyName("vcPrice")] public VirtualCurrencyBundle VcPrice { get; set; } = new();
    [JsonPropertyName("iapProductId")] public string? IapProductId { get; set; }
    [JsonPropertyName("awards")] public IReadOnlyList<AwardEnvelope>? AwardEnvelopes { get; set; }
    [JsonPropertyName("strikethroughIapProductId")] public string? StrikethroughIapProductId { get; set; }
    [JsonPropertyName("strikethroughVcPrice")] public VirtualCurrencyBundle StrikethroughVcPrice { get; set; } = new();

    /// <summary>A price in versus points alone counts as free.</summary>
    [JsonIgnore]
    public bool IsFree => IapProductId is null && VcPrice is null or { Cash.Value: 0, Horseshoes.Value: 0, Actions.Value: 0 };

    [JsonIgnore]
    public IEnumerable<Award> Awards => (AwardEnvelopes ?? []).Select(envelope => envelope.Award).OfType<Award>();

    public IEnumerable<T> FilterAwards<T>() where T : Award => Awards.OfType<T>();

    public void SetAwardEnvelopes(IEnumerable<Award?> awards)
    {
        var envelopes = new List<AwardEnvelope>();
        foreach (var award in awards)
        {
            if (award is null) Logger.Error("Null award passed into envelope");
            else envelopes.Add(new AwardEnvelope(award));
        }
        AwardEnvelopes = envelopes;
    }
}
