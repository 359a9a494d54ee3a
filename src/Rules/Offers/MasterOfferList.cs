using Klavern.Configuration;

namespace Klavern.Offers;

/// <summary>
/// The catalogue: the offers of all modules. Where two offers of one kind share an id, the earlier module wins.
/// The dates of the modules and offers are for the store to judge.
/// </summary>
public sealed class MasterOfferList : ModuleCollection<OfferModule>
{
    private OfferModule _merged = new();

    public MasterOfferList() { }

    public MasterOfferList(List<OfferModule> modules) : base(modules) { }

    public MasterOfferList(ModuleCollection<OfferModule> other) : base(other) { }

    public IReadOnlyList<string> AndroidProductIds => _merged.AndroidProductIds;
    public IReadOnlyList<string> IOSProductIds => _merged.IOSProductIds;
    public IReadOnlyList<BannerOffer> BannerOffers => _merged.BannerOffers;
    public IReadOnlyList<InterstitialOffer> InterstitialOffers => _merged.InterstitialOffers;
    public IReadOnlyList<StoreOffer> StoreOffers => _merged.StoreOffers;
    public IReadOnlyList<NamedOffer> StaticOffers => _merged.StaticOffers;
    public IReadOnlyList<GachaOffer> GachaOffers => _merged.GachaOffers;

    public NamedOffer? Get(string offerId) => _merged.Get(offerId);

    public override void Rebuild() => _merged = new OfferModule
    {
        AndroidProductIds = [.. Modules.SelectMany(module => module.AndroidProductIds).Distinct()],
        IOSProductIds = [.. Modules.SelectMany(module => module.IOSProductIds).Distinct()],
        BannerOffers = Merge(module => module.BannerOffers),
        InterstitialOffers = Merge(module => module.InterstitialOffers),
        StoreOffers = Merge(module => module.StoreOffers),
        StaticOffers = Merge(module => module.StaticOffers),
        GachaOffers = Merge(module => module.GachaOffers),
    };

    private List<T> Merge<T>(Func<OfferModule, List<T>> offers) where T : NamedOffer =>
        [.. Modules.SelectMany(offers).DistinctBy(offer => offer.ID)];
}
