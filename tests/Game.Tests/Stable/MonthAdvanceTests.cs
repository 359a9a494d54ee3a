using Klavern.Engine;

namespace Klavern.Tests;

public class MonthAdvanceTests
{
    /// <summary>The cover stays until the month has really passed; it passes once, and is paid for once.</summary>
    [Theory]
    [InlineData("refuse")]
    [InlineData("loseReply")]
    public void AFailedMonthStaysCoveredUntilTheNextTrySucceeds(string disturbance)
    {
        using var run = new GameRun("player=rich");
        run.Play();
        run.Pass(1);
        Assert.True(run.Ask((done, failed) => Game.DebugTrain(User.CurrentHorse!.ID, "dirt", "solo", "light", done, failed)));
        var home = StableScreen.Open<RaceHorseScreen>(Screens.Screen_RaceHorses);
        run.Pass(1);
        var strip = World.FindAll<HorseStableListItemComponent>().First(each => each.MyHorse == User.CurrentHorse);
        Assert.True(strip.AlreadyTrained!.Active);
        var (month, actions, shown) = (User.Game.MonthsPlayed, User.Wallet.Actions, home.WeekLabel.Value);

        run.Services.Change($"answers.advance-month.{disturbance}", "true");
        home.OnAdvanceMonth();
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        Assert.Equal((true, false, shown), (home.TimeAdvanceCover.Active, home.AdvanceTimeButton.Usable, home.WeekLabel.Value));

        run.Services.Change($"answers.advance-month.{disturbance}", "false");
        run.Press("TRYAGAIN");
        run.Until(() => !home.TimeAdvanceCover.Active);
        run.Pass(1);
        Assert.Equal(month + 1, User.Game.MonthsPlayed);
        Assert.InRange(actions - User.Wallet.Actions, 1u, 4u);
        Assert.Equal((true, UIUtils.ShortMonthFromNumber(month + 1)), (home.AdvanceTimeButton.Usable, home.WeekLabel.Value));
        Assert.Equal((home.WeekLabel.Value, home.WeekLabel.Color), (home.DooberWeekLabel.Value, home.DooberWeekLabel.Color));
        Assert.Equal(home.WeekLabel.Node.Position, home.DooberWeekLabel.Node.Position);
        Assert.False(strip.AlreadyTrained.Active);
    }

    [Theory]
    [InlineData("month 11", "FORCEDRETIREMENT")]
    [InlineData("rich", "READYFORSTABLE")]
    public void TheNewMonthTellsWhoRetiredAndWhoGrewUp(string player, string title)
    {
        using var run = new GameRun("player=" + player);
        run.Play();
        Assert.True(run.Ask(Game.AdvanceMonth));
        run.Pass(0.1);
        Assert.Equal(BkLoc.T(title).Text, Assert.Single(World.FindAll<PopupGeneric>()).Title.Value, ignoreCase: true);
    }

    [Fact]
    public void TheHomeIsBuiltAnewAfterTheLastNoticeOnly()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        PopupLoader.CloseAllPopups();
        int homes = 0;
        UIManager.OnScreenLoad += (screen, _) => homes += screen == Screens.Screen_RaceHorses ? 1 : 0;
        foreach (string id in User.Stable.LivingHorses.Take(3).Select(horse => horse.ID)) User.Stable.HandleHorseRetired(id);
        run.Pass(0.5);
        for (int left = 3; left > 0; left--)
        {
            Assert.Equal(0, homes);
            World.FindAll<PopupButton>()[^1].ButtonComponent.Press();
            run.Pass(0.5);
        }
        Assert.Equal(1, homes);
    }
}
