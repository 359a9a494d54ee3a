/*
 * Checks breeding and the trade in breeding rights, mostly through a signed client against a
 * running server. Each test gets its own server with the "rich" player and a fixed seed, joins in
 * InitializeAsync and shuts it down in DisposeAsync. The tests read records before and after an
 * action and compare them with prices from the rule book. The guest stallion test skips the server
 * and hands a gacha award to Delivery directly.
 */
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

public sealed class BreedingTests : IAsyncLifetime
{
    /// <summary>
    /// Ids of horses in the stable of the "rich" player, so they depend on that player's data.
    /// </summary>
    private const string Foal = "8", Retired = "7";

    /// <summary>
    /// Read from the content folder of the fixture, so expected prices follow the content instead
    /// of being written into the tests.
    /// </summary>
    private static readonly RuleBook Rules = new(new ContentHost(ServerFixture.ContentFolder).Configuration);

    private readonly ServerFixture _fixture = new(new DevelopmentSettings { Player = "rich", Seed = 7 });
    private SignedClient _client = null!;

    public async Task InitializeAsync() => _client = await _fixture.Join();
    public async Task DisposeAsync() => await _fixture.DisposeAsync();

    /// <summary>
    /// These properties read the record anew on each use, so a value from before an action must be
    /// kept in a local first.
    /// </summary>
    private GameState Game => _client.Read<GameState>(DataHunkIDs.GameState);
    private List<Horse> Horses => _client.Read<Stable>(DataHunkIDs.Stable).Horses;
    private Inventory Inventory => _client.Read<Inventory>(DataHunkIDs.Inventory);
    /// <summary>
    /// The last breeding right in the inventory; which entry this is can change once a right is
    /// used up, sold or renewed.
    /// </summary>
    private InventoryItem Right => Inventory.Items.Last(entry => entry.MyType == InventoryTypes.BreedingContract);

    [Fact]
    public async Task AFoalCostsARightAndActionPointsAndTheLastRightTakesItsEntryAlong()
    {
        var (right, actions) = (Right, Game.ActionsBalance);
        string id = (await _client.Do<BreedingResponse>(GameActions.BreedHorses, Breed("1", right.Id))).NewFoalID;
        var foal = Horses.Single(horse => horse.ID == id);
        Assert.Equal(("1", StudOf(right), 2u, RacingStatus.Foal, 0),
            (foal.ParentOneID, foal.ParentTwoID, foal.Generation, foal.RacingStatus, foal.CurrentAgeMonths));
        // The entry held two rights, so one is left; breeding costs 3 action points.
        Assert.Equal((1u, 3u), (Right.Number, actions - Game.ActionsBalance));

        // The second foal needs another parent, since horse 1 can't breed twice in a month; a
        // retired horse still may.
        await _client.Do<BreedingResponse>(GameActions.BreedHorses, Breed(Retired, right.Id));
        Assert.DoesNotContain(Inventory.Items, entry => entry.Id == right.Id);
        // The stud stays listed after its last right is gone, which is what allows the right to be
        // renewed.
        Assert.Contains(StudOf(right), Inventory.AcquiredBreedingRights);
    }

    [Fact]
    public async Task AFatherPassesLittleOnToHisDaughtersFoal()
    {
        // Single relies on the stable having just one horse with a second parent, and the next
        // line on there being a right to that same stud.
        Horse daughter = Horses.Single(horse => horse.ParentTwoID is not null);
        string right = Inventory.Items.Single(entry => entry.MyType == InventoryTypes.BreedingContract && StudOf(entry) == daughter.ParentTwoID).Id;
        string id = (await _client.Do<BreedingResponse>(GameActions.BreedHorses, Breed(daughter.ID, right))).NewFoalID;
        // The foal's father is also its mother's father, and its potential must not exceed 0.3 ×
        // 0.25 = 0.075.
        Assert.InRange(Horses.Single(horse => horse.ID == id).Potential, 0, 0.3 * 0.25);
    }

