/*
 * Checks store and gacha offers: when an offer is free, how a numbered modifier is chosen and
 * applied, and how modules merge into a catalogue. GetModifier picks a modifier by number, and
 * ApplyModifier builds a new offer from the pack and the modifier. The pack itself must stay as it
 * was, because it is applied again for later numbers.
 */
using System.Text.Json;
using Klavern.Offers;

namespace Klavern.Tests;

public class OfferTests
{
    [Fact]
    public void FreeMeansNoProductAndNoPriceButVersusPoints()
    {
        // A price in versus points still counts as free, while a price in actions does not. An
        // empty product id is not the same as none: it makes the offer count as a product.
        Assert.True(new Offer { VcPrice = new VersusPoints(10) }.IsFree);
        Assert.False(new Offer { VcPrice = new Actions(1) }.IsFree);
        Assert.False(new Offer { IapProductId = "" }.IsFree);
    }

    [Fact]
    public void ModifiersComeRoundAgain()
    {
        GachaOfferModifier first = new(), third = new();
        // With ResetAfterEvery at 3 the numbers 0 to 3 form one round of four, so 4 leads back to
        // 0 and 6 to 2. Without a reset, 4 is looked up as it is and finds nothing.
        var offer = new GachaOffer { ResetAfterEvery = 3, OfferModifiers = new Dictionary<uint, GachaOfferModifier> { [0] = first, [2] = third } };

        Assert.Equal([first, null, third, null, first, null, third, null, first], Enumerable.Range(0, 9).Select(n => offer.GetModifier((uint)n)));
        Assert.Null((offer with { ResetAfterEvery = null }).GetModifier(4));
    }

    [Fact]
    public void AModifierChangesPriceTextsAndCap()
    {
        var price = new VirtualCurrencyBundle(horseshoes: 100);
        var discount = new VirtualCurrencyBundle(horseshoes: 50);
        var offer = new GachaOffer { ID = "pack", Title = "PACK", Description = "PLAIN", VcPrice = price, PurchaseCap = 3 };

        // The old price moves to the strikethrough price and the discount takes its place. The
        // description, which the modifier leaves unset, is kept from the offer, while the purchase
        // cap is cleared.
        var modified = offer.ApplyModifier(new GachaOfferModifier { DiscountedPrice = discount, SpecialTitle = "SALE" });

        // The exact type matters here: the result is a plain StoreOffer and no longer a
        // GachaOffer.
        Assert.Equal(typeof(StoreOffer), modified.GetType());
        Assert.Equal((discount, price, "SALE", "PLAIN", null),
            (modified.VcPrice, modified.StrikethroughVcPrice, modified.Title, modified.Description, modified.PurchaseCap));
        Assert.Equal((price, 3), (offer.VcPrice, offer.PurchaseCap));
        // The offer has no modifier for 7, so its purchase cap survives.
        Assert.Equal(3, offer.ApplyModifier(7).PurchaseCap);
    }

    [Fact]
    public void AModifierAddsAwardsAndRolls()
    {
        var pack = new GachaOffer();
        pack.SetAwardEnvelopes([new GachaAward { RollIDs = ["a", "b"], Count = 2 }, new FoodAward { Type = "C", Count = 1 }]);
        var more = new GachaOfferModifier { AdditionalRollIDs = ["x"] };
        var awards = new GachaOfferModifier
        {
            SpecialAward = new GachaAward(),
            AdditionalAwards = [new(new FoodAward { Type = "A" }), new(new FoodAward { Type = "B" })],
        };

        // The special award comes first, then the additional ones, then the pack's own awards.
        Assert.Equal("A B C", string.Join(' ', pack.ApplyModifier(awards).FilterAwards<FoodAward>().Select(food => food.Type)));
        // The second pass would show a, b, x, x if the first had added its roll to the pack's own
        // award.
        for (int i = 0; i < 2; i++)
        {
            var modified = pack.ApplyModifier(more);
            Assert.Equal(["a", "b", "x"], modified.FilterAwards<GachaAward>().Single().RollIDs);
            Assert.Equal((2, 2), (modified.Count, modified.Awards.Count()));
        }
        // Extra rolls need a gacha award to join; a pack without awards stays empty.
        Assert.Empty(new GachaOffer().ApplyModifier(more).Awards);
    }

    [Fact]
    public void TheCatalogueKeepsTheFirstOfferOfAnIdWithinEachKind()
    {
        // Both modules use the id x for a store offer and for an interstitial offer. Within each
        // kind the offer of the first module stays, and a lookup by id alone returns the
        // interstitial one. Product ids are merged in order of first appearance, so b is listed
        // once.
        var catalogue = new MasterOfferList([Module("one", ["a", "b"], "first"), Module("two", ["b", "c"], "second")]);

        Assert.Equal("first", Assert.Single(catalogue.StoreOffers).Title);
        Assert.Equal(["a", "b", "c"], catalogue.AndroidProductIds);
        Assert.Same(catalogue.InterstitialOffers[0], catalogue.Get("x"));
        Assert.Equal(["one", "two"], catalogue.ModulesUsed);

        static OfferModule Module(string name, List<string> products, string title)
        {
            var module = new OfferModule(name) { AndroidProductIds = products };
            module.Add(new StoreOffer { ID = "x", Title = title });
            module.Add(new InterstitialOffer { ID = "x" });
            return module;
        }
    }

    [Fact]
    public void AnOfferModuleReadsFromJson()
    {
        // The key countDisplay must be present even though its value may be null. A null title is
        // refused. The last two assertions change this text by Replace, so its spelling must match
        // theirs.
        const string offer = """{"offerId":"p","title":"T","sprite":"S","countDisplay":null,"vcPrice":{"horseshoes":5}"""
            + ""","offerModifiers":{"1":{"specialAward":{"rollIDs":["r"]}}}}""";
        var module = KlavernJson.Read<OfferModule>($$"""{"name":"m","expirationDate":"2030-01-01 00:00:00Z","gachaOffers":[{{offer}}]}""")!;

        Assert.Equal(["r"], ((GachaOffer)module.Get("p")!).GetModifier(1)!.SpecialAward!.RollIDs);
        // The offer has no awards of its own, and the special award states no count, yet it comes
        // out with a count of 1.
        Assert.Equal(1u, Assert.Single(((GachaOffer)module.Get("p")!).ApplyModifier(1).Awards).Count);
        Assert.Equal(2030, module.ExpirationDate!.Year);
        Assert.Throws<JsonException>(() => KlavernJson.Read<OfferModule>("{}"));
        Assert.Throws<JsonException>(() => KlavernJson.Read<GachaOffer>(offer.Replace("\"countDisplay\":null,", "")));
        Assert.Throws<JsonException>(() => KlavernJson.Read<GachaOffer>(offer.Replace("\"T\"", "null")));
    }
}
