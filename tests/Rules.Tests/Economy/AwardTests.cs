/*
 * Checks the conversion between typed awards and the JSON envelopes that carry them, and the
 * search for gifts by the tags of their source. An envelope names a type, holds the award's own
 * fields as data and keeps the count beside them. Reading an envelope and opening its award are
 * separate steps, and the tests show which errors belong to which step.
 */
using System.Text.Json;

namespace Klavern.Tests;

public class AwardTests
{
    /// <summary>
    /// A missing count becomes 1, as the cash row shows, while the food row keeps its 5. The type
    /// "phenotypeKit" opens to a plain Award and "null" to no award. The comparison needs awards
    /// that are equal by value, because the expected ones are separate objects.
    /// </summary>
    public static TheoryData<string, Award?> Envelopes => new()
    {
        { """{"type":"vcBundle","data":{"cash":500}}""", new VirtualCurrencyBundleAward { Cash = 500, Count = 1 } },
        { """{"type":"food","data":{"type":"FOOD_OATS"},"count":5}""", new FoodAward { Type = FoodTypes.Oats, Count = 5 } },
        { """{"type":"rejuvenationItem","data":{"recharge":30}}""", new RejuvenationAward { RechargeAmount = 30, Count = 1 } },
        { """{"type":"lease","data":{"numSlots":1,"duration":12}}""", new LeaseAward { NumberSlotsUnlocked = 1, DurationInMonths = 12, Count = 1 } },
        { """{"type":"phenotypeKit","data":{}}""", new Award { Count = 1 } },
        { """{"type":"null","data":{}}""", null },
    };

    [Theory, MemberData(nameof(Envelopes))]
    public void AnEnvelopeOpensToItsAward(string json, Award? award) =>
        Assert.Equal(award, KlavernJson.Read<AwardEnvelope>(json)!.Award);

    [Fact]
    public void AnAwardFillsItsEnvelope()
    {
        var rolls = new AwardEnvelope(new GachaAward { RollIDs = ["a", "b"], Count = 2 });

        // The count is written on the envelope and must not appear again inside data. The next
        // assertion shows that a false flag is written out rather than omitted.
        Assert.Equal("""{"type":"gachaAward","data":{"rollIDs":["a","b"]},"count":2}""", KlavernJson.Write(rolls));
        Assert.Equal("""{"amountGained":5,"useInstantly":false}""", new AwardEnvelope(new ActionPackAward { AmountGained = 5 }).Data.ToString());
        Assert.Equal(("phenotypeKit", "{}"), (new AwardEnvelope(new Award()).Type, new AwardEnvelope(new Award()).Data.ToString()));
    }

    [Fact]
    public void WhatIsNoAwardIsRefused()
    {
        var unknown = KlavernJson.Read<AwardEnvelope>("""{"type":"skillskit","data":{}}""")!;

        // Reading an unknown type succeeds; the error comes only when Award is asked for. Data
        // that is missing altogether already fails while the envelope is read.
        Assert.Equal("Attempting to cast to unregistered type: skillskit", Assert.ThrowsAny<Exception>(() => unknown.Award).Message);
        Assert.Throws<JsonException>(() => KlavernJson.Read<AwardEnvelope>("""{"type":"food","data":{}}""")!.Award);
        Assert.Throws<JsonException>(() => KlavernJson.Read<AwardEnvelope>("""{"type":"food"}"""));
    }

    [Fact]
    public void GiftsAreFoundByTheTagsOfTheirSource()
    {
        var gift = KlavernJson.Read<Gift>(
            """{"awardId":"rank","src":{"type":2,"tags":{"seasonNumber":"7"}},"awards":[{"type":"vcBundle","data":{"vp":3}}]}""")!;

        Assert.Equal(GiftSourceTypes.RankRewards, gift.Source!.Type);
        Assert.Equal(3u, Assert.IsType<VirtualCurrencyBundleAward>(Assert.Single(gift.Awards)).VersusPoints);
        Assert.True(gift.Source.HasTag("seasonNumber", "7"));
        // A tag the source lacks matches null but not an empty text. A source without tags still
        // satisfies an empty list of wanted tags.
        Assert.False(gift.Source.HasTag("league", ""));
        Assert.True(gift.Source.HasTag("league", null));
        Assert.True(new GiftSource().HasTags([]));
        Assert.False(new GiftSource().HasTags([new("seasonNumber", "7")]));
    }
}
