using Klavern.Career;
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

public class CareerTests
{
    /// <summary>"Career" plays 200 stables for four years and prints the whole table.</summary>
    [Fact]
    public async Task HorsesWinAsOftenAsTheirOddsSay()
    {
        CareerReport report = await Simulation.Run(stables: 24, months: 12, TextWriter.Null);
        Assert.Empty(report.Violations);
        Assert.InRange(report.Races, 100, 24 * 12);
        Assert.InRange(report.FirstWinsBy(start: 4), 18, 24);
        Assert.InRange(report.WinError, -4, 4);
        Assert.InRange(report.RivalWins / report.ExpectedRivalWins, 0.9, 1.1);
    }

    /// <summary>The way on which the tutorial leads a new player, month by month, with what each step needs.</summary>
    [Fact]
    public async Task TheFirstThreeMonthsCarryANewPlayerThroughTheTutorial()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        GameState Game() => client.Read<GameState>(DataHunkIDs.GameState);
        Horse Horse() => client.Read<Stable>(DataHunkIDs.Stable).Horses[0];
        int Under() => (int)Horse().IdealWeight - Horse().Attributes[HorseAttributes.Weight].Value;
        var rules = new RuleBook(new ContentHost(ServerFixture.ContentFolder).Configuration);

        // The recommended race is among the first three cards, costs nothing and brings prize money.
        var race = Advice.RecommendedRace(rules, Horse(), Game())!;
        Assert.Contains(race.ID, rules.Races.Values.OfType<Scheduling.MonthlyRaceEvent>()
            .Where(other => other.Month == 0 && other.Tier == Scheduling.RaceTiers.INTRODUCTORY).Take(3).Select(other => other.ID));
        Assert.Equal(0u, race.EntryFee.Cash.Value);
        RaceResponse result = await client.Do<RaceResponse>(GameActions.Race, new RaceRequest { HorseID = "1", RaceID = race.ID, ExhaustsHorse = true });
        Assert.InRange(result.Results[result.UserSignature].FinishPosition, 1u, 4u);
        Assert.Empty(result.UnlockedTrainingSurfaces);
        await Advance();
        Assert.Equal(46u, Game().ActionsBalance);

        // Training is offered, and the advice leads to the only one the tutorial allows; then to oats, which are there.
        Assert.True(Under() >= 15, $"{Under()} pounds under");
        Assert.True(Horse().Attributes[HorseAttributes.Energy].Value >= rules.Runtime.TiredHorseRest);
        var advice = Advice.RecommendedTraining(rules, Horse(), client.Read<Stable>(DataHunkIDs.Stable).UnlockedTrainingSurfaces);
        Assert.Equal((TrainingSurfaces.Dirt, TrainingCompetitions.Solo, TrainingExertions.Light), advice);
        await client.Do<TrainHorseResponse>(GameActions.TrainHorse,
            new TrainHorseRequest { HorseId = "1", Surface = "dirt", Competition = "solo", Exertion = "light" });
        Assert.Equal(Model.FoodTypes.Oats, Advice.RecommendedFood(Horse()));
        InventoryItem oats = client.Read<Inventory>(DataHunkIDs.Inventory).Items.Find(item => (string?)item.Item["food"] == Model.FoodTypes.Oats)!;
        await client.Do<FeedResponse>(GameActions.FeedHorse, new FeedRequest { HorseId = "1", InventoryId = oats.Id });
        await Advance();

        // The quests open, with something to claim; their step ends the tutorial even if the closing request is lost.
        await client.Do<CompleteTutorialStepsResponse>(GameActions.CompleteTutorialSteps,
            new CompleteTutorialStepsRequest { CompletedSteps = [TutorialSteps.V3.ChecklistIntro, "made up"] });
        Assert.Equal([TutorialSteps.V3.ChecklistIntro, TutorialSteps.V3.CompletedTutorial], Game().TutorialStepsCompleted);
        Assert.Equal(QuestStatus.Complete, Game().ActiveQuests["first_race"].Status);
        uint cash = Game().CashBalance;
        var claim = new ClaimQuestAwardRequest { questIds = ["first_race", "first_race", "wins_50"] };
        await client.Do<ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards, claim);
        await client.Do<ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards, claim);
        Assert.Equal(cash + 200, Game().CashBalance);

        Task Advance() =>
            client.Do<AdvanceMonthResponse>(GameActions.AdvanceMonth, new AdvanceMonthRequest { CompletedTutorialSteps = [], UpdateTimeStamps = [] });
    }
}
