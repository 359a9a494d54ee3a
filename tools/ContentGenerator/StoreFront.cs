using System.Globalization;
using static Klavern.ContentGenerator.ShopOffers;

namespace Klavern.ContentGenerator;

/// <summary>What the store's four tabs of rows show: money, action points, bundles, versus prizes, and the banners above them.</summary>
internal static class StoreFront
{
    private const string OwnerBundle = "klavern.turf.bundle.owner";

    /// <summary>The dated offers come anew with every quarter of these years.</summary>
    private const int FirstYear = 2026, Years = 8;

    /// <summary>
    /// Nobody pays real money here, so paying can be tried and never takes the place of playing: what is on the shelf can be bought so often and no more.
    /// Those without a cap have left the shelf; a payment for one from before is still owed.
    /// </summary>
    private static readonly (int Horseshoes, string Name, int? Cap)[] Horseshoes =
    [
        (100, "Farrier's handful", 3), (300, "Farrier's bucket", 1),
        (700, "Farrier's crate", null), (1600, "Farrier's cart", null), (4000, "The whole forge", null),
    ];

    /// <summary>These rates also set what the gold pack costs in horseshoes, since its price is cash.</summary>
    private static readonly (int Cash, int Price, string Name)[] Cash =
        [(1000, 20, "Feed money"), (2500, 45, "Day's takings"), (6000, 100, "Prize purse"), (15000, 230, "Owner's share"), (40000, 560, "Syndicate cheque")];

    private static readonly (int Points, int Price, string Name)[] Actions =
        [(12, 6, "An early start"), (24, 11, "A helping hand"), (100, 38, "A second groom"), (250, 85, "All hands")];

    public static IEnumerable<string> ProductIds => Horseshoes.Select(offer => ProductOf(offer.Horseshoes)).Append(OwnerBundle);

    private static IEnumerable<(string Id, string Start, string End)> Quarters => Enumerable.Range(0, 4 * Years).Select(number =>
    {
        var start = new DateTime(FirstYear, 1, 1).AddMonths(3 * number);
        return ($"{start.Year}_{number % 4 + 1}", Date(start), Date(start.AddMonths(3).AddSeconds(-1)));
    });

    public static IEnumerable<object> Offers(Texts texts) => [.. Money(texts), .. ActionPoints(texts), .. Bundles(texts), .. VersusPrizes(texts)];

    public static IEnumerable<object> Banners(Texts texts)
    {
        yield return Banner(texts, "farrier", "premium", 1, "Most popular", linkedOfferId: "horseshoes_300");
        yield return Banner(texts, "actions", "actions", 1, "No time to wait", linkedOfferId: "action_full_recharge_1");
        yield return Banner(texts, "patience", "actions", 2, "No hurry", headline: "Action points come back for free");
        foreach (var (quarter, _, _) in Quarters)
            yield return Banner(texts, "owner", "featured", 1, "Once a quarter", linkedOfferId: "bundle_owner_" + quarter, idSuffix: "_" + quarter);
        yield return Banner(texts, "trainer", "featured", 2, "For the home straight", headline: "More hands, more gallops", tab: "actions");
        yield return Banner(texts, "breeding", "premium", 2, "Card packs", headline: "Find the sire of your next star",
            tab: "breeding", button: "To the packs");
    }

    private static IEnumerable<object> Money(Texts texts)
    {
        foreach (var (step, (amount, name, cap)) in Horseshoes.Index())
            yield return Offer(texts, $"horseshoes_{amount}", name, null, $"heap_gold_{step + 1}", cap is null ? null : "premium",
                null, [Award.Horseshoes(amount)], ProductOf(amount), cap: cap);
        // What horseshoes are good for: the shelf is never empty.
        yield return Offer(texts, "spa_week", "A week at the spa", 5, "rest_large", "premium", new { horseshoes = 40 }, [Award.Rest(100, 0, count: 5)],
            note: "greatDeal", description: "Five rests, and a horse as good as new the same day");
        yield return Offer(texts, "boost_chest", "The trainer's chest", 6, "bundle_trainer", "premium", new { horseshoes = 60 },
            [.. ((string[])["SPEED", "HEART", "STAMINA", "TEMPER", "BURST", "START"]).Select(attribute => Award.Boost(Economy.BoostId(attribute)))],
            description: "One boost of each kind");
        foreach (var (quarter, start, end) in Quarters)
            yield return new
            {
                offerId = "cash_sale_" + quarter, countDisplay = 0, sprite = "heap_cash_3", tags = (string[])["cash"],
                title = texts.Add("offer_cash_sale", "Sponsor's envelope"),
                awards = (object[])[Award.Cash(8000)], vcPrice = new { horseshoes = 90 }, strikethroughVcPrice = new { horseshoes = 130 },
                purchaseCap = 2, startDate = start, expirationDate = end,
            };
        foreach (var (step, (amount, price, name)) in Cash.Index())
            yield return Offer(texts, $"cash_{amount}", name, null, $"heap_cash_{step + 1}", "cash", new { horseshoes = price }, [Award.Cash(amount)]);
    }

