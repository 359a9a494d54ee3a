/*
 * Collects the awards that quests, gifts, offers and gacha buckets hold in the loaded
 * configuration and checks that they have a picture and a count. It then fills the inventory with
 * the items they stand for and compares that stock with what the popups, screens and contract list
 * present as owned. Awards gathers, ItemOf turns an award into an inventory record, and OwnedRows
 * counts the rows of an open popup. A storable award that ItemOf does not handle becomes null and
 * drops out of the second half unnoticed.
 */
using System.Text.Json.Nodes;
using Klavern.Engine;
using Klavern.Model;

namespace Klavern.Tests;

/// <summary>A reward that no screen can show, or that nothing can be done with, is a broken promise to the player.</summary>
public class ItemUseTests
{
    [Fact]
    public void EverythingThatCanBeGivenWonOrBoughtHasAPictureAndAUse()
    {
        using var run = new GameRun("player=rich");
        run.PlayInYard();
        AwardEnvelope[] awards = [.. Awards()];
        // The pattern with "var item" only names the wrapper for the tests after it. "is not > 0"
        // also holds for null, so an award without a count is reported too.
        var unseen = awards.Where(award => award.Award is not LeaseAward)
            .Where(award => ItemDisplayWrapper.Of(award) is var item && (item.ItemCount is not > 0 || item.ImagePath is null or "DefaultLogo"));
        Assert.Empty(unseen.Select(award => $"{award.Type}: {award.Data}"));

        // Duplicates are removed by type and JSON text before the items are numbered, so the same
        // award from several sources becomes one item with one id. The counts below depend on
        // this, as they expect one entry on screen for each distinct item.
        InventoryItem[] items = [.. awards.Select(award => ItemOf(award.Award!)).OfType<(string Type, string Item)>().Distinct().Select((item, number) =>
            new InventoryItem { Id = $"item{number}", MyType = item.Type, Item = JsonNode.Parse(item.Item)!.AsObject(), Number = 1 })];
        // The expected numbers come from the items themselves, so they follow the configuration
        // when awards are added or removed.
        int Owned(string type) => items.Count(item => item.MyType == type);
        ServerCache.OnInventoryUpdate.Raise(new Model.Inventory { Items = [.. items] });

        ActionPurchaseInterventionPopup.Open();
        Assert.Equal(Owned(InventoryTypes.ActionPack), OwnedRows(run));
        RejuvenationPurchaseInterventionPopup.Open(User.CurrentHorse!);
        Assert.Equal(Owned(InventoryTypes.Rejuvenation), OwnedRows(run));
        FeedingScreen.Open();
        run.Pass(1);
        // The label reads "x1" because every item above was given the number 1.
        Assert.Equal(Owned(InventoryTypes.Food), World.FindAll<FeedingInfoComponent>().Count(food => food.OwnedCountLabel.Value == "x1"));
        TrainingScreen.Open();
        run.Pass(1);
        Assert.Equal(Owned(InventoryTypes.TrainingBoost), World.FindAll<TrainingBoostScroller>().Count(boost => boost.OwnedMarker.Active));
        Assert.Equal(Owned(InventoryTypes.BreedingContract), User.Inventory.GetBreedingContracts(includeToBeRenewed: false).Count);
    }

    private static IEnumerable<AwardEnvelope> Awards()
    {
        Configuration.QuestsConfiguration[] quests =
        [
            ConfigurationManager.DailyQuestsConfiguration, ConfigurationManager.WeeklyQuestsConfiguration, ConfigurationManager.MonthlyQuestsConfiguration,
            ConfigurationManager.DynamicQuestsConfiguration, ConfigurationManager.AchievementsConfiguration,
            ConfigurationManager.SeasonQuestsConfiguration, ConfigurationManager.SeriesQuestsConfiguration,
        ];
        var season = OnlineState.CurrentSeason!;
        Gift[] gifts =
        [
            .. ConfigurationManager.DailyBonusConfiguration.DailyBonusAwards, .. season.RankRewards.Values,
            .. season.ThresholdAwards.Where(award => !award.IsTicket).Select(award => award.Reward),
        ];
        IEnumerable<Offers.NamedOffer> offers =
        [
            .. OfferManager.OfferList.StoreOffers, .. OfferManager.OfferList.GachaOffers, .. season.DailyOfferList.Values.SelectMany(day => day.StoreOffers),
        ];
        // Gifts and offers may have no envelopes, hence the empty fallbacks. Repeated awards stay
        // in, since the caller removes duplicates only after turning them into items.
        return
        [
            .. quests.SelectMany(list => list.Quests).SelectMany(quest => quest.Awards), .. gifts.SelectMany(gift => gift.AwardEnvelopes ?? []),
            .. offers.SelectMany(offer => offer.AwardEnvelopes ?? []),
            .. ConfigurationManager.GachaConfiguration.GachaBuckets.SelectMany(bucket => bucket.Contents),
        ];
    }

    /// <summary>What the server puts into the inventory; null for what is paid or counts at once.</summary>
    private static (string Type, string Item)? ItemOf(Award award) => award switch
    {
        ActionPackAward { UseInstantly: false } pack => (InventoryTypes.ActionPack, KlavernJson.Write(new ActionPack { AmountGained = pack.AmountGained })),
        RejuvenationAward rest => (InventoryTypes.Rejuvenation,
            KlavernJson.Write(new RejuvenationItem { RechargeAmount = rest.RechargeAmount, MonthsTillEffect = rest.MonthsUntilEffect })),
        FoodAward food => (InventoryTypes.Food, $$"""{"food":"{{food.Type[5]}}{{food.Type[6..].ToLowerInvariant()}}"}"""),
        TrainingBoostAward boost => (InventoryTypes.TrainingBoost,
            KlavernJson.Write(ConfigurationManager.TrainingBoostConfiguration.GetTrainingBoost(boost.BoostId)!)),
        BreedingContractAward right => (InventoryTypes.BreedingContract, $$"""{"horseId":"{{right.HorseId}}"}"""),
        _ => null,
    };

    /// <summary>Also the free rest, of which everybody has any number.</summary>
    private static int OwnedRows(GameRun run)
    {
        // Time must pass before the count, so that the popup has its rows, and again after
        // closing, so that they are not found when the next popup is counted.
        run.Pass(1);
        int rows = World.FindAll<StoreItem>().Count(row => row.MyOffer.IsFree || row.ItemCost.Value == BkLoc.T("USE1LABEL").Text);
        PopupLoader.CloseAllPopups();
        run.Pass(1);
        return rows;
    }
}
