using Klavern.Engine;

namespace Klavern.Tests;

public class UncollectedTests
{
    /// <summary>The returning player's finished quests and gifts hold 850 cash and 28 horseshoes.</summary>
    [Theory]
    [InlineData(850, 0, true), InlineData(851, 0, false), InlineData(0, 28, true), InlineData(0, 29, false)]
    public void WhoLacksMoneyThatHeHasEarnedIsNotSentToTheStore(uint cash, uint horseshoes, bool isEarned)
    {
        using var run = Start();
        var price = new VirtualCurrencyBundle(cash > 0 ? 0 : User.Wallet.Horseshoes + horseshoes, cash > 0 ? User.Wallet.Cash + cash : 0, 0, 0);
        PopupLoader.LoadInsufficientFundsPopup(price);
        run.Pass(0.5);
        Assert.Equal((isEarned, !isEarned), (GameRun.Offers("CLAIM"), GameRun.Offers("VisitStore")));
    }

    [Theory]
    [InlineData("first_win"), InlineData("day_win"), InlineData("foals_3"), InlineData("races_10")]
    public void TheQuestsOpenWhereTheAwardWaits(string questId)
    {
        using var run = Start();
        var quest = QuestsManager.GetQuest(questId)!;
        new Uncollected(quest.Awards[0], quest).Open();
        run.Pass(0.5);
        Assert.Contains(World.FindAll<QuestRow>(), row => row.Node.Name == questId);
    }

    [Fact]
    public void AnEarnedPackStandsAboveTheOneForSaleAndAFetchedOneIsReadyForUse()
    {
        using var run = Start();
        ActionPurchaseInterventionPopup.Open();
        Assert.Null(World.Find<UncollectedRow>());
        PopupLoader.CloseAllPopups();
        User.Game.ActiveQuests["week_train"].MarkComplete();
        ActionPurchaseInterventionPopup.Open();
        run.Pass(0.5);
        Assert.Equal("12 action points", World.Find<UncollectedRow>()!.AwardName.Value);

        World.Find<UncollectedRow>()!.OnTapped();
        run.Pass(0.5);
        Assert.True(run.Ask((done, failed) => Game.VCPurchase("action_full_recharge_1", _ => done(), failed)));
        PopupLoader.CloseCurrentPopup(immediate: false);
        run.Pass(0.5);
        Assert.Equal(BkLoc.T("USE1LABEL").Text, World.Find<StoreItem>()!.ItemCost.Value);
    }

    private static GameRun Start()
    {
        var run = new GameRun("player=returning");
        run.Play();
        PopupLoader.CloseAllPopups();
        return run;
    }
}
