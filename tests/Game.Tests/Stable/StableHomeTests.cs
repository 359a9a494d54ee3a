using Klavern.Engine;
using Klavern.Model;

namespace Klavern.Tests;

public class StableHomeTests : InterfaceRun
{
    private const int Months = 17;

    public StableHomeTests()
    {
        BkLoc.Configure(ConfigurationManager.LocalizationExpansions);
        OfferManager.Init();
    }

    public override void Dispose()
    {
        TutorialManager.Reset();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    private static Model.Horse Horse(string id, string status = "racing", int age = 30) =>
        HorseRecord(id, status, age) with { Name = "Horse " + id, LastRacedMonth = -1, LastTrainedMonth = -1, RejuvenationItem = null };

    private static StableSlot Stall(string? horse, uint leaseEnd = 0) =>
        new() { State = horse == null ? LeasableSlotStates.Available : LeasableSlotStates.Filled, OccupyingHorseId = horse, LeaseEndMonth = leaseEnd };

    private void Receive(List<StableSlot> stalls, params List<Model.Horse> horses)
    {
        Receive(DataHunkIDs.GameState, FinishedGame);
        Receive(DataHunkIDs.Stable, Documents.Read<Model.Stable>("Stable") with { StableSlots = stalls, Horses = horses });
    }

    private RaceHorseScreen Open(ScreenParams? parameters = null)
    {
        TutorialManager.Reset();
        TutorialManager.Init();
        var home = StableScreen.Open<RaceHorseScreen>(Screens.Screen_RaceHorses, parameters);
        Pass(1);
        return home;
    }

    private static HorseStableListItemComponent Strip(string horseId) =>
        World.FindAll<HorseStableListItemComponent>().First(strip => strip.MyHorse.ID == horseId);

    [Fact]
    public void PagesFollowTheStableAndTurnInACircle()
    {
        Receive([Stall("2"), Stall("1")], Horse("2"), Horse("1"), Horse("3", "foal", 5));
        var home = Open();
        Assert.Equal(["2", "1", "3"], World.FindAll<RaceHorseLazyLoader>().Select(page => page.MyHorse.ID));
        Assert.Equal((false, true), (home.PreviousButton!.Active, home.NextButton!.Active));

        home.OnToggleButtonPressed(-1);
        Assert.Equal(("3", 2), (User.Game.SelectedHorseID, home.ScrollParent.CurrentPage));
        // While the pages still move, nothing speaks of the horse before.
        Assert.Equal((true, false, true), (home.PreviousButton.Active, home.NextButton.Active, home.AlreadyBred.Active));
        Pass(1);
        home.OnToggleButtonPressed(1);
        Pass(1);
        Assert.Equal("2", User.Game.SelectedHorseID);
    }

    [Fact]
    public void TheBarnFollowsThePage()
    {
        Receive([Stall("1"), Stall("2")], Horse("1"), Horse("2"));
        FrontEndScene.Build();
        var home = Open();
        var second = Barn3DHelper.Instance!.GetLocationForHorse(User.Stable.HorsesByID["2"]);
        Assert.False(second.IsOccupied);
        home.OnToggleButtonPressed(1);
        Pass(1);
        Assert.True(second.IsOccupied);
    }

    [Fact]
    public void TheCameraComesBackFromAPhotoAlsoWhenTheScreenIsLeft()
    {
        Receive([Stall("1")], Horse("1"));
        FrontEndScene.Build();
        var home = Open();
        Pass(2);
        var camera = Barn3DHelper.Instance!.BarnCamera;
        var usual = View();
        home.Node.GetComponent<PhotoMode>()!.OnHorseTapped();
        camera.SetCameraYRotation(camera.ParentContainer.EulerAngles.Y + 30);
        Pass(2);
        Assert.NotEqual(usual, View());
        home.Node.Destroy();
        Pass(3);
        Assert.Equal(usual, View());

        (double Heading, double Zoom) View() => (Math.Round(camera.ParentContainer.EulerAngles.Y, 2), Math.Round(camera.MyCamera.Magnification, 2));
    }

    [Fact]
    public void APhotoShowsNoHintWhichComesBackAfterwardsAndEndsWithThePage()
    {
        Receive([Stall("1"), Stall("2")], Horse("1"), Horse("2"));
        FrontEndScene.Build();
        var home = Open();
        var photo = home.Node.GetComponent<PhotoMode>()!;
        var pointer = UIManager.Instance.TutorialLock;
        var ring = TutorialManager.GetTutorialTarget(TutorialTarget.TargetType.HORSE_CARD_REST, home.ScrollParent.CurrentPageNode);
        pointer.Lock(ring, showBouncyArrows: true);
        PopupLoader.ShowTutorialPopup("tut_under_rest", useScrim: false);
        photo.OnHorseTapped();
        Assert.Equal((false, null), (PopupLoader.AnyPopupsShown, pointer.Target));
        photo.OnCloseCameraViewButtonTapped();
        Assert.Equal((true, ring), (PopupLoader.AnyPopupsShown, pointer.Target));

        home.OnToggleButtonPressed(1);
        Assert.Equal((false, null), (PopupLoader.AnyPopupsShown, pointer.Target));
    }

    [Fact]
    public void TheScreenOpensOnTheHorseThatItIsAskedFor()
    {
        Receive([Stall("1")], Horse("1"), Horse("3", "foal", 5));
        var home = Open(new ScreenParams { ["force_show_horse_id"] = "3" });
        Assert.Equal((1, "3"), (home.ScrollParent.CurrentPage, User.Game.SelectedHorseID));
    }

    /// <summary>Its career would stand across the fitness that it had.</summary>
    [Fact]
    public void TheCardOfARetiredHorseChangesWithItsButtons()
    {
        Receive([Stall("1"), Stall("2")], Horse("1"), Horse("2"));
        Open();
        Receive([Stall(null), Stall("2")], Horse("1", "retired"), Horse("2"));
        Assert.Equal((true, false), (Strip("1").RetiredCareer.IsActiveAndEnabled, World.Find<RaceHorseLazyLoader>()!.MyHorseCard!.FormRestWeight!.Active));
    }

    /// <summary>A grown foal comes before retired horses.</summary>
    [Fact]
    public void TheViewStaysWithAHorseThatGetsAnotherPage()
    {
        Receive([Stall("1")], Horse("1"), Horse("2", "retired"), Horse("3", "foal", 23));
        var home = Open(new ScreenParams { ["force_show_horse_id"] = "3" });
        Receive([Stall("1")], Horse("1"), Horse("2", "retired"), Horse("3", "not_in_stable", 24));
        home.UpdateScreenData();
        Pass(1);

        Assert.Equal((1, "3"), (home.ScrollParent.CurrentPage, User.Game.SelectedHorseID));
        var cards = World.FindAll<RaceHorseLazyLoader>().ToDictionary(page => page.MyHorse.ID, page => page.MyHorseCard);
        Assert.Equal((true, false), (cards["3"]!.FormRestWeight!.Active, cards["3"]!.PotentialAndAge!.Active));
        Assert.Equal((false, false), (cards["2"]!.FormRestWeight!.Active, cards["2"]!.PotentialAndAge!.Active));
    }

    /// <summary>Where a horse lives, and what can be done with it.</summary>
    [Fact]
    public void AStripFitsItsHorse()
    {
        Receive([Stall("1"), Stall(null), Stall(null), Stall("4", Months + 3)],
            Horse("1") with { LastRacedMonth = 30 }, Horse("4"), Horse("5", "not_in_stable"), Horse("6", "retired"), Horse("7", "foal", 5));
        var home = Open();
        for (int i = 0; i < 4; i++)
        {
            home.OnToggleButtonPressed(1);
            Pass(1);
        }

        Assert.Equal($"{Text("stableStallWithNum", "num", "1")} | {Text("stableStallLeasePermanent")}".ToUpper(BkLoc.Culture),
            Strip("1").StableDescription.Value);
        Assert.Equal($"{Text("stableStallWithNum", "num", "4")} | {Text("stableStallLeaseRemaining", "months", "3")}".ToUpper(BkLoc.Culture),
            Strip("4").StableDescription.Value);
        Assert.EndsWith(" | " + Text("retired"), Strip("6").StableDescription.Value);
        Assert.Equal((false, true), (Strip("1").RaceButton.Node.Active, Strip("1").AlreadyRaced!.Active));
        Assert.Equal((true, false), (Strip("5").FoalMoveToStableButton.Node.Active, Strip("5").ReadyToRace.Active));
        Assert.Equal((false, true), (Strip("7").FoalMoveToStableButton.Node.Active, Strip("7").ReadyToRace.Active));
        Assert.Equal((true, false), (CanAskAboutForm("1"), CanAskAboutForm("7")));
        Assert.Equal((true, false), (Strip("6").RetiredHorseButtonsContainer.Active, Strip("6").RaceHorseButtonsContainer.Active));
    }

    /// <summary>Where a foal's card shows its age, nothing must explain form.</summary>
    private static bool CanAskAboutForm(string horseId) =>
        Strip(horseId).HorseCardMount.Subtree().First(node => node.Name == "FormTap").ActiveInHierarchy;

    /// <summary>A live event's race leaves a horse its race of the month; a live race is entered before it is run.</summary>
    [Theory]
    [InlineData("Festival Dash", "entered", false)]
    [InlineData(null, "alreadyraced", true)]
    public void AHorseHasRacedOnceItRanInARaceOfTheMonth(string? eventRace, string label, bool hasPlace)
    {
        Receive([Stall("1")], Horse("1"));
        string race = eventRace ?? ScheduleHelper.GetRaces((Scheduling.Months)User.Game.Month, Scheduling.RaceTiers.ROOKIE)[0].Name;
        Receive([Stall("1")], Horse("1") with { LastRacedMonth = 30, RaceHistory = [new() { RaceName = race, FinishPosition = 2, MonthsOld = 30 }] });
        Open();
        Assert.Equal((Text(label), hasPlace), (Strip("1").RacedLabel!.Value, Strip("1").RacedPlace!.Node.Active));
    }

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void TheArrowPointsOnOnceAllHorsesHaveDoneTheirWork(bool hasTrained, bool isShown)
    {
        Receive([Stall("1")], Horse("1") with { LastRacedMonth = 30, LastTrainedMonth = hasTrained ? 30 : 29 });
        Assert.Equal(isShown, Open().BouncyArrow!.Active);
    }

    [Theory]
    [InlineData(TutorialSteps.V3.RaceHorseScreenIntro, TutorialTarget.TargetType.HORSE_RACE_BUTTON)]
    [InlineData(TutorialSteps.V3.GoToTrainingScreen, TutorialTarget.TargetType.HORSE_TRAIN_BUTTON)]
    [InlineData(TutorialSteps.V3.LearnFirstTraining, TutorialTarget.TargetType.HORSE_TRAIN_BUTTON)]
    public void ANewPlayerIsLedFromStepToStep(string step, TutorialTarget.TargetType target)
    {
        Receive([Stall("1")], Horse("1"));
        Receive(DataHunkIDs.GameState, Documents.Read<GameState>("GameState") with
        {
            CompletedMonths = 0,
            TutorialVersion = "V3",
            TutorialStepsCompleted = [.. TutorialSteps.V3.All.TakeWhile(each => each != step)],
        });
        var home = Open();
        Assert.False(home.PhotoButton.Active);
        Assert.NotNull(World.Find<PopupTutorial>());
        Assert.Equal(target, Lit(home)); // what she speaks of is the one thing that is lit
        Assert.Equal(TutorialManager.GetTutorialTarget(target)!.WorldCenter, World.Find<TutorialLockScreen>()!.Keyhole.WorldCenter);
    }

    /// <summary>A step that is not due yet ends the pass without a hint.</summary>
    [Theory]
    [InlineData(TutorialSteps.V2.IntroHomeScreen, 0, TutorialTarget.TargetType.HORSE_RACE_BUTTON)]
    [InlineData(TutorialSteps.V2.AdvanceTime, 0, null)]
    [InlineData(TutorialSteps.V2.Train, 1, TutorialTarget.TargetType.HORSE_TRAIN_BUTTON)]
    [InlineData(TutorialSteps.V2.Train, 2, null)]
    [InlineData(TutorialSteps.V2.BreedingIsHere, 2, TutorialTarget.TargetType.HORSE_BREEDING_BUTTON)]
    public void TheOlderTutorialGoesByTheMonth(string step, uint months, TutorialTarget.TargetType? target)
    {
        Receive([Stall("1")], Horse("1"));
        Receive(DataHunkIDs.GameState, FinishedGame with
        {
            CompletedMonths = months,
            TutorialVersion = "V2",
            TutorialStepsCompleted = [.. TutorialSteps.V2.All.TakeWhile(each => each != step)],
        });
        Open();
        Assert.Equal(target, UIManager.Instance.TutorialLock.Target?.Node.GetComponent<TutorialTarget>()!.MyType);
        Assert.Equal(step == TutorialSteps.V2.BreedingIsHere, User.Game.IsBreedingButtonExtended);
    }

    /// <summary>She lets no open race pass after the first training. A month that was turned without her needs no more asking.</summary>
    [Theory]
    [InlineData(true, false, TutorialTarget.TargetType.HORSE_RACE_BUTTON, false)]
    [InlineData(true, true, TutorialTarget.TargetType.NEXT_WEEK_BUTTON, true)]
    [InlineData(false, false, TutorialTarget.TargetType.QUEST_BUTTON, true)]
    public void TheFirstTrainingLeadsToTheMonthsRace(bool hasTrained, bool hasRaced, TutorialTarget.TargetType target, bool isStepDone)
    {
        Receive([Stall("1")], FitHorse() with { LastTrainedMonth = hasTrained ? 30 : 29, LastRacedMonth = hasRaced ? 30 : 29 });
        ReceiveGame(Months, openStep: TutorialSteps.V3.SecondAdvanceMonth);
        Open();
        Assert.Same(TutorialManager.GetTutorialTarget(target), UIManager.Instance.TutorialLock.Target);
        Assert.Equal(isStepDone, TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.SecondAdvanceMonth));
    }

