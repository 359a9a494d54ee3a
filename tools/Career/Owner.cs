using System.Text.Json;
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>
/// A player who looks in once a day, spends the action points he finds and no real money: he claims what waits, breeds one foal
/// a game year from his best horse and the best stud he can get, and keeps his two stalls filled with his best.
/// </summary>
public sealed class Owner(SignedClient client, RuleBook rules)
{
    private const int PointsOfAMonth = 7, PermanentStalls = 2, NearEnough = 200;

    private readonly Trainer _trainer = new(client, rules, new CareerReport()) { ChasesPurses = true };
    private uint? _lastBredMonth;

    /// <summary>How the stable stood after a month.</summary>
    public sealed record Standing(int Day, int BestGrade, int BestCeiling, uint Generation, uint Cash, uint Horseshoes, int Racers, int GradedStarts);

    public List<Standing> Months { get; } = [];
    public int Starts => _trainer.Starts;

    private GameState Game => client.Read<GameState>(DataHunkIDs.GameState);
    private List<Horse> Horses => client.Read<Stable>(DataHunkIDs.Stable).Horses;
    private List<Horse> Racers => Horses.FindAll(horse => horse.RacingStatus == RacingStatus.Racing);

    public async Task Visit(int day, int lastMonth)
    {
        await client.StartSession();
        await Claim();
        while (Game.ActionsBalance >= PointsOfAMonth && Months.Count < lastMonth)
        {
            await FillStalls();
            await Breed();
            await _trainer.PlayMonth();
            await Claim();
            var (game, horses) = (Game, Horses);
            Months.Add(new Standing(day, horses.Max(horse => (int)horse.GradeValue()), horses.Max(CeilingOf), (uint)horses.Max(horse => horse.Generation),
                game.CashBalance, game.HorseshoesBalance, Racers.Count, _trainer.GradedStarts));
        }
    }

    /// <summary>The worst that a player can do to himself: his only horse retired, and all that he has spent on trifles.</summary>
    public async Task Squander()
    {
        await client.StartSession();
        await Manage(Horses[0], ManageHorseActions.Retire);
        await Claim();
        foreach (string trifle in (string[])["rest_spa", "training_boost_speed", "food_hay_1"])
            while (await Buy(trifle)) { }
    }

    private static int CeilingOf(Horse horse) => (int)HorseRating.GradedAttributes.Average(name => horse.Attributes[name].Maximum);

    private async Task Claim()
    {
        List<string> quests = [.. Game.ActiveQuests.Where(quest => quest.Value.Status == QuestStatus.Complete).Select(quest => quest.Key)];
        if (quests.Count > 0) await client.Do<ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards, new ClaimQuestAwardRequest { questIds = quests });
        List<string> gifts = [.. client.Read<Inbox>(DataHunkIDs.Inbox).UnclaimedGifts.Select(gift => gift.PlayerGiftID!)];
        if (gifts.Count > 0) await client.Do<ClaimGiftsResponse>(GameActions.ClaimGifts, new ClaimGiftsRequest { GiftIDs = gifts });
    }

    private async Task FillStalls()
    {
        foreach (Horse grown in Horses.Where(horse => horse.RacingStatus == RacingStatus.NotInStable))
        {
            if (Racers is { Count: >= PermanentStalls } racers) await Manage(racers.MinBy(CeilingOf)!, ManageHorseActions.Sell);
            await Manage(grown, ManageHorseActions.MoveToStable);
        }
    }

    private async Task Breed()
    {
        if (Game.CompletedMonths < _lastBredMonth + 12) return;
        Horse parent = Horses.Where(horse => horse.RacingStatus != RacingStatus.Foal).MaxBy(CeilingOf)!;
        if (BestRight() is not { } owned || owned.Ceiling < CeilingOf(parent)) await FindStud(CeilingOf(parent));
        if (BestRight() is not { } right) return;
        await client.Do<BreedingResponse>(GameActions.BreedHorses, new BreedingRequest { HorseId = parent.ID, BreedingContractId = right.Entry });
        _lastBredMonth = Game.CompletedMonths;
    }

    /// <summary>A stud he knows that is about as good as his horse; else the best pack he can pay; else any stud he knows.</summary>
    private async Task FindStud(int ceiling)
    {
        string[] known = [.. client.Read<Inventory>(DataHunkIDs.Inventory).AcquiredBreedingRights.OrderByDescending(CeilingOfStud)];
        if (await Renew(known.Where(stud => CeilingOfStud(stud) >= ceiling - NearEnough))) return;
        foreach (string pack in (string[])["diamond", "gold", "silver", "tutorial", "bronze"])
            if (IsWorthIt(pack) && await Buy($"gacha_{pack}_single")) return;
        await Renew(known);

        bool IsWorthIt(string pack) => pack switch { "tutorial" or "bronze" => known.Length == 0, "silver" => ceiling < 2500, _ => true };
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

    private int CeilingOfStud(string id)
    {
        var stud = rules.Studs.BreedersByID[id];
        return (stud.SpeedMax + stud.StaminaMax + stud.StartMax + stud.BurstMax + stud.HeartMax + stud.TemperMax) / 6;
    }

    private async Task<bool> Buy(string offer) => (await client.Call(GameActions.Purchase, new PurchaseRequest { OfferId = offer })).IsSuccess;

    private Task<Answer> Manage(Horse horse, string action) =>
        client.Call(GameActions.ManageHorses, new ManageHorsesRequest { HorseId = horse.ID, RequestedAction = action });
}