    [Theory]
    [InlineData(1600)]
    [InlineData(3400)]
    [InlineData(4700)]
    [InlineData(5900)]
    public void AGuestStallionIsNewToTheStableAndALittleBetterThanItsBestHorse(int best)
    {
        BkDateTime now = new(OnlinePlayer.Monday);
        var player = new Player(NewPlayer.Create("guest", Rules, now, new Random(1)));
        // Lifts the graded attributes of the first horse to the given level, so that the studs on
        // offer are measured against it.
        foreach (string attribute in HorseRating.GradedAttributes) player.Stable.Horses[0].SetAttribute(attribute, best, best - 500, best);
        var turn = new Turn(player, Rules, now, new Random(1)) { PublicToken = "", Development = new(), Companions = new Companions(1), ContentRoot = "" };
        var rolls = Delivery.Of(turn, [new AwardEnvelope(new GachaAward { RollIDs = ["roll_guest"], Count = 3 })]).Rolls;
        var studs = rolls.Select(roll => Assert.IsType<BreedingContractAward>(roll.GachaEnvelope!.Award).HorseId).ToHashSet();
        // Collecting the ids in a set shows that the three rolls brought three different studs.
        Assert.Equal((3, 3), (rolls.Count, studs.Count));
        // For 1600 the studs must lie between 1601 and 1950; for 5900 the lower bound drops to
        // 5200.
        int least = Math.Min(best + 1, 5200); // A horse can be above all studs.
        Assert.All(studs, stud => Assert.InRange(Rules.Studs.BreedersByID[stud].MeanMaximum(), least, best + 350));
        Assert.Superset(studs, player.Inventory.AcquiredBreedingRights);
    }

    [Fact]
    public async Task RightsAreSoldAndRenewedAtThePricesOfTheirStudsGrade()
    {
        var (right, balance) = (Right, Game.HorseshoesBalance);
        string letter = Rules.Studs.BreedersByID[StudOf(right)].LetterGrade;
        // Sells both rights, so the entry is used up and the renewal below is allowed.
        await _client.Do<SellBreedingRightsResponse>(GameActions.SellBreedingRights, Sell(right.Id, 2));
        // The assignment inside the assertion carries the new balance on to the next check.
        Assert.Equal(balance += 2 * Rules.Runtime.GetBreedingRightSellValue(letter), Game.HorseshoesBalance);

        await _client.Do<RenewBreedingRightResponse>(GameActions.RenewBreedingRight, Renew(StudOf(right)));
        Assert.Equal(balance - Rules.Runtime.GetBreedingRightRenewValue(letter), Game.HorseshoesBalance);
        Assert.Equal((StudOf(right), 1u), (StudOf(Right), Right.Number));
    }

    [Fact]
    public async Task WhatIsRefusedChangesNothing()
    {
        // Sets up two of the cases: horse 1 has now bred this month, and only one right is left,
        // so selling two is too many.
        await _client.Do<BreedingResponse>(GameActions.BreedHorses, Breed("1", Right.Id));
        string before = _fixture.Files();
        (string Case, string Action, object Payload)[] requests =
        [
            ("twice in a month", GameActions.BreedHorses, Breed("1", Right.Id)),
            ("a foal", GameActions.BreedHorses, Breed(Foal, Right.Id)),
            ("food as a right", GameActions.BreedHorses, Breed("2", "item1")),
            ("selling none", GameActions.SellBreedingRights, Sell(Right.Id, 0)),
            ("selling more than there are", GameActions.SellBreedingRights, Sell(Right.Id, 2)),
            ("renewing what is not used up", GameActions.RenewBreedingRight, Renew(StudOf(Right))),
            ("renewing what was never owned", GameActions.RenewBreedingRight,
                Renew(Rules.Studs.BreedersByID.Keys.Except(Inventory.AcquiredBreedingRights).First())),
        ];
        // The case name stands on both sides so that a failure shows which request it was.
        foreach (var (name, action, payload) in requests) Assert.Equal((name, "INVALID_REQUEST"), (name, (await _client.Call(action, payload)).ErrorType));
        // Comparing the server's files shows that none of the refused requests left a trace in
        // them.
        Assert.Equal(before, _fixture.Files());
    }

    private static string StudOf(InventoryItem right) => (string)right.Item["horseId"]!;
    private static BreedingRequest Breed(string horse, string right) =>
        new() { HorseId = horse, BreedingContractId = right, CompletedTutorialSteps = [], UpdateTimeStamps = [] };
    private static SellBreedingRightsRequest Sell(string right, uint amount) => new() { BreedingContractId = right, Amount = amount, UpdateTimeStamps = [] };
    /// <summary>
    /// Here BreedingContractId takes the id of the stud, whereas breeding and selling pass the id
    /// of the inventory entry, which no longer exists when a right is renewed.
    /// </summary>
    private static RenewBreedingRightRequest Renew(string stud) => new() { BreedingContractId = stud, UpdateTimeStamps = [] };
}
