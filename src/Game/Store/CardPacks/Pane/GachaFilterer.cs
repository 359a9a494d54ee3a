using Klavern.Offers;

namespace Klavern;

/// <summary>Filters a list of card packs and keeps its order.</summary>
public static class GachaFilterer
{
    public static List<GachaOffer> Filter(IEnumerable<GachaOffer> offers, IReadOnlyCollection<string> tags) =>
        [.. offers.Where(offer => offer.Tags.Any(tags.Contains))];

    public static List<GachaOffer> Filter(IEnumerable<GachaOffer> offers, IReadOnlyCollection<GachaOfferTiers> tiers) =>
        [.. offers.Where(offer => tiers.Contains(offer.Tier))];
}
