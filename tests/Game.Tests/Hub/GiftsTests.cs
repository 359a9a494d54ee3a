using Klavern.Engine;

namespace Klavern.Tests;

public class GiftsTests
{
    [Fact]
    public void TheBonusShowsItsPagesFromTheLastAndWhatFollowsWaitsForTheInbox()
    {
        using var run = new GameRun("player=returning");
        run.Play();
        // A second way home opens no second popup, though the first has pages yet to show.
        Assert.Equal((true, false), (DailyBonusHelper.CheckForDailyBonus(null), DailyBonusHelper.CheckForDailyBonus(null)));
        PopupLoader.CloseAllPopups();
        PopupInbox.Open();
        Assert.False(DailyBonusHelper.CheckForDailyBonus(null));
        PopupLoader.CloseAllPopups();
        int followed = 0;
        var week = DailyBonusHelper.GetActiveDailyBonusCollections()[0];
        var festival = DailyBonusHelper.GetActiveDailyBonusCollections()[1];
        User.Inbox.RemoveFromNewGifts($"{festival.ID}:{festival.GiftIDs[0]}");
        PopupLoader.LoadDailyBonus([new() { ID = "short", GiftIDs = ["WEEK_DAY_1", "unknown"] }, week], new BkAction(() => followed++), showInboxOnClose: true);
        run.Pass(0.9);
        var popup = World.FindAll<DailyBonusPopup>().Single();
        Assert.Equal([true, true, false, false, false, false, false], Marks());
        Assert.False(User.Inbox.HasNewGifts);

        // Today's gift of the page that was left must not appear on the next.
        popup.TryLoadNextCollection();
        run.Pass(2);
        Assert.Equal([false], Marks());
        Assert.False(popup.HighlightedItem.Active);

        popup.TryLoadNextCollection();
        run.Pass(0.5);
        Assert.Equal(0, followed);
        World.FindAll<PopupInbox>().Single().OnClaimAllSelected();
        run.Until(() => !World.FindAll<PopupInbox>().Any() && !UIManager.Instance.NetworkFeedback.IsLocked);
        Assert.Equal(1, followed);

        IEnumerable<bool> Marks() => popup.ItemContainer.GetComponentsInChildren<DailyBonusDisplayController>().Select(day => day.ClaimedItemContainer.Active);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(9, 3)]
    public void ACollectionPromisesOnlyTheGiftsThatItsEndLeavesTimeFor(int daysLeft, int gifts)
    {
        using var run = new GameRun("player=returning");
        run.Play();
        var week = DailyBonusHelper.GetActiveDailyBonusCollections()[0];
        User.Inbox.CollectionProgresses!["ending"] = 1;
        var ending = new Configuration.DailyBonusCollection
        {
            ID = "ending", GiftIDs = week.GiftIDs[..3], ExpirationDate = new BkDateTime(BkDateTime.Now.Date).AddDays(daysLeft + 1).ToString(),
        };
        Assert.Equal(gifts, DailyBonusHelper.GetGiftsWithinReach(ending).Count);
    }

    /// <summary>The server calls a gift new in one session only, and the game can end before it was shown.</summary>
    [Fact]
    public void AGiftStaysNewAcrossStartsUntilItWasShown()
    {
        using var run = new GameRun("player=returning");
        run.Play();
        run.Services.Change("player", "null");
        var sources = User.Inbox.GetNewGiftSources();
        Assert.NotEmpty(sources);

        Preferences.Save();
        run.Restart();
        run.Play();
        Assert.Equal(sources, User.Inbox.GetNewGiftSources());
        foreach (var gift in User.Inbox.UnclaimedGifts) User.Inbox.RemoveFromNewGifts(gift.GlobalGiftID);

        Preferences.Save();
        run.Restart();
        run.Play();
        Assert.Equal((true, false), (User.Inbox.UnclaimedGifts.Count > 0, User.Inbox.HasNewGifts));
    }

    /// <summary>No popup reveals the gifts of a collection that has ended, so the inbox does.</summary>
    [Fact]
    public void TheInboxShowsTheGiftsOfAnEndedCollection()
    {
        using var run = new GameRun("player=returning");
        run.Play();
        PopupLoader.CloseAllPopups();
        var running = DailyBonusHelper.GetActiveDailyBonusCollections();
        running[0].ExpirationDate = BkDateTime.Now.SubtractDays(1).ToString();
        PopupInbox.Open();
        run.Pass(0.5);
        Assert.Equal([running[1].ID], User.Inbox.GetNewGiftSources());
    }

    [Theory]
    [InlineData("refuse")]
    [InlineData("loseReply")]
    public void GiftsWhoseClaimFailsAreToldOnceAndPaidOnce(string disturbance)
    {
        using var run = new GameRun("player=returning");
        run.Play();
        PopupLoader.CloseAllPopups();
        PopupInbox.Open();
        run.Pass(0.5);
        var (cash, horseshoes, gifts) = (User.Wallet.Cash, User.Wallet.Horseshoes, User.Inbox.UnclaimedGifts.Count);

        run.Services.Change($"answers.claim-gifts.{disturbance}", "true");
        World.FindAll<PopupInbox>().Single().OnClaimAllSelected();
        Assert.Equal((cash + 300, horseshoes + 5, 0), (User.Wallet.Cash, User.Wallet.Horseshoes, User.Inbox.UnclaimedGifts.Count));
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        run.Pass(1);
        Assert.Equal((cash, horseshoes, gifts), (User.Wallet.Cash, User.Wallet.Horseshoes, User.Inbox.UnclaimedGifts.Count));
        run.Services.Change($"answers.claim-gifts.{disturbance}", "false");
        run.Press("TRYAGAIN");
        run.Until(() => !UIManager.Instance.NetworkFeedback.IsLocked && !PopupLoader.AnyPopupsShown);

        Assert.True(run.Ask(Game.UpdateQuests));
        Assert.Equal((cash + 300, horseshoes + 5, 0), (User.Wallet.Cash, User.Wallet.Horseshoes, User.Inbox.UnclaimedGifts.Count));
    }
}
