using System.Globalization;
using Klavern.Engine;
using static Klavern.TrainingType;

namespace Klavern.Tests;

public class TrainingScreenTests
{
    /// <summary>Also when the first reply is lost and the request is repeated.</summary>
    [Theory]
    [InlineData(SURFACE_DIRT, COMP_SOLO, EXERTION_NORMAL, "none", false)]
    [InlineData(SURFACE_WATER, COMP_HEAD_2_HEAD, EXERTION_HEAVY, "bought", true)]
    [InlineData(SURFACE_GATE, COMP_SOLO, EXERTION_LIGHT, "owned", false)]
    public void TheServerGivesWhatThePreviewPromised(TrainingType surface, TrainingType competition, TrainingType exertion, string boost, bool losesReply)
    {
        using var run = new GameRun("player=rich");
        run.PlayInYard();
        if (boost == "owned") Assert.True(run.Ask((done, failed) => Game.VCPurchase("training_boost_speed", _ => done(), failed)));
        var screen = Open(run);
        screen.SurfaceToggle.SetSelectedTrainingType(surface);
        screen.CompetitionToggle.SetSelectedTrainingType(competition);
        screen.ExertionToggle.SetSelectedTrainingType(exertion);
        if (boost != "none") screen.BoostToggle.ScrollSnap.Previous();
        run.Pass(1);
        var config = TrainingChoice.Compose(surface, competition, exertion, screen.BoostToggle.GetCurrentOffer());
        Assert.Equal(boost == "none" ? "boost_none" : "boost_speed", config.AppliedTrainingBoost!.ID);
        var promised = TrainingManager.SimulateTrainedAttributes(User.CurrentHorse!, config, config.AppliedTrainingBoost.ID);
        var (price, cash) = (screen.CostLabel.Value, User.Wallet.Balances.Cash.Value);

        run.Services.Change("answers.train-horse.loseReply", losesReply ? "true" : "false");
        screen.OnTrain();
        if (losesReply)
        {
            run.Until(() => GameRun.Offers("TRYAGAIN"));
            Assert.False(screen.TrainButton.Node.Active);
            run.Services.Change("answers.train-horse.loseReply", "false");
            run.Press("TRYAGAIN");
        }
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_TrainingInProgress);

        Assert.Equal(price, (cash - User.Wallet.Balances.Cash.Value).ToDigits());
        Assert.Equal(promised.Select(each => (each.Key, each.Value.Current)),
            User.CurrentHorse!.GetModule<RacingModule>().FullAttributes.Select(each => (each.Key, each.Value.Current)));
        Assert.False(User.Inventory.OwnsItem(config.AppliedTrainingBoost));
    }

    /// <summary>The wheels turn one after the other, and the card counts on from each choice to the next.</summary>
    [Theory]
    [InlineData("rich")]
    [InlineData("apprentice")]
    [InlineData("campaigner")]
    [InlineData("unfit")]
    public void TheCardEndsAtWhatTheAdvisedWorkWillDo(string player)
    {
        using var run = new GameRun("player=" + player);
        run.PlayInYard();
        var screen = Open(run);
        var before = User.CurrentHorse!.GetModule<RacingModule>().FullAttributes;
        screen.FindBestTraining();
        run.Pass(3);
        var card = screen.HorseCard.AttribDisplay;
        string[] shown = [card.EnergyDisplay!.ChangeText.Value, card.FormDisplay!.ChangeText.Value, card.WeightDisplay!.ChangeText.Value];

        screen.OnTrain();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_TrainingInProgress);

        var after = User.CurrentHorse!.GetModule<RacingModule>().FullAttributes;
        Assert.Equal(new[] { HorseAttributes.ENERGY, HorseAttributes.FORM, HorseAttributes.WEIGHT }
            .Select(name => (after[name].Current - before[name].Current).ToString("+0;-0", CultureInfo.InvariantCulture)), shown);
    }

    [Theory]
    [InlineData(Model.GameActions.TrainHorse)]
    [InlineData(Model.GameActions.Purchase)]
    public void ARefusalGivesTheTrainButtonBack(string action)
    {
        using var run = new GameRun("player=rich", $"answers.{action}.errorType={ErrorTypes.InvalidAction}");
        run.PlayInYard();
        var screen = Open(run);
        screen.BoostToggle.ScrollSnap.Previous();
        run.Pass(1);

        screen.OnTrain();
        Assert.False(screen.TrainButton.Node.Active);
        run.Until(() => World.FindAll<PopupGeneric>().Any());

        Assert.Equal((true, true, false), (screen.TrainButton.Node.Active, UIManager.Instance.AllowsAndroidBack, User.CurrentHorse!.TrainedToday));
    }

    [Fact]
    public void TheAdviceIsTheWorkThatGainsMostAndAnEffortThatSuitsTheWeight()
    {
        using var run = new GameRun("player=rich");
        run.PlayInYard();
        var horse = User.CurrentHorse!;
        var shown = TrainingChoice.Compose(SURFACE_WATER, COMP_HEAD_2_HEAD, EXERTION_HEAVY);
        var effects = ConfigurationManager.TrainingConfiguration.TrainingEffects;

        foreach (string id in effects.Keys.ToList()) effects[id] = new Training.TrainingEffect();
        Assert.Equal("dirt_solo_light", TrainingChoice.Recommend(horse, shown).ID);

        effects["grass_solo_light"] = new Training.TrainingEffect { Speed = 1 };
        effects["hill_head_to_head_light"] = effects["gate_solo_light"] = new Training.TrainingEffect { Heart = 2 };
        effects["water_solo_heavy"] = new Training.TrainingEffect { Speed = 9 };
        Assert.Equal("hill_head_to_head_light", TrainingChoice.Recommend(horse, shown).ID);

        Assert.Equal([EXERTION_LIGHT, EXERTION_NORMAL, EXERTION_NORMAL, EXERTION_HEAVY, EXERTION_HEAVY],
            new[] { 15, 14, 5, 4, -20 }.Select(TrainingChoice.ExertionFor));
    }

    [Fact]
    public void TheOlderTutorialCoversTheWheelsOnlyWhileThePresenterSpeaks()
    {
        using var run = new GameRun("player=rich");
        run.PlayInYard();
        ServerCache.OnGameStateUpdate.Raise(Documents.Read<Model.GameState>("GameState") with { TutorialVersion = "V2", TutorialStepsCompleted = [] });
        TutorialManager.Reset();
        TutorialManager.Init();

        var screen = Open(run);
        Assert.Equal((true, true), (screen.TutorialInputBlocker.Active, TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.HowToTrain)));

        Assert.Single(World.FindAll<PopupTutorial>()).ClosePopup();
        Assert.False(screen.TutorialInputBlocker.Active);
    }

    [Fact]
    public void ADeveloperTrainsWithoutTheScreen()
    {
        using var run = new GameRun("player=rich");
        run.PlayInYard();

        DebugHUD.DoDebugTraining("gravel", "head_to_head", "heavy");

        run.Until(() => User.CurrentHorse!.TrainedToday);
        Assert.Equal(Screens.Screen_RaceHorses, UIManager.Instance.CurrentScreen);
    }

    private static TrainingScreen Open(GameRun run)
    {
        TrainingScreen.Open();
        run.Pass(1);
        return World.FindAll<TrainingScreen>().Single();
    }
}
