using Klavern.Offers;
using Klavern.Server;

namespace Klavern.ContentGenerator;

/// <summary>Everything the player can buy, and what the card packs hold.</summary>
internal static class ShopOffers
{
    /// <summary>Always a stud somewhat better than the stable's best horse.</summary>
    public const string GuestStallion = "roll_guest";

    private const string PackWithFirstPrice = "gacha_silver_single";

    private sealed record Pack(string Id, string Name, int Tier, int Price, Dictionary<string, double> Chances, bool IsForCash = false)
    {
        /// <summary>The grades on the pack's shields, of which three have room: the worst, the best, and what comes most often between them.</summary>
        public int[] Shields
        {
            get
            {
                var grades = Chances.OrderBy(chance => GradeOf(chance.Key)).ToList();
                var between = grades[1..^1].OrderByDescending(chance => chance.Value).Take(1);
                return [GradeOf(grades[0].Key), .. between.Select(chance => GradeOf(chance.Key)), GradeOf(grades[^1].Key)];
            }
        }

        private static int GradeOf(string bucket) => Stats.Grade.FromLetter(bucket[^1..].ToUpperInvariant()).Value;
    }

    private static readonly Pack[] Packs =
    [
        new("bronze", "Bronze pack", 5, 100, new() { ["stud_d"] = 0.7, ["stud_c"] = 0.3 }),
        new("silver", "Silver pack", 4, 250, new() { ["stud_d"] = 0.3, ["stud_c"] = 0.55, ["stud_b"] = 0.15 }),
        // The two that purses pay for: without them a grown stable has no use for its cash.
        new("gold", "Gold pack", 3, 27_000, new() { ["stud_c"] = 0.2, ["stud_b"] = 0.45, ["stud_a"] = 0.28, ["stud_s"] = 0.07 },
            IsForCash: true),
        new("diamond", "Diamond pack", 2, 90_000, new() { ["stud_a"] = 0.6, ["stud_s"] = 0.4 }, IsForCash: true),
    ];

    private static readonly (string Name, int Count, int Cash)[] Foods =
        [("water", 1, 0), ("hay", 1, 10), ("oats", 1, 25), ("treats", 1, 40), ("hay", 5, 45), ("oats", 5, 110), ("treats", 5, 175)];

    /// <summary>The worst and the best card of the bronze pack, whose studs the festival gives, too.</summary>
    public static int[] BronzeShields => Packs[0].Shields;

    public static void Write(Output output, Texts texts, IReadOnlyList<Stud> studs)
    {
        output.Json("gacha", Gacha(texts, studs));
        output.Json("offermodule", new
        {
            name = "shop",
            androidProductIds = StoreFront.ProductIds,
            iosProductIds = Array.Empty<string>(),
            bannerOffers = StoreFront.Banners(texts),
            interstitialOffers = Array.Empty<object>(),
            storeOffers = StoreFront.Offers(texts).Concat(StableSupplies(texts)),
            staticOffers = StaticOffers(),
            gachaOffers = PackOffers(texts),
        });
    }

    private static object Gacha(Texts texts, IReadOnlyList<Stud> studs) => new
    {
        gachaRolls = Packs.Select(pack => new { rollID = "roll_" + pack.Id, name = pack.Name, bucketChances = pack.Chances })
            .Append(new { rollID = "roll_tutorial", name = "First pack", bucketChances = new Dictionary<string, double> { ["stud_c"] = 1 } })
            .Append<object>(new
            {
                rollID = GuestStallion, name = "Guest stallion", suitsStable = true,
                bucketChances = "dcbas".ToDictionary(letter => "stud_" + letter, _ => 0.2),
            }),
        gachaBuckets = studs.GroupBy(stud => Stats.Grade.ToLetter(stud.Rating)).Select(band => new
        {
            bucketID = texts.Add("stud_" + band.Key.ToLowerInvariant(), $"Grade {FineLetters(band.Key)} breeding right"),
            bucketName = $"Grade {band.Key}",
            contents = band.Select(stud => Award.BreedingRight(stud.Id)),
        }),
    };

    /// <summary>A coarse letter as the fine ones that it stands for, since a card shows those: "C to C+".</summary>
    private static string FineLetters(string letter)
    {
        var range = Stats.Grade.ToRangeForLetter(letter);
        string first = Stats.Grade.ToCompoundLetter(range.MinValue), last = Stats.Grade.ToCompoundLetter(range.MaxValue);
        return first == last ? letter : $"{first} to {last}";
    }

    private static IEnumerable<object> PackOffers(Texts texts)
    {
        yield return PackOffer(texts, FirstPack.Id, "first", "First breeding right", 150, 1, 3, [2332, 2832], ["roll_tutorial"]);
        foreach (Pack pack in Packs)
        {
            yield return PackOffer(texts, $"gacha_{pack.Id}_single", pack.Id, pack.Name, pack.Price, 1,
                pack.Tier, pack.Shields, ["roll_" + pack.Id], pack.IsForCash);
            yield return PackOffer(texts, $"gacha_{pack.Id}_five", pack.Id, pack.Name, pack.Price * 9 / 2, 5, pack.Tier, pack.Shields,
                [.. Enumerable.Repeat("roll_" + pack.Id, 5)], pack.IsForCash);
        }
    }

