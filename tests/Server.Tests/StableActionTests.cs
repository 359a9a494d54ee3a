/*
 * Plays the stable's actions against a running server and compares the player's state before and
 * after. A test reads game, horse or stable from the client's hunks, sends an action with a helper
 * such as Buy, Race or Rest, and reads again. Expected amounts come mostly from the same rule
 * files that the server uses. The tests on the jockey's words are different: they change a horse
 * that was read and pass it straight to StrongestEffect. A test that uses up a month's race or
 * lets time pass has to call AdvanceMonth itself.
 */
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

/// <summary>What a player gets for what he does and pays, as the next state shows it. The prepared players stand in Players/Prepared.</summary>
public sealed class StableActionTests : IAsyncLifetime
{
    /// <summary>
    /// Loaded from the folder that the fixture gives the server, so a changed price or effect in
    /// the rule files reaches both sides of a comparison.
    /// </summary>
    private static readonly RuleBook Rules = new(new ContentHost(ServerFixture.ContentFolder).Configuration);

    /// <summary>
    /// Each test gets a server, a data folder and the prepared player "rich" of its own, because
    /// xUnit creates the class anew for each one.
    /// </summary>
    private readonly ServerFixture _fixture = new(new DevelopmentSettings { Player = "rich", Seed = 7 });
    /// <summary>
    /// Null until InitializeAsync has joined, which xUnit awaits before the test runs.
    /// </summary>
    private SignedClient _client = null!;

    public async Task InitializeAsync() => _client = await _fixture.Join();
    public async Task DisposeAsync() => await _fixture.DisposeAsync();

    /// <summary>
    /// Each use reads the client's current hunk, so a value from before an action has to be kept in
    /// a local first.
    /// </summary>
    private GameState Game => _client.Read<GameState>(DataHunkIDs.GameState);
    private Stable Stable => _client.Read<Stable>(DataHunkIDs.Stable);
    private Inventory Inventory => _client.Read<Inventory>(DataHunkIDs.Inventory);

    [Fact]
    public async Task TrainingTakesMoneyPointsEnergyAndABoostAndMakesTheHorseFaster()
    {
        string item = await Buy("training_boost_speed");
        // Taken after the purchase, so the price of the boost does not count as a cost of the
        // training.
        var (game, horse) = (Game, Horse("2"));
        await _client.Do<TrainHorseResponse>(GameActions.TrainHorse,
            new TrainHorseRequest { HorseId = "2", Surface = "dirt", Competition = "solo", Exertion = "heavy", ItemUsedID = item });

        var (training, boost) = (Rules.FindTraining("dirt", "solo", "heavy")!, Rules.Boosts.GetTrainingBoost("boost_speed"));
        Assert.Equal(training.PriceFor(horse, boost).Cash.Value, game.CashBalance - Game.CashBalance);
        Assert.Equal(1u, game.ActionsBalance - Game.ActionsBalance);
        // The result is worked out from the horse as it was before the training, and the boost is
        // part of it.
        Assert.Equal(training.ResultFor(horse, boost)["SPEED"].Value, Horse("2").Attributes["SPEED"].Value);
        // The checks above use the game's own formulas and would agree with a wrong one. This one
        // demands the direction: speed up, energy down.
        Assert.True(Value("2", "SPEED") > horse.Attributes["SPEED"].Value && Value("2", "ENERGY") < horse.Attributes["ENERGY"].Value);
        Assert.DoesNotContain(Inventory.Items, entry => entry.Id == item);
    }