    private static IEnumerable<object> ActionPoints(Texts texts)
    {
        yield return Offer(texts, "action_full_recharge_1", "Full recharge", null, "action_full_recharge",
            "actions", new { horseshoes = 20 }, [Award.ActionPack(48)],
            note: "mostPopular", description: "48 action points, kept until you need them");
        foreach (var (step, (points, price, name)) in Actions.Index())
            yield return Offer(texts, $"action_pack_{points}", name, null, $"heap_actions_{step + 2}",
                "actions", new { horseshoes = price }, [Award.Actions(points)]);
    }

    private static IEnumerable<object> Bundles(Texts texts)
    {
        foreach (var (quarter, start, end) in Quarters)
            yield return new
            {
                offerId = "bundle_owner_" + quarter, countDisplay = 0, sprite = "bundle_owner", tags = (string[])["featured", "bundle"],
                title = texts.Add("offer_bundle_owner", "Owner's bundle"),
                awards = (object[])[Award.Horseshoes(200), Award.Cash(5000), Award.Rest(100, 0, count: 3)],
                iapProductId = OwnerBundle, strikethroughIapProductId = ProductOf(1600), bestValue = true,
                purchaseCap = 1, startDate = start, expirationDate = end,
            };
        yield return Offer(texts, "bundle_starter", "Starter bundle", null, "bundle_starter", "featured", new { horseshoes = 40 },
            [Award.Cash(3000), Award.Food("FOOD_OATS", 5), Award.Rest(100, 0)], note: "greatDeal", cap: 1, extraTag: "bundle");
        yield return Offer(texts, "bundle_trainer", "Trainer's bundle", null, "bundle_trainer", "featured", new { horseshoes = 60 },
            [Award.Boost("boost_speed", 3), Award.Boost("boost_stamina", 3), Award.ActionPack(24)], extraTag: "bundle");
        yield return Offer(texts, "bundle_feed", "Full feed room", null, "bundle_feed", "featured", new { cash = 400 },
            [Award.Food("FOOD_HAY", 8), Award.Food("FOOD_OATS", 8), Award.Food("FOOD_TREATS", 4)], extraTag: "bundle");
        foreach (var (quarter, start, end) in Quarters)
            yield return new
            {
                offerId = "action_shift_" + quarter, countDisplay = 0, sprite = "heap_actions_4", tags = (string[])["actions", "featured"],
                title = texts.Add("offer_action_shift", "Double shift, wages paid"), awards = (object[])[Award.CashAndActions(500, 60)],
                vcPrice = new { horseshoes = 30 }, startDate = start, expirationDate = end,
            };
    }

    private static IEnumerable<object> VersusPrizes(Texts texts)
    {
        yield return Offer(texts, "versus_cash", "Appearance money", null, "heap_cash_2", "versus", new { vp = 500 }, [Award.Cash(1200)]);
        yield return Offer(texts, "versus_spa", "Spa days", 3, "rest_large", "versus", new { vp = 600 }, [Award.Rest(100, 0, count: 3)],
            description: "Each makes a tired horse fresh at once");
        yield return Offer(texts, "versus_draw", "Stud's calling card", 1, "GachaSingle", "versus", new { vp = 1800 }, [Award.Rolls(["roll_bronze"])],
            extraTag: "gacha_pack", description: "One draw from the bronze pack");
        yield return Offer(texts, "versus_horseshoes", "Champion's shoes", null, "heap_gold_3", "versus",
            new { vp = 2000 }, [Award.Horseshoes(100)], note: "bestValue");
    }

    /// <summary>The picture is wordless; the game lays the texts named after it on top. The headline of a linked offer is the offer's own name.</summary>
    private static object Banner(Texts texts, string picture, string tag, int priority, string over, string? headline = null,
        string? linkedOfferId = null, string? tab = null, string? button = null, string idSuffix = "")
    {
        texts.Add($"banner_{picture}_over", over);
        if (headline != null) texts.Add("banner_" + picture, headline);
        return new
        {
            offerId = "banner_" + picture + idSuffix, tags = new[] { tag }, priority, linkedOfferId,
            imageUrlPath = "pictures/banners/" + picture,
            deepLink = tab is null ? null : "vantorel://com.brackwell.klavernturf/goto?screen=PopupInAppPurchases&tab=" + tab,
            deepLinkButtonText = button is null ? null : texts.Add($"banner_{picture}_button", button),
        };
    }

    private static string ProductOf(int horseshoes) => $"klavern.turf.horseshoes.{horseshoes}";
    private static string Date(DateTime time) => time.ToString("s", CultureInfo.InvariantCulture) + "Z";
}