    private static object PackOffer(Texts texts, string offerId, string groupId, string name, int price, int countDisplay, int tier, int[] dgr, string[] rolls,
        bool isForCash = false) => new
        {
            offerId, groupId, tier, dgr, countDisplay,
            tags = (string[])["gacha_pack"],
            title = texts.Add("offer_pack_" + groupId, name),
            description = texts.Add(countDisplay == 1 ? "offer_pack_one" : "offer_pack_five", countDisplay == 1 ? "Draw one" : "Draw five"),
            sprite = countDisplay == 1 ? "GachaSingle" : "GachaMulti",
            vcPrice = isForCash ? new { cash = price } : (object)new { horseshoes = price },
            imageUrlPath = "pictures/packs/" + groupId,
            awards = (object[])[Award.Rolls(rolls)],
            offerModifiers = offerId != PackWithFirstPrice ? null : new Dictionary<uint, object>
            {
                [0] = new
                {
                    discountedPrice = new { horseshoes = price * 3 / 5 }, specialDescription = texts.Add("offer_pack_first_price", "Your first one for less"),
                },
            },
        };

    /// <summary>What feeding, resting and training sell on their own screens.</summary>
    private static IEnumerable<object> StableSupplies(Texts texts)
    {
        foreach (var (name, count, price) in Foods)
            yield return Offer(texts, $"food_{name}_{count}", $"{char.ToUpperInvariant(name[0])}{name[1..]}" + (count > 1 ? " x{countDisplay}" : ""),
                count, "food_" + name, "food",
                new { cash = price }, [Award.Food("FOOD_" + name.ToUpperInvariant(), count)]);

        // An idle month gives 57 energy anyway. The paddock adds to that for nothing; the other two save the month.
        yield return Offer(texts, "rest_paddock", "A month in the paddock", null, "rest_small", "rejuvenation", new { }, [Award.Rest(25, 1)],
            description: "On top of the month's own rest");
        yield return Offer(texts, "rest_massage", "An hour with the masseur", null, "rest_med", "rejuvenation", new { cash = 300 }, [Award.Rest(40, 0)],
            description: "Back at work today");
        yield return Offer(texts, "rest_spa", "Spa day: fresh at once", null, "rest_large", "rejuvenation", new { horseshoes = 10 }, [Award.Rest(100, 0)],
            description: "As good as new today");

        foreach (string attribute in (string[])["START", "BURST", "TEMPER", "HEART", "STAMINA", "SPEED"])
        {
            string boost = Economy.BoostId(attribute);
            yield return Offer(texts, "training_" + boost, Economy.BoostName(attribute), 1, boost, "training", new { cash = 150 }, [Award.Boost(boost)]);
        }
        // The carousel opens on the last offer of its tag, which must be the free one.
        yield return Offer(texts, "training_boost_noboost", "No boost", 1, "boost_none", "training", new { }, [Award.Boost("boost_none")]);
    }

    public static object Offer(Texts texts, string offerId, string title, int? countDisplay, string sprite, string? tag, object? vcPrice, object[] awards,
        string? iapProductId = null, string note = "", int? cap = null, string? extraTag = null, string? description = null) => new
        {
            offerId, countDisplay, sprite, awards, iapProductId,
            vcPrice = vcPrice ?? new { },
            purchaseCap = cap,
            tags = ((string?[])[tag, extraTag]).OfType<string>(),
            title = texts.Add("offer_" + offerId, title),
            description = description is null ? null : texts.Add($"offer_{offerId}_text", description),
            mostPopular = note == "mostPopular", greatDeal = note == "greatDeal", bestValue = note == "bestValue",
        };

    private static IEnumerable<object> StaticOffers()
    {
        yield return new { offerId = "move_horse_to_stable", tags = Array.Empty<string>(), vcPrice = new { cash = 300 }, awards = Array.Empty<object>() };
        // One for every number of stalls that can be missing, so that a lease's end takes one payment.
        for (int stalls = 1; stalls <= NewPlayer.LeasableStalls; stalls++)
            yield return new
            {
                offerId = stalls == 1 ? "lease_stall_12" : $"lease_{stalls}_stalls_12", tags = (string[])["lease"],
                vcPrice = new { horseshoes = 40 * stalls }, awards = (object[])[Award.Lease(stalls, 12)],
            };
        for (int hidden = 1; hidden <= 5; hidden++)
            yield return new
            {
                offerId = $"genetic_test_kit_{hidden}", tags = (string[])["kits"],
                vcPrice = new { cash = 200 + 100 * (5 - hidden) }, awards = Array.Empty<object>(),
            };
    }
}
