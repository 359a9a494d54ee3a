using System.Text.Json;
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>
/// A player who looks in once a day, spends the action points he finds and no real money: he claims what waits, breeds one foal
/// a game year, and keeps his two stalls filled. How well he chooses depends on his manners.
/// </summary>
public sealed class Owner(IGameClient client, RuleBook rules, Manners? manners = null)
{
    private const int PointsOfAMonth = 7, PermanentStalls = 2, NearEnough = 200;

    private readonly Manners _manners = manners ?? Manners.Advised;
    private readonly CareerReport _report = new();
    private readonly HashSet<string> _reached = [];
    private uint? _lastBredMonth;

    private Trainer Trainer => field ??= new(client, rules, _report, _manners);

    /// <summary>How the stable stood after a month.</summary>
    public sealed record Standing(int Day, int BestGrade, int BestCeiling, uint Generation, uint Cash, uint Horseshoes, int Racers, int GradedStarts);

    public List<Standing> Months { get; } = [];

    /// <summary>For each visit, what the stable reached for the first time: goals of a career, prizes of events, letters, grounds, classes.</summary>
    public List<string[]> News { get; } = [];

    /// <summary>How many tasks of each festival were done.</summary>
    public Dictionary<string, int> Festivals { get; } = [];
    public int Starts => Trainer.Starts;

    public int QuietMonths => Trainer.QuietMonths;

    public double PromisedPrizes => _report.PromisedPrizes;

    public GameState Game => client.Read<GameState>(DataHunkIDs.GameState);
    private Stable Stable => client.Read<Stable>(DataHunkIDs.Stable);
    private List<Horse> Horses => Stable.Horses;
    private List<Horse> Racers => Horses.FindAll(horse => horse.RacingStatus == RacingStatus.Racing);

    public async Task Visit(int day, int lastMonth)
    {
        await client.StartSession();
        await Claim();
        while (Game.ActionsBalance >= PointsOfAMonth && Months.Count < lastMonth)
        {
            await FillStalls();
            await Breed();
            await Trainer.PlayMonth();
            await Claim();
            var (game, horses) = (Game, Horses);
            Months.Add(new Standing(day, horses.Max(horse => (int)horse.GradeValue()), horses.Max(CeilingOf), (uint)horses.Max(horse => horse.Generation),
                game.CashBalance, game.HorseshoesBalance, Racers.Count, Trainer.GradedStarts));
        }
        await TryFestival();
        News.Add([.. Reached().Where(_reached.Add)]);
    }

    /// <summary>Most of its tasks are done along the way; its race can be tried again and again.</summary>
    private async Task TryFestival()
    {
        const int triesAnEvening = 2;
        if (Game.ActiveQuests.Keys.FirstOrDefault(id => id.StartsWith("event_final_", StringComparison.Ordinal)) is not { } final) return;
        string period = final[^3..];
        string[] tasks = ["train", "feed", "breed", "final"];
        for (int tries = 0; tries < triesAnEvening && !IsOpen("breed") && IsOpen("final"); tries++)
        {
            if (Racers.MaxBy(horse => horse.Attributes[HorseAttributes.Energy].Value) is not { } freshest) break;
            await client.Call(GameActions.Race, new RaceRequest { HorseID = freshest.ID, RaceID = "event_cup_" + period, ExhaustsHorse = false });
        }
        Festivals[period] = tasks.Count(task => !IsOpen(task));

        bool IsOpen(string task) => Game.ActiveQuests[$"event_{task}_{period}"].Status == QuestStatus.InProgress;
    }

    /// <summary>The worst that a player can try to do to himself: retire his only horse, and spend all that he has on trifles.</summary>
    public async Task Squander()
    {
        await client.StartSession();
        await Manage(Horses[0], ManageHorseActions.Retire);
        await Claim();
        foreach (string trifle in (string[])["rest_spa", "training_boost_speed", "food_hay_1"])
            while (await Buy(trifle)) { }
    }

    private static int CeilingOf(Horse horse) => (int)HorseRating.GradedAttributes.Average(name => horse.Attributes[name].Maximum);

    private IEnumerable<string> Reached() =>
    [
        .. Game.ActiveQuests.Where(quest => quest.Value.Status != QuestStatus.InProgress).Select(quest => quest.Key)
            .Where(id => rules.Quests.GetValueOrDefault(id).List?.Type is "achievements" or "tutorial"),
        .. Game.ActiveQuests.Where(quest => quest.Value.Status != QuestStatus.InProgress && IsEventsPrize(quest.Key)).Select(quest => quest.Key),
        .. Horses.Select(horse => Stats.Grade.ToCompoundLetter(CeilingOf(horse))),
        .. Horses.Select(horse => horse.RaceTier),
        .. Stable.UnlockedTrainingSurfaces,
    ];

