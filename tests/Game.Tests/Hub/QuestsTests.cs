using Klavern.Engine;
using Klavern.Model;

namespace Klavern.Tests;

public class QuestsTests
{
    /// <summary>Of the returning player's quests, three pay cash: 200, 200 and 150.</summary>
    [Theory]
    [InlineData("refuse")]
    [InlineData("loseReply")]
    public void AClaimThatFailsAndIsMadeAgainPaysOnce(string disturbance)
    {
        using var run = new GameRun("player=returning");
        var screen = OpenQuests(run);
        uint cash = User.Wallet.Cash;
        Row("first_race").OnClaimButtonTapped();
        Assert.Equal(cash + 200, User.Wallet.Cash);

        run.Services.Change($"answers.claim-quest-awards.{disturbance}", "true");
        screen.OnClaimAllClicked();
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        Assert.Equal((cash, true), (User.Wallet.Cash, screen.ClaimAllButton.Usable));

        run.Services.Change($"answers.claim-quest-awards.{disturbance}", "false");
        screen.OnClaimAllClicked();
        Assert.Equal(cash + 550, User.Wallet.Cash);
        run.Until(() => User.Game.ActiveQuests["first_race"].Status == QuestStatus.Claimed);
        Assert.Equal((cash + 550, false), (User.Wallet.Cash, screen.ClaimAllButton.Usable));
        var rows = screen.QuestRowContainer.GetComponentsInChildren<QuestRow>(includeInactive: true);
        Assert.True(rows.Single(row => row.Node.Name == "first_win").AlreadyClaimedButton.Active);
    }

    [Fact]
    public void ClosingSendsWhatWasClaimedAndNothingElse()
    {
        using var run = new GameRun("player=returning");
        var screen = OpenQuests(run);
        Row("first_win").OnClaimButtonTapped();
        screen.ClosePopup();
        run.Until(() => User.Game.ActiveQuests["first_win"].Status == QuestStatus.Claimed);
        Assert.Equal(QuestStatus.Complete, User.Game.ActiveQuests["first_race"].Status);
    }

    [Fact]
    public void NoListIsNewOnceAnEventsCardHasOpenedTheQuests()
    {
        using var run = new GameRun("player=returning");
        run.Play();
        PopupLoader.CloseAllPopups();
        var tag = Layouts.Instantiate<QuestButton>("Prefabs/Components/Quests/QuestButton", UIManager.Instance.LayerScreen).NewQuestsTag!;
        run.Until(() => tag.Node.Active);
        QuestsManager.LoadQuestScreen();
        run.Until(() => !tag.Node.Active);
    }

    [Fact]
    public void TheProfileBelowClaimsNoQuestOfThePopupAbove()
    {
        using var run = new GameRun("player=returning");
        run.Play();
        PopupLoader.CloseAllPopups();
        PopupOnlineProfile.Open();
        QuestsScreen.Open();
        run.Pass(0.5);
        Row("first_win").OnClaimButtonTapped();
        run.Pass(0.5);
        Assert.Equal(QuestStatus.Complete, User.Game.ActiveQuests["first_win"].Status);
    }

    [Fact]
    public void AGroupShowsItsNearestGoalAndNoneWhileOneWaits()
    {
        using var run = new GameRun("player=returning");
        var screen = OpenQuests(run);
        Assert.Equal(["races_10"], Shown());
        User.Game.ActiveQuests["races_50"].MarkComplete();
        Assert.Equal(["races_50"], Shown());
        User.Game.ActiveQuests["races_50"].MarkClaimed();
        Assert.Equal(["races_10", "races_50"], Shown());

        IEnumerable<string> Shown()
        {
            screen.OnAchievementsButtonSelected();
            return screen.QuestRowContainer.Children.Where(row => row.IsAlive && row.Name.StartsWith("races_", StringComparison.Ordinal))
                .Select(row => row.Name);
        }
    }

    [Theory]
    [InlineData("daily", "2030-02-13T12:00:00Z", "2030-02-13T00:00:00Z", "2030-02-14T00:00:00Z")]
    [InlineData("daily", "2030-02-14T00:00:01Z", "2030-02-14T00:00:00Z", "2030-02-15T00:00:00Z")]
    [InlineData("weekly", "2030-02-18T00:00:00Z", "2030-02-17T00:00:00Z", "2030-02-24T00:00:00Z")]
    [InlineData("monthly", "2030-02-13T12:00:00Z", "2030-02-01T00:00:00Z", "2030-02-28T23:59:59Z")]
    [InlineData("monthly", "2030-03-02T00:00:00Z", "2030-03-01T00:00:00Z", "2030-04-01T00:00:00Z")]
    [InlineData("daily", "2030-02-12T12:00:00Z", "2030-02-12T00:00:00Z", "2030-02-13T00:00:00Z")]
    [InlineData("weekly", "2030-01-31T12:00:00Z", "2030-01-27T00:00:00Z", "2030-02-03T00:00:00Z")]
    [InlineData("monthly", "2030-01-31T12:00:00Z", "2030-01-01T00:00:00Z", "2030-01-31T23:59:59Z")]
    public void APeriodGivesWayToAnotherWithTheClock(string type, string now, string start, string end)
    {
        using var run = new GameRun();
        var clock = BkDateTime.DeviceClock;
        try
        {
            BkDateTime.DeviceClock = () => BkDateTime.Parse("2030-02-13T12:00:00Z");
            QuestUpdateListener.OnGameStateUpdate(new GameState
            {
                TimeTilEndOfDay = TimeSpan.FromDays(0.5), TimeTilEndOfWeek = TimeSpan.FromDays(3.5), TimeTilEndOfMonth = TimeSpan.FromDays(15.5),
            });
            BkDateTime.DeviceClock = () => BkDateTime.Parse(now);
            var list = new QuestList { Type = type, QuestIds = ["any"] };
            Assert.True(QuestsManager.CheckIfQuestListIsActive(list));
            Assert.Equal((BkDateTime.Parse(start), BkDateTime.Parse(end)), (list.StartDate, list.ExpirationDate));
            Assert.Empty(run.TakeProblems());
        }
        finally { BkDateTime.DeviceClock = clock; }
    }

    [Theory]
    [InlineData("refuse")]
    [InlineData("loseReply")]
    public void OpeningTheQuestsEndsTheTutorialAlsoWhileTheServerFails(string disturbance)
    {
        using var run = new GameRun();
        run.Play();
        run.Services.Change($"answers.complete-tutorial-steps.{disturbance}", "true");
        Assert.False(TutorialManager.IsMyTutorialDone());
        QuestsScreen.Open();
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        Assert.True(TutorialManager.IsMyTutorialDone());

        Assert.True(run.Ask(Game.AdvanceMonth));
        run.Restart();
        run.Play();
        Assert.True(TutorialManager.IsMyTutorialDone());
    }

    private static QuestsScreen OpenQuests(GameRun run)
    {
        run.Play();
        PopupLoader.CloseAllPopups();
        QuestsScreen.Open();
        run.Pass(0.5);
        return World.FindAll<QuestsScreen>().Single();
    }

    private static QuestRow Row(string questId) => World.FindAll<QuestRow>().Single(row => row.Node.Name == questId);
}