    /// <summary>Whoever breeds before the first training returns to the foal.</summary>
    [Fact]
    public void TheTutorialWaitsForNoFoalToTrain()
    {
        Receive([Stall("1")], Horse("1"), Horse("2", "foal", 1));
        ReceiveGame(Months, openStep: TutorialSteps.V3.LearnFirstTraining);
        User.Game.SelectedHorseID = "2";
        Open();
        Pass(1);
        Assert.Same(TutorialManager.GetTutorialTarget(TutorialTarget.TargetType.QUEST_BUTTON), UIManager.Instance.TutorialLock.Target);
    }

    [Theory]
    [InlineData(false, TutorialTarget.TargetType.HORSE_RACE_BUTTON)]
    [InlineData(true, TutorialTarget.TargetType.NEXT_WEEK_BUTTON)]
    public void TheTutorialWaitsForTheFirstRace(bool hasRaced, TutorialTarget.TargetType target)
    {
        Receive([Stall("1")], Horse("1"));
        string next = hasRaced ? TutorialSteps.V3.LearnTrainingIntro : TutorialSteps.V3.EnteredFirstRace;
        ReceiveGame(months: 1, openStep: next);
        Open();
        Assert.Equal(hasRaced, World.Find<RaceHorseScreen>()!.AdvanceTimeButton.Node.Active); // an idle month would cost form
        if (hasRaced) World.Find<PopupTutorial>()!.ClosePopup();
        Pass(1);
        Assert.Same(TutorialManager.GetTutorialTarget(target), UIManager.Instance.TutorialLock.Target);
        Assert.Equal(hasRaced, TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.LearnTrainingIntro));
    }

    [Fact]
    public void TheLockBeforeAHintGoesAlsoWhenTheScreenIsLeft()
    {
        Receive([Stall("1")], Horse("1"));
        ReceiveGame(months: 1, openStep: TutorialSteps.V3.GoToTrainingScreen);
        TutorialManager.Reset();
        TutorialManager.Init();
        var home = StableScreen.Open<RaceHorseScreen>(Screens.Screen_RaceHorses);
        Pass(0.3);
        Assert.True(UIManager.Instance.InputLockScreenAndOverlay.Active);
        home.Node.Destroy();
        Pass(1);
        Assert.Equal((false, false), (UIManager.Instance.InputLockScreenAndOverlay.Active, PopupLoader.AnyPopupsShown));
    }

    /// <summary>A fit horse is sent racing in the first months, but not from the session that the tutorial asks for.</summary>
    [Theory]
    [InlineData(5, null, true)]
    [InlineData(6, null, false)]
    [InlineData(1, TutorialSteps.V3.LearnFirstTraining, false)]
    public void AFitBeginnerRacesBeforeHeTrains(uint months, string? openStep, bool isHeld)
    {
        Receive([Stall("1")], FitHorse());
        ReceiveGame(months, openStep);
        TestInterface.Stub(Screens.Screen_Training);
        Open();
        PopupLoader.CloseAllPopups();
        Strip("1").OnTrainNowPressed();
        Assert.Equal((isHeld, !isHeld), (PopupLoader.AnyPopupsShown, UIManager.Instance.CurrentScreen == Screens.Screen_Training));
    }

    [Theory]
    [InlineData("1", "racing", 0, true)]
    [InlineData("1", "foal", 0, false)]
    [InlineData("1", "foal", 1_000_000, true)]
    [InlineData("2", "foal", 0, true)]
    public void TheLastGrownHorseIsSoldOnlyWhenAFoalCanFollow(string sold, string otherStatus, uint money, bool isAsked)
    {
        Receive([Stall("1")], Horse("1"), Horse("2", otherStatus, otherStatus == "foal" ? 15 : 30));
        Receive(DataHunkIDs.GameState, FinishedGame with { CashBalance = money, HorseshoesBalance = money });
        Open(new ScreenParams { ["force_show_horse_id"] = sold });
        Strip(sold).OnSellPressed();
        Pass(0.5);
        Assert.Equal(isAsked, GameRun.Offers("YES"));
    }

    [Theory]
    [InlineData("racing", "sellHorseBody", null)]
    [InlineData("retired", "lastHorseWarning", null)]
    [InlineData("foal", "sellLastHorseBody", "9")]
    public void TheLastRacerIsSoldOnlyWhenAnotherIsNearlyGrown(string otherStatus, string question, string? months)
    {
        Receive([Stall("1")], Horse("1"), Horse("2", otherStatus, otherStatus == "foal" ? 15 : 40));
        Receive(DataHunkIDs.GameState, FinishedGame with { CashBalance = 10_000 });
        Open();
        Strip("1").OnSellPressed();
        Pass(0.5);
        Assert.Equal(Text(question, "horse", "Horse 1", "value", UIUtils.ToKmbOrNot(User.Stable.HorsesByID["1"].Value, useKmb: false), "months", months ?? ""),
            World.Find<PopupGeneric>()!.Body.Value);
    }

    [Fact]
    public void ASoldHorseIsShownAsItWasUntilItsPageGoes()
    {
        Receive([Stall("1"), Stall("2")], Horse("1"), Horse("2"));
        Open(new ScreenParams { ["force_show_horse_id"] = "2" });
        var sold = Strip("2").MyHorse;
        Receive([Stall("1"), Stall(null)], Horse("1"));
        Receive(DataHunkIDs.Logbook, Documents.Read<Logbook>("Logbook") with
        {
            LoggedHorses = [new HorseLog { Version = 1, ID = "2", Name = sold.Name, LetterGrade = "B", Genome = Horse("2").Genome, Runstyle = "CLOSER" }],
        });
        PopupHorseInformation.Open(sold);
        Pass(1);
        Receive([Stall("1"), Stall(null)], Horse("1"));
        Assert.Same(sold, Strip("2").MyHorse);
    }

    [Theory]
    [InlineData("racing", false), InlineData("retired", true)]
    public void TheSilksCanBeReachedWithoutAHorseInAStall(string status, bool hasOwnButton)
    {
        Receive([Stall(status == "racing" ? "1" : null)], Horse("1", status));
        Assert.Equal(hasOwnButton, Open().SilksButton.Active);
    }

    [Fact]
    public void TheBreedingDrawerOpensWithANewYearAndStaysOpen()
    {
        Receive([Stall("1")], Horse("1"));
        var home = Open();
        home.UpdateScreenData();
        Assert.False(User.Game.IsBreedingButtonExtended);
        ReceiveGame(months: 24);
        home.UpdateScreenData();
        home.Node.Destroy();
        var drawer = Open().BreedingSlide;
        Assert.Equal(drawer.OpenLocalX, drawer.Target!.LocalPosition.X);
    }

    internal static GameState FinishedGame =>
        Documents.Read<GameState>("GameState") with { CompletedMonths = Months, TutorialVersion = "V3", TutorialStepsCompleted = [.. TutorialSteps.V3.All] };

    private void ReceiveGame(uint months, string? openStep = null) => Receive(DataHunkIDs.GameState,
        FinishedGame with { CompletedMonths = months, TutorialStepsCompleted = [.. TutorialSteps.V3.All.TakeWhile(step => step != openStep)] });

    private static Model.Horse FitHorse(int form = 95, int energy = 90)
    {
        var fit = Horse("1");
        foreach (var (attribute, value, most) in new[] { ("FORM", form, 100), ("ENERGY", energy, 100), ("WEIGHT", (int)fit.IdealWeight, 1300) })
            fit.Attributes[attribute] = new() { Value = value, Minimum = 0, Maximum = most };
        return fit;
    }

    /// <summary>
    /// A fresh horse trains before its race, unless it is at its best, another after it. One out of form only trains; one without the energy for both has a
    /// quiet month.
    /// </summary>
    [Theory]
    [InlineData(95, 90, false, false, TutorialTarget.TargetType.HORSE_RACE_BUTTON)]
    [InlineData(95, 61, false, false, TutorialTarget.TargetType.HORSE_RACE_BUTTON)]
    [InlineData(50, 90, false, false, TutorialTarget.TargetType.HORSE_TRAIN_BUTTON)]
    [InlineData(50, 90, true, false, TutorialTarget.TargetType.HORSE_RACE_BUTTON)]
    [InlineData(50, 79, false, false, TutorialTarget.TargetType.HORSE_RACE_BUTTON)]
    [InlineData(49, 79, false, false, TutorialTarget.TargetType.HORSE_TRAIN_BUTTON)]
    [InlineData(49, 79, true, false, TutorialTarget.TargetType.NEXT_WEEK_BUTTON)]
    [InlineData(50, 70, false, false, TutorialTarget.TargetType.HORSE_RACE_BUTTON)]
    [InlineData(50, 69, false, false, TutorialTarget.TargetType.NEXT_WEEK_BUTTON)]
    [InlineData(50, 50, true, false, TutorialTarget.TargetType.HORSE_RACE_BUTTON)]
    [InlineData(50, 49, true, false, TutorialTarget.TargetType.NEXT_WEEK_BUTTON)]
    [InlineData(50, 50, false, true, TutorialTarget.TargetType.HORSE_TRAIN_BUTTON)]
    [InlineData(50, 49, false, true, TutorialTarget.TargetType.NEXT_WEEK_BUTTON)]
    [InlineData(50, 90, true, true, TutorialTarget.TargetType.NEXT_WEEK_BUTTON)]
    public void TheHorsesNextWorkIsLit(int form, int energy, bool hasTrained, bool hasRaced, TutorialTarget.TargetType lit)
    {
        Receive([Stall("1")], FitHorse(form, energy) with { LastTrainedMonth = hasTrained ? 30 : 29, LastRacedMonth = hasRaced ? 30 : 29 });
        Assert.Equal(lit, Lit(Open()));
    }

    [Fact]
    public void WithoutTheMoneyForTrainingAnUnfitHorseRuns()
    {
        Receive([Stall("1")], FitHorse(form: 10, energy: 90));
        Receive(DataHunkIDs.GameState, FinishedGame with { CashBalance = 10 });
        Assert.Equal(TutorialTarget.TargetType.HORSE_RACE_BUTTON, Lit(Open()));
    }

    private static TutorialTarget.TargetType Lit(RaceHorseScreen home)
    {
        var lit = Assert.Single(home.Node.GetComponentsInChildren<Panel>(), panel => panel.Style is "primary" or "primary-month");
        return lit.Node.GetComponent<TutorialTarget>()!.MyType;
    }

    [Fact]
    public void AHorseAtRestSaysForHowLong()
    {
        Receive([Stall("1")], Horse("1") with { RejuvenationItem = new() { RechargeAmount = 40, MonthsTillEffect = 2 } });
        Open();
        Assert.True(Strip("1").ExhaustedContainer.Active);
        Assert.Contains(Text("wait 2 mo."), Strip("1").RejuvenationTitle.Value, StringComparison.OrdinalIgnoreCase);
        Assert.Equal(Text("restBoostWithAmount", "amount", "40"), Strip("1").RejuvenationItemRestAmount.Value);
    }

    /// <summary>The server refuses to train a horse at rest.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void FormOffersTrainingUnlessTheHorseRests(bool isResting)
    {
        Receive([Stall("1")], Horse("1") with { RejuvenationItem = isResting ? new() { RechargeAmount = 40, MonthsTillEffect = 2 } : null });
        TestInterface.Stub(Screens.Screen_RaceHorses);
        UIManager.Instance.LoadScreen(Screens.Screen_RaceHorses);
        Open().Node.GetComponentInChildren<HorseCardInputCatcher>()!.OnFormTapped();
        Pass(0.5);
        Assert.Equal(!isResting, GameRun.Offers("YES"));
    }

    [Theory]
    [InlineData(0u, true), InlineData(10_000u, false)]
    public void TheStoreDrawerOpensWhenNoTrainingCanBePaid(uint cash, bool isOpen)
    {
        Receive([Stall("1")], Horse("1"));
        Receive(DataHunkIDs.GameState, FinishedGame with { CashBalance = cash });
        var drawer = Open().Node.GetComponent<HomeDrawers>()!.StoreSlide;
        Assert.Equal(isOpen ? drawer.OpenLocalX : drawer.ClosedLocalX, drawer.Target!.LocalPosition.X);
        Receive(DataHunkIDs.GameState, FinishedGame with { CashBalance = 10_001 });
        Pass(0.5);
        Assert.Equal(drawer.ClosedLocalX, drawer.Target.LocalPosition.X);
    }

    [Fact]
    public void AHorseWithoutEnergyIsOfferedRest()
    {
        var exhausted = Horse("1");
        exhausted.Attributes["ENERGY"].Value = 0;
        Receive([Stall("1")], exhausted);
        Open();
        Assert.Single(World.FindAll<RejuvenationPurchaseInterventionPopup>());
    }

    [Fact]
    public void AFitHorseRacesBeforeTheTutorialsThirdMonthEnds()
    {
        Receive([Stall("1")], FitHorse());
        ReceiveGame(months: 2);
        var home = Open();
        home.OnAdvanceMonth();
        Pass(0.5);
        Assert.NotNull(World.Find<PopupTutorial>());
        Assert.False(home.TimeAdvanceCover.Active);
    }

    /// <summary>Nothing is asked of the server, and the button stays.</summary>
    [Theory]
    [InlineData(Months + 1, 48, typeof(StableSlotPurchaseInterventionPopup))]
    [InlineData(Months + 9, 0, typeof(ActionPurchaseInterventionPopup))]
    public void AMonthThatCannotPassSaysWhy(uint leaseEnd, uint actions, Type popup)
    {
        Receive([Stall("1", leaseEnd)], Horse("1"));
        var state = Documents.Read<GameState>("GameState");
        Receive(DataHunkIDs.GameState, state with { CompletedMonths = Months, ActionsBalance = actions, LastDripTime = BkDateTime.Now });
        var home = Open();
        home.OnAdvanceMonth();
        Pass(0.5);
        Assert.Contains(World.FindAll<UIPopupBase>(), view => view.GetType() == popup);
        Assert.Equal((true, false), (home.AdvanceTimeButton.Usable, home.TimeAdvanceCover.Active));
    }

    /// <summary>Also where there are none: a retired horse is on its way to nothing.</summary>
    [Fact]
    public void TheNewsAreAboutTheHorseInView()
    {
        Receive([Stall("1")], Horse("1"), Horse("2", "retired"), Horse("3", "foal", 5));
        var home = Open();
        Pass(3);
        var news = new List<string>();
        for (int i = 0; i < 3; i++)
        {
            news.Add(home.BottomTicker.IsActiveAndEnabled ? home.BottomTicker.Message.Value : "");
            home.OnToggleButtonPressed(1);
            Pass(3);
        }
        Assert.Equal([Text("tickerNextTier", "tier", "AMATEUR"), "", Text("readyToRaceInMonths", "months", "19", "horse", "Horse 3")], news);
    }

    private static string Text(string key, params string[] values) => BkLoc.T(key, new BkLocHash(values));
}
