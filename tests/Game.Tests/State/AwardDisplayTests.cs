/*
 * Checks what an ItemDisplayWrapper shows for an award. Known awards are compared by whole value:
 * name, picture and count. Awards without a picture of their own come out with DefaultLogo or with
 * none at all, and leave messages in the log. A separate test reads a store offer whose tags are
 * null.
 */
namespace Klavern.Tests;

public class AwardDisplayTests : PlayerTest
{
    public static TheoryData<Award, string?, string?, int?> Awards => new()
    {
        { new VirtualCurrencyBundleAward { Horseshoes = 50, Cash = 50, Count = 1 }, "horseshoes", "gold01", 50 },
        { new FoodAward { Type = FoodTypes.Oats, Count = 3 }, "food_oats", "food_oats", 3 },
        { new FoodAward { Type = "CAKE", Count = 1 }, null, null, 1 },
        { new RejuvenationAward { Count = 2 }, "spa visit", "rest_large", 2 },
    };

    [Theory]
    [MemberData(nameof(Awards))]
    public void AnAwardHasAPictureAndACount(Award award, string? name, string? path, int? count) =>
        Assert.Equal(new ItemDisplayWrapper(name, path, count), ItemDisplayWrapper.Of(new AwardEnvelope(award)));

    /// <summary>
    /// Renaming the key keeps the JSON valid: "tags":[...] becomes "tags":null,"former":[...], so
    /// the old list lands under a name of its own.
    /// </summary>
    [Fact]
    public void AnOfferWithoutTagsHasNone() => Assert.Empty(KlavernJson.Read<Offers.StoreOffer>(
        KlavernJson.Write(ConfigurationManager.OfferList.StoreOffers[0]).Replace("\"tags\":", "\"tags\":null,\"former\":"))!.Tags);

    [Fact]
    public void AnAwardThatTheGameDoesNotKnowIsAReward()
    {
        Assert.Equal("DefaultLogo", ItemDisplayWrapper.Of(new AwardEnvelope(new TrainingBoostAward { BoostId = "magic", Count = 1 })).ImagePath);
        Assert.Equal("DefaultLogo", ItemDisplayWrapper.Of(new AwardEnvelope(new LeaseAward { Count = 1 })).ImagePath);
        Assert.Null(ItemDisplayWrapper.Of(new AwardEnvelope(new BreedingContractAward { HorseId = "breeding-none", Count = 1 })).ImagePath);
        Assert.Equal("DefaultLogo", ItemDisplayWrapper.Of(new AwardEnvelope { Type = "unicorn" }).ImagePath);
        // Four lookups are checked but five messages are expected, so this is not one message per
        // award.
        Assert.Equal(5, TakeLog().Count);
    }
}
