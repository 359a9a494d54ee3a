using Klavern.Offers;

namespace Klavern.Server;

/// <summary>The bargain of the week and that of each day. Each can be bought once, so its id names its season.</summary>
internal static class SeasonOffers
{
    private sealed record Deal(string Title, string Sprite, int Count, VirtualCurrencyBundle Price, params Award[] Awards);

    private static readonly Deal OfTheWeek = new("season_offer_kit", "bundle_trainer", 0, new Horseshoes(65), Money(cash: 3000), ActionPack(48), Rest(2));

    /// <summary>The bargain of each day, from Monday on.</summary>
    private static readonly Deal[] OfTheDays =
    [
        new("season_offer_actions", "action_full_recharge", 24, new Horseshoes(7), ActionPack(24)),
        new("season_offer_oats", "food_oats", 8, new Cash(120), Food("FOOD_OATS", 8)),
        new("season_offer_cash", "heap_cash_2", 0, new Horseshoes(36), Money(cash: 3000)),
        new("season_offer_rest", "rest_large", 3, new Horseshoes(20), Rest(3)),
        new("season_offer_treats", "food_treats", 8, new Cash(200), Food("FOOD_TREATS", 8)),
        new("season_offer_actions", "action_full_recharge", 48, new Horseshoes(13), ActionPack(48)),
        new("season_offer_cash", "heap_cash_3", 0, new Horseshoes(90), Money(cash: 8000)),
    ];

    public static OfferModule OfSeason(uint season) =>
        Module($"season_{season}", OfTheWeek, "season_offer_this_week", Seasons.Calendar.GetPeriodStart(season), days: 7);

    public static OrderedDictionary<DayOfWeek, OfferModule> ByDay(uint season) => new(OfTheDays.Select((deal, day) =>
    {
        BkDateTime start = Seasons.Calendar.GetPeriodStart(season).AddDays(day);
        return KeyValuePair.Create(start.DayOfWeek, Module($"season_{season}_day_{day + 1}", deal, "season_offer_today", start, days: 1));
    }));

    public static NamedOffer? Find(string? id, BkDateTime now)
    {
        uint season = Seasons.Calendar.GetPeriodNumber(now);
        return OfSeason(season).Get(id ?? "") ?? ByDay(season)[now.DayOfWeek].Get(id ?? "");
    }

    public static Award Money(uint cash = 0, uint horseshoes = 0) => new VirtualCurrencyBundleAward { Cash = cash, Horseshoes = horseshoes, Count = 1 };

    private static ActionPackAward ActionPack(int points) => new ActionPackAward { AmountGained = points, Count = 1 };
    private static RejuvenationAward Rest(uint count) => new RejuvenationAward { RechargeAmount = 100, Count = count };
    private static FoodAward Food(string type, uint count) => new FoodAward { Type = type, Count = count };

    private static OfferModule Module(string id, Deal deal, string description, BkDateTime start, int days) => new(id)
    {
        StoreOffers =
        [
            new StoreOffer
            {
                ID = id, Tags = deal.Awards.Length > 1 ? ["featured", "bundle"] : ["featured"],
                Title = deal.Title, Description = description, Sprite = deal.Sprite, Count = deal.Count, GreatDeal = true,
                StartDate = start, ExpirationDate = start.AddDays(days).SubtractSeconds(1), PurchaseCap = 1,
                VcPrice = deal.Price, AwardEnvelopes = [.. deal.Awards.Select(award => new AwardEnvelope(award))],
            },
        ],
    };
}
