/*
 * Covers card packs from the odds shown before a purchase to the summary after the last card. The
 * first two tests call the odds, grouping and filter code directly with small made-up packs. The
 * others start a GameRun, bring contracts into CardRevealHandler by a purchase or a gift, or tap
 * the store, and then look at what the screens show.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern.Tests;

public class CardPackTests
{
    [Fact]
    public void OddsAreAveragedOverTheRollsAndTheRarestComesFirst()
    {
        // A bucket missing from a roll counts as zero there: a is (0.9 + 0.5) / 2 = 0.7, b is 0.1
        // / 2 = 0.05 and c is 0.5 / 2 = 0.25.
        var odds = GachaOdds.Of([new() { BucketChances = new() { ["a"] = 0.9, ["b"] = 0.1 } }, new() { BucketChances = new() { ["a"] = 0.5, ["c"] = 0.5 } }]);

        Assert.Equal([("b", 0.05), ("c", 0.25), ("a", 0.7)], odds);
        // 0.00005 is 0.005 %, below the smallest number shown; 0.0001 is exactly 0.01 % and is
        // written as a number again.
        Assert.Equal(("< 0.01%", "100%"), (GachaDetailsPopup.Percent(0.00005), GachaDetailsPopup.Percent(1)));
        Assert.StartsWith("0", GachaDetailsPopup.Percent(0.0001));
    }

    [Fact]
    public void FeaturedGroupsLeadAndFiltersKeepWhatTheyName()
    {
        GachaOffer[] packs =
        [
            new() { ID = "A", GroupID = "g1", Tier = GachaOfferTiers.Gold },
            new() { ID = "B", GroupID = "g2", Tier = GachaOfferTiers.Bronze, Tags = ["featured"] },
            new() { ID = "C", GroupID = "g1", Tier = GachaOfferTiers.Special },
        ];

        // B leads by its tag although A is listed first, and within g1 the Special pack C comes
        // before the Gold pack A.
        Assert.Equal(["B", "CA"], GachaPaneComponent.InGroups(packs).Select(group => string.Concat(group.Select(pack => pack.ID))));
        // One matching name is enough, and names may be tags or tiers: B is featured but not
        // premium, A is Gold but not Silver.
        Assert.Equal("B", Assert.Single(GachaFilterer.Filter(packs, ["premium", "featured"])).ID);
        Assert.Equal("A", Assert.Single(GachaFilterer.Filter(packs, [GachaOfferTiers.Gold, GachaOfferTiers.Silver])).ID);
    }

    [Fact]
    public void ASecondPackJoinsTheQueueAndTheFirstStaysItsSource()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        foreach (string pack in (string[])["food_hay_1", "gacha_gold_five", "gacha_bronze_single"])
            Assert.True(run.Ask((done, failed) => Game.VCPurchase(pack, _ => done(), failed)));

        Assert.Equal(("gacha_gold_five", 6), (CardRevealHandler.CardSource?.ID, CardRevealHandler.Contracts.Count));
    }

    [Fact]
    public void AGiftsRightsAreShownOneAwardACardAndSummedUpWithoutAPack()
    {
        using var run = new GameRun("player=returning");
        run.Play();
        var right = new BreedingContractAward { HorseId = "breeding_040" };
        User.Inbox.Claim(User.Inbox.UnclaimedGifts[0] with { AwardEnvelopes = [new(right with { Count = 3 }), new(right with { Count = 2 })] });
        User.Inbox.CompleteClaiming();
        run.Until(() => World.Find<CardRevealScreen>()?.RemainingRightsLabel.Value == "1 of 2 remaining");
        for (int press = 0; press < 4; press++) World.Find<CardRevealScreen>()!.OnNextButtonPressed();
        run.Pass(1);

        var summary = World.Find<PopupGachaSummary>()!;
        // Both awards are for the same horse, so two cards end as one line of 3 + 2 rights.
        Assert.Equal("x5", Assert.Single(summary.Mount.GetComponentsInChildren<BreedingRightSelector>()).NumBreedingRights.Value);
        Assert.Equal((false, false), (summary.PullAgainButton.Node.Active, CardRevealHandler.HasCards));
    }

    [Fact]
    public void TheStoreAboveASummaryAsksOnceForOneTap()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        PopupGachaSummary.Open(new WayOn(Screens.Screen_RaceHorses, ReopensStore: false));
        PopupLoader.LoadInAppPurchasesPopup(StoreTabs.breeding);
        run.Pass(1);
        World.Find<GachaPaneComponent>()!.Node.GetComponentInChildren<GachaBuyButtonComponent>()!.OnTapped();

        // Had the tap asked twice, closing one popup would leave the other and fail the last
        // check.
        Assert.True(PopupLoader.AnyPopupsShown);
        PopupLoader.CloseCurrentPopup(immediate: false);
        Assert.False(PopupLoader.AnyPopupsShown);
    }
}
