using System.Text.Json.Nodes;
using Klavern.Model;

namespace Klavern.Tests;

public class PossessionTests : PlayerTest
{
    private static InventoryItem Item(string id, string type, string item, uint count = 1) =>
        new() { Id = id, MyType = type, Item = JsonNode.Parse(item)!.AsObject(), Number = count };

    private void ReceiveMoney(uint actions) => Receive(DataHunkIDs.GameState, Documents.Read<GameState>("GameState") with
    {
        ActionsBalance = actions,
        CashBalance = 0,
        LastDripTime = BkDateTime.Now,
    });

    [Fact]
    public void ItemsAreFoundByWhatTheyAre()
    {
        string stud = ConfigurationManager.BreedingConfiguration.BreedersByID.Keys.First();
        Receive(DataHunkIDs.Inventory, new Model.Inventory
        {
            Items =
            [
                Item("a", "food", """{"food":"Oats"}""", 0), Item("b", "food", """{"food":"Oats"}""", 3), Item("c", "food", """{"food":"Cake"}""", 2),
                Item("d", "gachaPack", "{}"), Item("e", "unicorn", "{}"), Item("j", "breedingContract", "{}"),
                Item("f", "actionPack", """{"amountGained":5,"useInstantly":true}"""),
                Item("g", "rejuvenation", """{"recharge":40,"wait":2}"""), Item("h", "breedingContract", $$"""{"horseId":"{{stud}}"}""", 2),
                Item("i", "trainingBoost", """{"id":"carrot","boostCostIncreases":[1,2,3],"additiveEffects":{"SPEED":[4,5,6]}}"""),
            ],
            AcquiredBreedingRights = [stud, "breeding-old"],
        });
        Assert.Equal(3, TakeLog().Count);

        var inventory = User.Inventory;
        Assert.Equal(0u, inventory.AmountOwned(CommonItemTypes.FoodOats));
        Assert.Equal("c", inventory.FindBin(CommonItemTypes.FoodWater)!.Id);
        Assert.Equal("f", inventory.FindBin(ItemTypeFactory.BuildFromAward(new ActionPackAward { AmountGained = 5 }))!.Id);
        Assert.Equal("g", inventory.FindBin(new Inventory.RejuvenationItem(40, 2))!.Id);
        Assert.False(inventory.OwnsItem(new Inventory.RejuvenationItem(40, 3)));
        Assert.Equal(5, ((TrainingBoost)inventory.FindBin("i")!.Type).AllEffects(1)["SPEED"]);
        Assert.Equal([(stud, 2u), ("breeding-old", 0u)], inventory.GetBreedingContracts(true).Select(entry => (entry.Key.HorseID, entry.Value)));
        Assert.Single(inventory.GetBreedingContracts(false));
    }

    [Fact]
    public void ActionPointsAreCreditedUpToTheCap()
    {
        uint cap = ConfigurationManager.RuntimeConfiguration.ActionsCap;
        int capped = 0, announced = 0;
        User.Wallet.OnActionsCapped += () => capped++;
        User.Wallet.OnVirtualCurrencyBalanceUpdate += _ => announced++;

        ReceiveMoney(cap - 1);
        Assert.Equal((2, 0), (announced, capped));
        User.Wallet.AddCurrency(new Actions(5));
        Assert.Equal((cap, 3, 1), (User.Wallet.Actions, announced, capped));

        ReceiveMoney(cap + 2);
        Assert.Equal((cap + 2, 3), (User.Wallet.Actions, capped));
        User.Wallet.AddCurrency(new Cash(100));
        User.Wallet.AddCurrency(new Actions(1));
        Assert.Equal((cap + 2, 100u), (User.Wallet.Actions, User.Wallet.Cash));
    }

    [Fact]
    public void WhatCannotBePaidIsNotTaken()
    {
        ReceiveMoney(3);
        VirtualCurrencyBundle? missing = null;
        User.Wallet.OnPurchaseAttemptFailed += price => missing = price;
        var price = new VirtualCurrencyBundle(new Horseshoes(User.Wallet.Horseshoes + 1));
        User.Wallet.TryDeductCurrency(price, () => Assert.Fail("It was paid."));
        Assert.Same(price, missing);
        Assert.Equal(20u, User.Wallet.Horseshoes);
    }

