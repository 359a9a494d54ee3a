using Klavern.Model;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>
/// One player's months. By his manners he does what the game lights, or races and trains every month and gives a tired horse one in the paddock.
/// </summary>
public sealed class Trainer(IGameClient client, RuleBook rules, CareerReport report, Manners? manners = null)
{
    /// <summary>Cash enough for what is not needed.</summary>
    private const int WellOff = 5000;

    private readonly Manners _manners = manners ?? Manners.Advised;

    public int Starts { get; private set; }
    public int GradedStarts { get; private set; }

    /// <summary>How many months horses have had without any work.</summary>
    public int QuietMonths { get; private set; }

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
    }

    public async Task PlayMonth()
    {
        foreach (string id in Stable.Horses.Where(horse => horse.RacingStatus == RacingStatus.Racing).Select(horse => horse.ID).ToArray())
        {
            if (_manners.FollowsLight)
            {
                await DoWhatIsLit(id);
                continue;
            }
            if (HorseOf(id).Attributes[HorseAttributes.Energy].Value < _manners.RestBelow)
            {
                await Rest(id);
                continue;
            }
            await Race(id);
            if (Game.CompletedMonths % _manners.MonthsPerSession != 0) continue;
            await Train(id);
            await Feed(id);
        }
        await client.Do<AdvanceMonthResponse>(GameActions.AdvanceMonth,
            new AdvanceMonthRequest { CompletedTutorialSteps = TutorialDone, UpdateTimeStamps = [] });
    }

    private async Task DoWhatIsLit(string id)
    {
        int works = 0;
        // Who cannot pay an entry leaves it at that.
        for (; works < 2 && Advice.NextWork(rules, HorseOf(id), Game) is { } work; works++)
        {
            if (work == Work.Race)
            {
                await Race(id);
                continue;
            }
            await Train(id);
            await Feed(id);
        }
        if (works == 0) QuietMonths++;
    }

    private static List<string> TutorialDone => [TutorialSteps.V3.ChecklistIntro];

    private Horse HorseOf(string id) => Stable.Horses.First(horse => horse.ID == id);

    /// <summary>The paddock is free, and adds to what an idle month gives.</summary>
    private async Task Rest(string id)
    {
        QuietMonths++;
        if (HorseOf(id).RejuvenationItem is not null) return;
        PurchaseResponse bought = await client.Do<PurchaseResponse>(GameActions.Purchase, new PurchaseRequest { OfferId = "rest_paddock" });
        await client.Do<RejuvenateHorseResponse>(GameActions.RejuvenateHorse,
            new RejuvenateHorseRequest { HorseId = id, InventoryId = bought.NewInventoryItems.First().Key });
    }

    private async Task Race(string id)
    {
        Horse horse = HorseOf(id);
        var found = _manners.TakesAdvice
            ? Advice.RecommendedRace(rules, horse, Game, _manners.ChasesPurses)
            : Advice.FirstRace(rules, horse, Game.CompletedMonths);
        if (found is not { } race) return;
        if (Game.CashBalance < race.EntryFee.Cash) return;
        var (starts, wins) = (Stable.Starts, Stable.Wins);
        RaceResponse result = await client.Do<RaceResponse>(GameActions.Race,
            new RaceRequest { HorseID = id, RaceID = race.ID, ExhaustsHorse = true, CompletedTutorialSteps = TutorialDone });
        report.RaceRun(result, race, starts, wins);
        Starts++;
        if (race.Tier > Scheduling.RaceTiers.EXPERT) GradedStarts++;
    }

    private async Task Train(string id)
    {
        Horse horse = HorseOf(id);
        var (surface, competition, exertion) = _manners.TakesAdvice
            ? Advice.RecommendedTraining(rules, horse, Stable.UnlockedTrainingSurfaces)
            : (TrainingSurfaces.Dirt, TrainingCompetitions.Solo, TrainingExertions.Heavy);
        competition = _manners.Company ?? competition;
        string? boost = _manners.Boosts && Game.CashBalance > WellOff ? await Boost(horse) : null;
        if (Game.CashBalance < rules.FindTraining(surface, competition, exertion)!.PriceFor(horse, boost: null).Cash)
        {
            report.TrainingTooDear();
            return;
        }
        Answer trained = await client.Call(GameActions.TrainHorse, new TrainHorseRequest
        {
            HorseId = id, Surface = surface, Competition = competition, Exertion = exertion, ItemUsedID = boost, CompletedTutorialSteps = TutorialDone,
        });
        if (trained.IsSuccess) report.TrainingDone();
    }

    /// <summary>For the attribute with the most room to grow.</summary>
    private async Task<string?> Boost(Horse horse)
    {
        string attribute = HorseRating.GradedAttributes.MaxBy(name => horse.Attributes[name].Maximum - horse.Attributes[name].Value)!;
        Answer bought = await client.Call(GameActions.Purchase, new PurchaseRequest { OfferId = "training_boost_" + attribute.ToLowerInvariant() });
        return bought.IsSuccess ? bought.Payload["new_inventory"]!.AsObject().First().Key : null;
    }

    private async Task Feed(string id)
    {
        Horse horse = HorseOf(id);
        string? food = _manners.TakesAdvice ? Advice.RecommendedFood(horse) : null;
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