    [Fact]
    public async Task FoodAddsWeightAndRestBringsEnergyAtOnceOrWithTheMonth()
    {
        int weight = Value("2", "WEIGHT");
        await _client.Do<FeedResponse>(GameActions.FeedHorse, new FeedRequest { HorseId = "2", InventoryId = await Buy("food_oats_1") });
        Assert.Equal(weight + Rules.Food.FoodEffects["Oats"].WeightGain, Value("2", "WEIGHT"));

        await Race("2", "expert_05_1");
        await Rest("2", "rest_spa");
        // The spa acts at once, with no month in between.
        Assert.Equal(100, Value("2", "ENERGY"));

        // A race and a hard training take more than a month and the paddock give back.
        await Race("3", "amateur_05_1");
        await _client.Do<TrainHorseResponse>(GameActions.TrainHorse,
            new TrainHorseRequest { HorseId = "3", Surface = "dirt", Competition = "head_to_head", Exertion = "heavy" });
        await Rest("3", "rest_paddock");
        // Read after the paddock was booked but before the month ends, so energy that arrived too
        // early would break the sum below.
        int spent = Value("3", "ENERGY");
        await AdvanceMonth();
        // The month brings the usual change and 25 more for the paddock, and clears the booking,
        // so the horse is free again.
        Assert.Equal((spent + Rules.Runtime.EnergyChangePerMonth + 25, null), (Value("3", "ENERGY"), Horse("3").RejuvenationItem));
    }

    /// <summary>A foal cannot train, so it loses no form before it is grown.</summary>
    [Fact]
    public async Task IdlenessCostsFormAndARaceTiresAnUnfitHorseMore()
    {
        // Both values are read before time passes, and the race makes horse 2 spend energy while
        // it is still fit.
        int foalsForm = Value("8", "FORM"), fit = await EnergyOfARace("expert_05_1");
        // Twelve months lead back to the same calendar month, so expert_05_1 can be run again.
        for (int month = 0; month < 12; month++) await AdvanceMonth();
        // Horse 8 grows up with the first of the twelve months, which costs it no form, so eleven
        // remain.
        Assert.Equal(foalsForm + 11 * Rules.Runtime.FormChangePerMonth, Value("8", "FORM"));
        Assert.True(await EnergyOfARace("expert_05_1") > 1.5 * fit);

        async Task<int> EnergyOfARace(string race)
        {
            // Energy is read right before the race, so what the months gave back does not distort
            // the difference.
            int before = Value("2", "ENERGY");
            await Race("2", race);
            return before - Value("2", "ENERGY");
        }
    }

    [Theory]
    [InlineData("2", "expert_05_1", "rests")]
    [InlineData("4", "rookie_05_1", "has no stall")]
    public async Task AHorseNeitherTrainsNorRacesWhenIt(string horse, string race, string reason)
    {
        // Horse 2 has to be sent to rest first, while horse 4 has no stall from the start.
        if (reason == "rests") await Rest(horse, "rest_paddock");
        Answer racing = await _client.Call(GameActions.Race, new RaceRequest { HorseID = horse, RaceID = race, ExhaustsHorse = true });
        Answer training = await _client.Call(GameActions.TrainHorse,
            new TrainHorseRequest { HorseId = horse, Surface = "dirt", Competition = "solo", Exertion = "light" });
        Assert.Equal(("INVALID_REQUEST", "INVALID_REQUEST"), (racing.ErrorType, training.ErrorType));
    }

    [Fact]
    public async Task HorsesMoveInRetireAndAreSold()
    {
        uint cash = Game.CashBalance;
        await Manage("4", ManageHorseActions.MoveToStable);
        Assert.Equal(Rules.StaticOffer("move_horse_to_stable").VcPrice.Cash.Value, cash - Game.CashBalance);
        // Housed goes by stall and skips the empty ones, so the order of the IDs is checked along
        // with who is there.
        Assert.Equal(["1", "2", "3", "4"], Housed());

        await Manage("2", ManageHorseActions.Retire);
        Assert.Equal(RacingStatus.Retired, Horse("2").RacingStatus);
        // The retired horse gives up its stall, and the others keep theirs.
        Assert.Equal(["1", "3", "4"], Housed());

        (cash, uint value) = (Game.CashBalance, Horse("3").Value);
        await Manage("3", ManageHorseActions.Sell);
        // The value was read before the sale, because afterwards the horse is gone from the
        // stable.
        Assert.Equal(value, Game.CashBalance - cash);
        Assert.DoesNotContain(Stable.Horses, horse => horse.ID == "3");
        // The sold horse lives on as the only entry of the logbook.
        Assert.Equal("3", Assert.Single(_client.Read<Logbook>(DataHunkIDs.Logbook).LoggedHorses!).ID);
        Assert.Equal(["1", "4"], Housed());
    }

