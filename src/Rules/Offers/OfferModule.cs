using System.Text.Json.Serialization;
using Klavern.Configuration;

namespace Klavern.Offers;

/// <summary>A named, dated set of offers.</summary>
public sealed class OfferModule : Module
{
    public OfferModule() { }

    public OfferModule(string name) : base(name) { }

    [JsonPropertyName("androidProductIds")] public List<string> AndroidProductIds { get; init; } = [];
    [JsonPropertyName("iosProductIds")] public List<string> IOSProductIds { get; init; } = [];
    [JsonPropertyName("bannerOffers")] public List<BannerOffer> BannerOffers { get; init; } = [];
    [JsonPropertyName("interstitialOffers")] public List<InterstitialOffer> InterstitialOffers { get; init; } = [];
    [JsonPropertyName("storeOffers")] public List<StoreOffer> StoreOffers { get; init; } = [];
    [JsonPropertyName("staticOffers")] public List<NamedOffer> StaticOffers { get; init; } = [];
    [JsonPropertyName("gachaOffers")] public List<GachaOffer> GachaOffers { get; init; } = [];

    /// <summary>Ids are unique within one kind of offer only: of several, the first in this order answers.</summary>
    public NamedOffer? Get(string offerId) =>
        ((IEnumerable<NamedOffer>)[.. BannerOffers, .. InterstitialOffers, .. StoreOffers, .. StaticOffers, .. GachaOffers])
        .FirstOrDefault(offer => offer.ID == offerId);

    public void Add(NamedOffer offer)
    {
        switch (offer)
        {
            case GachaOffer gacha: GachaOffers.Add(gacha); break;
            case StoreOffer store: StoreOffers.Add(store); break;
            case InterstitialOffer interstitial: InterstitialOffers.Add(interstitial); break;
            case BannerOffer banner: BannerOffers.Add(banner); break;
            default: StaticOffers.Add(offer); break;
        }
    }
}