    [Fact]
    public void ActionPointsComeBackOnTheServersGrid()
    {
        double interval = ActionHelper.SecondsBetweenDrips;
        var stamp = BkDateTime.Parse("2020-01-31 10:00:00Z");
        SetNow(stamp.AddSeconds(interval * 2.5).ToString());
        Receive(DataHunkIDs.GameState, Documents.Read<GameState>("GameState") with { ActionsBalance = 3, LastDripTime = stamp });
        Assert.Equal(5u, User.Wallet.Actions);
        Assert.Equal(interval / 2, ActionHelper.SecondsUntilDrip, 0.01);

        bool canPay = false;
        ActionHelper.ConsumeActions("sing-a-song", () => canPay = true);
        Assert.True(canPay);
        Assert.Contains(TakeLog(), line => line.Contains("No cost found for action of type sing-a-song", StringComparison.Ordinal));
        Assert.True(NotificationManager.HasNotifsPending(NotificationTypes.ENERGY_RECHARGE));
    }

    /// <summary>Until the server has heard of the claim, its updates still list the gift.</summary>
    [Fact]
    public void AClaimedGiftNeverComesBack()
    {
        var inbox = Documents.Read<Inbox>("Inbox");
        var other = inbox.UnclaimedGifts[0] with { PlayerGiftID = "g-2", GlobalGiftID = "plain", Source = null };
        inbox.UnclaimedGifts.Add(other);
        inbox.NewGifts.Add(other);
        Receive(DataHunkIDs.Inbox, inbox);
        Assert.Equal(["spring", "plain"], User.Inbox.GetNewGiftSources());
        var ofSeason = new Dictionary<string, string?> { ["seasonNumber"] = "88" };
        Assert.Equal("g-1", Assert.Single(User.Inbox.GetGiftsBySource(GiftSourceTypes.RankRewards, ofSeason)).PlayerGiftID);

        var gift = User.Inbox.UnclaimedGifts[0];
        User.Inbox.Claim(KlavernJson.Read<Gift>(KlavernJson.Write(gift))!); // as after an update of the inbox
        Assert.Throws<KeyNotFoundException>(() => User.Inbox.Claim(gift));
        Receive(DataHunkIDs.Inbox, inbox);
        Assert.Equal("g-2", Assert.Single(User.Inbox.UnclaimedGifts).PlayerGiftID);
        Assert.True(User.Inbox.HasNewGifts);
        User.Inbox.RemoveFromNewGifts("plain");
        Receive(DataHunkIDs.Inbox, inbox);
        Assert.False(User.Inbox.HasNewGifts);
        Assert.All(TakeLog(), line => Assert.Contains("GetGiftProgression(), ID=spring:1", line)); // reported, though no rule file knows it
    }

    [Fact]
    public void ANewTicketIsAnnouncedOnce()
    {
        Assert.False(AfterActivity(isQualified: true));
        Assert.False(AfterActivity(isQualified: false));
        Assert.True(AfterActivity(isQualified: true));
        Assert.True(AfterActivity(isQualified: true));
        User.Profile.HasNewG1Ticket = false; // a screen has told it
        Assert.False(AfterActivity(isQualified: true));
        Assert.True(User.Profile.IsEnteringNewSeason);
        User.Profile.ClearNewSeasonFlag();
        Assert.False(User.Profile.IsEnteringNewSeason);

        bool AfterActivity(bool isQualified)
        {
            Receive(DataHunkIDs.OnlineActivity, Documents.Read<OnlineActivity>("OnlineActivity") with { IsGIQualified = isQualified });
            return User.Profile.HasNewG1Ticket;
        }
    }

    [Fact]
    public void SilksKeepTheirForm()
    {
        var silks = TeamColorDefines.GetDefaultUserColor();
        Assert.True(silks.EditablePattern);
        Assert.Equal([new Color32(206, 0, 0), new(250, 250, 250), new(140, 140, 140)], silks.GetColorArray().Select(color => (Color32)color));
        Assert.Equal(TeamColorRules.Default, silks.ToTeamColorsData());
        Assert.False(new TeamColors(TeamColorRules.Default with { EditablePattern = false }).EditablePattern);
        silks.SetPattern("Shirt_b_07");
        Assert.False(silks.EditablePattern);
    }
}