    [Fact]
    public async Task WhatIsBoughtIsThere()
    {
        uint points = Game.ActionsBalance;
        await _client.Do<UseActionPackResponse>(GameActions.UseActionPack, new UseActionPackRequest { ItemID = await Buy("action_full_recharge_1") });
        // The points were read before the pack was bought, so 48 is the net gain of buying and
        // using it.
        Assert.Equal(points + 48, Game.ActionsBalance);

        await _client.Do<PurchaseResponse>(GameActions.Purchase, new PurchaseRequest { OfferId = "lease_stall_12" });
        // Index 5 is the sixth stall. The lease counts from the completed months: with 10
        // completed it would end at month 22.
        Assert.Equal((LeasableSlotStates.Available, Game.CompletedMonths + 12), (Stable.StableSlots[5].State, Stable.StableSlots[5].LeaseEndMonth));

        var pack = await _client.Do<PurchaseResponse>(GameActions.Purchase, new PurchaseRequest { OfferId = "gacha_gold_five" });
        Assert.Equal(5, pack.GachaResults.Count);
        // The cast makes the test fail if a card holds something other than a breeding contract.
        Assert.All(pack.GachaResults, card => Assert.Contains(((BreedingContractAward)card.GachaEnvelope!.Award!).HorseId, Inventory.AcquiredBreedingRights));
    }

    /// <summary>Foals grow up, old horses retire, and of the horses whose lease ends the first takes the stall that became free.</summary>
    [Fact]
    public async Task AYearChangesWhoLivesWhere()
    {
        // Horse 4 moves in so that there are more horses than stalls when the leases run out.
        await Manage("4", ManageHorseActions.MoveToStable);
        uint worth = Horse("1").Value;
        AdvanceMonthResponse month = await AdvanceMonth();
        Assert.Equal("8", Assert.Single(month.MaturedHorseIds));
        Assert.Equal(RacingStatus.NotInStable, Horse("8").RacingStatus);

        // Counting starts at 1 because one month has passed already. The variable keeps the last
        // reply, so the retirement must fall in the twelfth month.
        for (int i = 1; i < 12; i++) month = await AdvanceMonth();
        Assert.Equal("1", Assert.Single(month.RetiredHorseIds));
        Assert.Equal(RacingStatus.Retired, Horse("1").RacingStatus);
        Assert.True(Horse("1").Value < worth);
        // Horse 3 comes before horse 2 because it took over the stall that the retired horse 1
        // left. Horse 4 finds none, as only two stalls are still unlocked.
        Assert.Equal(["3", "2"], Housed());
        Assert.Equal((2, RacingStatus.NotInStable), (Stable.StableSlots.Count(stall => stall.State != LeasableSlotStates.Locked), Horse("4").RacingStatus));
    }

    [Fact]
    public async Task AWinPaysPromotesAndOpensATrainingGround()
    {
        // The prepared player is replaced while the server runs, so a new session starts before
        // the state is read. NextPlace decides the result of the race, which would otherwise be
        // open.
        await _fixture.Change(new DevelopmentSettings { Player = "month 11", NextPlace = 1 });
        await _client.StartSession();
        var race = Rules.Races["professional_12_4"];
        uint cash = Game.CashBalance;
        RaceResponse reply = await Race("2", race.ID);

        // The winner gets six tenths of the purse. Multiplying first keeps the rounding small:
        // 1,005 * 6 / 10 is 603, while dividing first would give 600.
        Assert.Equal(cash - race.EntryFee.Cash.Value + race.Purse.Cash.Value * 6 / 10, Game.CashBalance);
        Assert.Equal((Model.HorseTiers.Expert, 1u), (Horse("2").RaceTier, Stable.Wins));
        Assert.Equal([TrainingSurfaces.Gravel], reply.UnlockedTrainingSurfaces);
        Assert.Equal([TrainingSurfaces.Grass], (await Race("3", race.ID)).UnlockedTrainingSurfaces);
        // Dirt was open before, and each of the two wins has added one ground.
        Assert.Equal([TrainingSurfaces.Dirt, TrainingSurfaces.Gravel, TrainingSurfaces.Grass], Stable.UnlockedTrainingSurfaces);
    }

