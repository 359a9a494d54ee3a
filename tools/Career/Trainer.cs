using Klavern.Model;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>
/// One player who does what the game recommends: enters the recommended race, trains and feeds as advised, and gives a
/// tired horse a month in the paddock.
/// </summary>
public sealed class Trainer(SignedClient client, RuleBook rules, CareerReport report)
{
    private const int RestBelow = 65;

    /// <summary>He weighs each chance with its purse, where the game recommends the best chance.</summary>
    public bool ChasesPurses { get; init; }

    public int Starts { get; private set; }
    public int GradedStarts { get; private set; }

    private GameState Game => client.Read<GameState>(DataHunkIDs.GameState);
    private Stable Stable => client.Read<Stable>(DataHunkIDs.Stable);

    public async Task Play(int months)
    {
        await client.StartSession();
        bool isExpert = false;
        for (int month = 0; month < months; month++)
        {
            await PlayMonth();
            report.MonthPassed(month, Stable, Game);
            if (isExpert || Stable.Horses[0].RaceTier != Model.HorseTiers.Expert) continue;
            isExpert = true;
            report.BecameExpert(month + 1);
        }
        report.Validate(client, rules);
    }

    public async Task PlayMonth()
    {
        foreach (string id in Stable.Horses.Where(horse => horse.RacingStatus == RacingStatus.Racing).Select(horse => horse.ID).ToArray())
        {
            if (HorseOf(id).Attributes[HorseAttributes.Energy].Value < RestBelow) continue;
            await Race(id);
            await Train(id);
            await Feed(id);
        }
        await client.Do<AdvanceMonthResponse>(GameActions.AdvanceMonth,
            new AdvanceMonthRequest { CompletedTutorialSteps = TutorialDone, UpdateTimeStamps = [] });
    }

    private static List<string> TutorialDone => [TutorialSteps.V3.ChecklistIntro];

    private Horse HorseOf(string id) => Stable.Horses.First(horse => horse.ID == id);

    private async Task Race(string id)
    {
        Horse horse = HorseOf(id);
        if (Advice.RecommendedRace(rules, horse, Game.CompletedMonths, ChasesPurses) is not { } race) return;
        if (Game.CashBalance < race.EntryFee.Cash) return;
        RaceResponse result = await client.Do<RaceResponse>(GameActions.Race,
            new RaceRequest { HorseID = id, RaceID = race.ID, ExhaustsHorse = true, CompletedTutorialSteps = TutorialDone });
        report.RaceRun(result, race);
        Starts++;
        if (race.Tier > Scheduling.RaceTiers.EXPERT) GradedStarts++;
    }

    private async Task Train(string id)
    {
        Horse horse = HorseOf(id);
        var (surface, competition, exertion) = Advice.RecommendedTraining(rules, horse, Stable.UnlockedTrainingSurfaces);
        if (Game.CashBalance < rules.FindTraining(surface, competition, exertion)!.PriceFor(horse, boost: null).Cash)
        {
            report.TrainingTooDear();
            return;
        }
        await client.Do<TrainHorseResponse>(GameActions.TrainHorse, new TrainHorseRequest
        {
            HorseId = id, Surface = surface, Competition = competition, Exertion = exertion, CompletedTutorialSteps = TutorialDone,
        });
        report.TrainingDone();
    }

    private async Task Feed(string id)
    {
        Horse horse = HorseOf(id);
        string? food = Advice.RecommendedFood(horse);
        if (food is null) return;
        string? entry = client.Read<Inventory>(DataHunkIDs.Inventory).Items
            .Find(item => item.MyType == InventoryTypes.Food && (string?)item.Item["food"] == food)?.Id;
        if (entry is null)
        {
            Answer bought = await client.Call(GameActions.Purchase, new PurchaseRequest { OfferId = $"food_{food.ToLowerInvariant()}_1" });
            if (!bought.IsSuccess) return;
            entry = bought.Payload["new_inventory"]!.AsObject().First().Key;
        }
        await client.Do<FeedResponse>(GameActions.FeedHorse, new FeedRequest { HorseId = id, InventoryId = entry });
    }
}