    /// <summary>Each event has one that is worth an evening; the tasks before it are small.</summary>
    private static bool IsEventsPrize(string quest) =>
        quest.StartsWith("event_prize_", StringComparison.Ordinal) || quest.StartsWith("event_wins_", StringComparison.Ordinal);

    private async Task Claim()
    {
        List<string> quests = [.. Game.ActiveQuests.Where(quest => quest.Value.Status == QuestStatus.Complete).Select(quest => quest.Key)];
        if (quests.Count > 0) await client.Do<ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards, new ClaimQuestAwardRequest { questIds = quests });
        List<string> gifts = [.. client.Read<Inbox>(DataHunkIDs.Inbox).UnclaimedGifts.Select(gift => gift.PlayerGiftID!)];
        if (gifts.Count > 0) await client.Do<ClaimGiftsResponse>(GameActions.ClaimGifts, new ClaimGiftsRequest { GiftIDs = gifts });
    }

    private async Task FillStalls()
    {
        foreach (Horse grown in Horses.Where(horse => horse.RacingStatus == RacingStatus.NotInStable).ToArray())
        {
            if (Racers is { Count: >= PermanentStalls } racers) await Manage(racers.MinBy(Regard)!, ManageHorseActions.Sell);
            await Manage(grown, ManageHorseActions.MoveToStable);
        }
    }

    /// <summary>Who takes advice looks at talent; who doesn't keeps the youngest.</summary>
    private int Regard(Horse horse) => _manners.TakesAdvice ? CeilingOf(horse) : -horse.CurrentAgeMonths;

    private async Task Breed()
    {
        if (Game.CompletedMonths < _lastBredMonth + 12) return;
        Horse parent = Horses.Where(horse => horse.RacingStatus != RacingStatus.Foal).MaxBy(Regard)!;
        if (BestRight() is not { } owned || owned.Ceiling < CeilingOf(parent)) await FindStud(CeilingOf(parent));
        if (BestRight() is not { } right) return;
        Answer bred = await client.Call(GameActions.BreedHorses, new BreedingRequest { HorseId = parent.ID, BreedingContractId = right.Entry });
        if (bred.IsSuccess) _lastBredMonth = Game.CompletedMonths;
    }

    /// <summary>A stud he knows that is about as good as his horse; else the best pack he can pay; else any stud he knows.</summary>
    private async Task FindStud(int ceiling)
    {
        string[] known = [.. client.Read<Inventory>(DataHunkIDs.Inventory).AcquiredBreedingRights.OrderByDescending(CeilingOfStud)];
        if (_manners.BuysPacks && await Renew(known.Where(stud => CeilingOfStud(stud) >= ceiling - NearEnough))) return;
        foreach (string pack in (string[])["diamond", "gold", "silver", "tutorial", "bronze"])
            if (IsWorthIt(pack) && await Buy($"gacha_{pack}_single")) return;
        await Renew(known);

        bool IsWorthIt(string pack) => pack switch
        {
            "tutorial" or "bronze" => known.Length == 0,
            "silver" => _manners.BuysPacks && ceiling < 2500,
            "gold" => _manners.BuysPacks && ceiling < 4000,
            _ => _manners.BuysPacks,
        };
    }

    private async Task<bool> Renew(IEnumerable<string> studs)
    {
        foreach (string stud in studs)
            if ((await client.Call(GameActions.RenewBreedingRight, new RenewBreedingRightRequest { BreedingContractId = stud })).IsSuccess) return true;
        return false;
    }

    private (string Entry, int Ceiling)? BestRight() => client.Read<Inventory>(DataHunkIDs.Inventory).Items
        .Where(item => item.MyType == InventoryTypes.BreedingContract && item.Number > 0)
        .Select(item => ((string, int)?)(item.Id, CeilingOfStud(item.Item.Deserialize<Model.Items.BreedingContract>(KlavernJson.Options)!.HorseId)))
        .MaxBy(right => right!.Value.Item2);

    private int CeilingOfStud(string id) => rules.Studs.BreedersByID[id].MeanMaximum();

    private async Task<bool> Buy(string offer) => (await client.Call(GameActions.Purchase, new PurchaseRequest { OfferId = offer })).IsSuccess;

    private Task<Answer> Manage(Horse horse, string action) =>
        client.Call(GameActions.ManageHorses, new ManageHorsesRequest { HorseId = horse.ID, RequestedAction = action });
}