    [Fact]
    public async Task ALostRaceNamesItsCause()
    {
        await _fixture.Change(new DevelopmentSettings { Player = "rich", NextPlace = 8 });
        // The treat has to be eaten before the race, as its weight is what the reply should blame
        // for the eighth place.
        await _client.Do<FeedResponse>(GameActions.FeedHorse, new FeedRequest { HorseId = "2", InventoryId = await Buy("food_treats_1") });
        Assert.Equal("overweight", (await Race("2", "expert_05_1")).StrongestEffect);
    }

    /// <summary>
    /// The horse is made for distances from 6 to 12. At 13 the distance is blamed if the horse has
    /// no race behind it, and weakMatch2 is named if it has one. The next rows stay within the
    /// range and spoil one thing each: energy of 48, then a field of 5449. The last row sits on the
    /// edge, where 12 still counts as suitable.
    /// </summary>
    [Theory]
    [InlineData(90, 13, 4000, 0, "wrongDistance")]
    [InlineData(90, 13, 4000, 1, "weakMatch2")]
    [InlineData(48, 6, 4000, 0, "weakFitness1")]
    [InlineData(90, 6, 5449, 0, "strongField1")]
    [InlineData(90, 12, 4000, 0, "noProblems")]
    public void TheJockeyBlamesOnlyWhatTheRaceCardShowedToBeWeak(int energy, int distance, int field, int races, string effect)
    {
        // The horse is a copy read from the hunk and is changed here only, so the server is not
        // involved.
        var horse = Horse("2");
        (horse.Distance, horse.RaceHistory) = (new Range(6, 12), [.. Enumerable.Repeat(new HistoricRace(), races)]);
        horse.SetAttribute(HorseAttributes.Energy, energy, 0, 100);
        horse.SetAttribute(HorseAttributes.Form, 95, 0, 100);
        // Skills that are known and middling, like the form of 95, give the jockey nothing to
        // name, so the row's own numbers decide.
        foreach (var skill in horse.Skills.Values) (skill.Level, skill.IsKnown) = (HorseSkillLevel.Ok, true);
        var race = new Scheduling.MonthlyRaceEvent
        {
            Conditions = new() { Surface = Scheduling.TrackSurfaces.DIRT, Distance = distance }, Opponents = new() { TargetGrade = field },
        };
        Assert.Equal(effect, StrongestEffect.Of(horse, race, Rules.RaceTuning, place: 5));
    }

    [Theory]
    [InlineData(true, "lovedTerrain|DIRT")]
    [InlineData(false, "")]
    public void TheJockeyGivesNoHiddenSkillAway(bool isKnown, string effect)
    {
        var horse = Horse("2");
        foreach (var skill in horse.Skills.Values) (skill.Level, skill.IsKnown) = (HorseSkillLevel.Great, isKnown);
        // The shortest distance that suits the horse keeps the distance from becoming the stronger
        // reason.
        var race = new Scheduling.MonthlyRaceEvent { Conditions = new() { Surface = Scheduling.TrackSurfaces.DIRT, Distance = horse.Distance.MinValue } };
        Assert.Equal(effect, StrongestEffect.Of(horse, race, Rules.RaceTuning, place: 1));
    }

    [Fact]
    public async Task RacesShowWhatAHorseIsGoodAt()
    {
        var learned = new List<string>();
        for (int month = 5; month <= 12; month++)
        {
            // The month is written with two digits, so 5 gives expert_05_1. A horse runs once a
            // month, hence the step to the next month after each race.
            learned.AddRange((await Race("2", $"expert_{month:00}_1")).LearnedSkills);
            await AdvanceMonth();
        }
        Assert.NotEmpty(learned);
        // The lists match only if each known skill was reported by a race, and reported once. Both
        // are sorted because the order of learning does not matter.
        Assert.Equal(learned.Order(), Horse("2").Skills.Values.Where(skill => skill.IsKnown).Select(skill => skill.Name).Order());
    }

