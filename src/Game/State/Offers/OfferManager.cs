using Klavern.Model;
using Klavern.Offers;

namespace Klavern;

/// <summary>
/// The catalogue: the configuration's offers, then the season's, then today's; of two with one id the earlier counts.
/// Dates and purchase caps are looked at with every question.
/// </summary>
public static class OfferManager
{
    private static MasterOfferList _standard = new();
    private static OfferModule? _seasonal, _daily;
    private static IReadOnlyDictionary<string, uint> _purchaseCounts = new Dictionary<string, uint>();

    public static MasterOfferList OfferList { get; private set; } = new();

    /// <summary>Starts to follow the player's state. Call it before the first publication, which brings the purchase counts.</summary>
    public static void Init()
    {
        ServerCache.OnLedgerUpdate += OnLedgerUpdate;
        OnlineState.OnGlobalSeasonStateUpdate += SeasonalOfferListUpdate;
        OnlineState.OnSeasonRollover += SeasonalOfferListUpdate;
        OnlineState.OnDailyRollover += DailyOfferListUpdate;
        ReadConfiguration();
    }

    public static void ReadConfiguration()
    {
        _standard = ConfigurationManager.OfferList;
        SeasonalOfferListUpdate();
    }

    /// <summary>Forgets all offers, as a new start does. For tests.</summary>
    internal static void Reset() => (_standard, OfferList) = (new(), new());

    public static DisplayOffer? GetStoreOffer(string id) => PrepForDisplay(FindAvailable(OfferList.StoreOffers, id));
    public static List<DisplayOffer> GetStoreOffers(OfferTag tag) => PrepForDisplay(Available(OfferList.StoreOffers, tag));
    public static NamedOffer? GetStaticOffer(string id) => FindAvailable(OfferList.StaticOffers, id);
    public static List<NamedOffer> GetStaticOffers(OfferTag tag) => Available(OfferList.StaticOffers, tag);
    public static InterstitialOffer? GetInterstitialOffer(string id) => FindAvailable(OfferList.InterstitialOffers, id);
    public static List<InterstitialOffer> GetInterstitialOffers() => Available(OfferList.InterstitialOffers);
    public static List<GachaOffer> GetGachaOffers() => Available(OfferList.GachaOffers);

    /// <summary>Finds a card pack, also one that can't be bought any more: what was won must still be shown.</summary>
    public static GachaOffer? GetGachaOffer(string id) => OfferList.GachaOffers.FirstOrDefault(offer => offer.ID == id);

    /// <summary>The banners with a tag, the most important first.</summary>
    public static List<BannerOffer> GetBannerOffers(OfferTag tag) => [.. Available(OfferList.BannerOffers, tag).OrderBy(offer => offer.Priority)];

    /// <summary>The present offers that can be bought only so often, with those that are sold out.</summary>
    public static List<StoreOffer> GetCappedOffers(params OfferTag[] tags) =>
        [.. OfferList.StoreOffers.Where(offer => offer.PurchaseCap != null && IsWithinDates(offer) && tags.Any(tag => HasTag(offer, tag)))];

    public static bool ConfirmOfferAvailability(NamedOffer? offer) =>
        offer != null && IsWithinDates(offer) && (offer.PurchaseCap is not { } cap || GetPurchaseCount(offer.ID) < cap);

    public static uint GetPurchaseCount(string offerId) => _purchaseCounts.GetValueOrDefault(offerId);

    /// <summary>How often an offer can still be bought; -1 when it has no cap.</summary>
    public static int GetOffersLeft(NamedOffer offer) => offer.PurchaseCap is { } cap ? cap - (int)GetPurchaseCount(offer.ID) : -1;

    /// <summary>Prepares an offer for a screen. A card pack shows price and content of the player's next purchase.</summary>
    public static DisplayOffer? PrepForDisplay(StoreOffer? offer) => offer switch
    {
        null => null,
        DisplayOffer display => display,
        GachaOffer pack => new DisplayOffer(pack.ApplyModifier(GetPurchaseCount(pack.ID))),
        _ => new DisplayOffer(offer),
    };

    public static List<DisplayOffer> PrepForDisplay(IEnumerable<StoreOffer> offers) => [.. offers.Select(offer => PrepForDisplay(offer)!)];

    private static void OnLedgerUpdate(Ledger? ledger) => _purchaseCounts = ledger?.PurchaseCounts ?? _purchaseCounts;

    private static void SeasonalOfferListUpdate()
    {
        if (OnlineState.CurrentSeason is { } season) _seasonal = season.SeasonalOfferList;
        DailyOfferListUpdate();
    }

    /// <summary>Takes over today's offers. A day without any keeps those of the day before.</summary>
    private static void DailyOfferListUpdate()
    {
        if (OnlineState.CurrentSeason?.DailyOfferList.GetValueOrDefault(BkDateTime.Today.DayOfWeek) is { } today) _daily = today;
        var list = new MasterOfferList(_standard);
        list.AddModule(_seasonal);
        list.AddModule(_daily);
        list.Rebuild();
        OfferList = list;
    }

    private static bool IsWithinDates(NamedOffer offer)
    {
        var now = BkDateTime.Now;
        return !(offer.StartDate is { } start && now < start) && !(offer.ExpirationDate is { } end && now > end);
    }

    private static bool HasTag(NamedOffer offer, OfferTag tag) => offer.Tags.Contains(tag.ToString());

    private static T? FindAvailable<T>(IEnumerable<T> offers, string id) where T : NamedOffer =>
        offers.FirstOrDefault(offer => offer.ID == id && ConfirmOfferAvailability(offer));
    private static List<T> Available<T>(IEnumerable<T> offers) where T : NamedOffer => [.. offers.Where(ConfirmOfferAvailability)];
    private static List<T> Available<T>(IEnumerable<T> offers, OfferTag tag) where T : NamedOffer =>
        Available(offers.Where(offer => HasTag(offer, tag)));
}