    [Fact]
    public async Task EachTestKitFindsOneSkillAndIsPaidOnce()
    {
        Task<RevealPhenotypeResponse> Test(int kit) =>
            _client.Do<RevealPhenotypeResponse>(GameActions.RevealPhenotype, new RevealPhenotypeRequest { HorseID = "2", OfferId = $"genetic_test_kit_{kit}" });

        Assert.False(Horse("2").IsPhenotypeRevealed);
        // The number in the kit's name is the count of skills still hidden: with three hidden, the
        // kits are 3, 2 and 1. The count is taken once and then falls by one with each kit.
        for (int hidden = Horse("2").Skills.Values.Count(skill => !skill.IsKnown); hidden > 0; hidden--)
        {
            var (cash, before) = (Game.CashBalance, Horse("2"));
            string found = (await Test(hidden)).UnlockedSkill!;
            // The same kit no longer fits after its use, so the second attempt must fail, and the
            // cash check below shows that it cost nothing.
            await Assert.ThrowsAnyAsync<Exception>(() => Test(hidden));

            // Compares with the horse from before the kit, so a second skill opened by the way
            // would be noticed.
            Assert.Equal([found], Horse("2").Skills.Values.Where(skill => skill.IsKnown != before.Skills[skill.Name].IsKnown).Select(skill => skill.Name));
            Assert.Equal(Rules.StaticOffer($"genetic_test_kit_{hidden}").VcPrice.Cash.Value, cash - Game.CashBalance);
        }
        Assert.True(Horse("2").IsPhenotypeRevealed);
    }

    /// <summary>
    /// Throws when the horse is not in the stable, so it cannot be used for one that was sold.
    /// </summary>
    private Horse Horse(string id) => Stable.Horses.First(horse => horse.ID == id);
    private int Value(string horse, string attribute) => Horse(horse).Attributes[attribute].Value;

    /// <summary>The horses in stalls, by stall.</summary>
    private IEnumerable<string> Housed() => Stable.StableSlots.Select(stall => stall.OccupyingHorseId).OfType<string>();

    /// <summary>The inventory entry that came of it.</summary>
    private async Task<string> Buy(string offer) =>
        (await _client.Do<PurchaseResponse>(GameActions.Purchase, new PurchaseRequest { OfferId = offer })).NewInventoryItems.Single().Key;

    /// <summary>
    /// The race is always entered as exhausting, since the server refuses one that would leave the
    /// horse fresh.
    /// </summary>
    private Task<RaceResponse> Race(string horse, string race) =>
        _client.Do<RaceResponse>(GameActions.Race, new RaceRequest { HorseID = horse, RaceID = race, ExhaustsHorse = true });

    /// <summary>
    /// Buys the rest first and then spends the inventory entry on the horse, so the cash balance
    /// changes too.
    /// </summary>
    private async Task Rest(string horse, string offer) =>
        await _client.Do<RejuvenateHorseResponse>(GameActions.RejuvenateHorse, new RejuvenateHorseRequest { HorseId = horse, InventoryId = await Buy(offer) });

    private Task Manage(string horse, string action) =>
        _client.Do<ManageHorsesResponse>(GameActions.ManageHorses, new ManageHorsesRequest { HorseId = horse, RequestedAction = action });

    /// <summary>
    /// Both lists are sent empty but present, because the server refuses a month that lacks either
    /// of them.
    /// </summary>
    private Task<AdvanceMonthResponse> AdvanceMonth() =>
        _client.Do<AdvanceMonthResponse>(GameActions.AdvanceMonth, new AdvanceMonthRequest { CompletedTutorialSteps = [], UpdateTimeStamps = [] });
}
