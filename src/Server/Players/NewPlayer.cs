using Klavern.Configuration;
using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>The state in which a player's career begins.</summary>
internal static class NewPlayer
{
    public const int OwnStalls = 2, LeasableStalls = 6;

    public static PlayerDocument Create(string identityId, RuleBook rules, BkDateTime now, Random random)
    {
        var notes = new PlayerNotes { LastHorseId = 1 };
        var records = new Dictionary<string, object>
        {
            [DataHunkIDs.Demographics] = new Demographics { Language = "English" },
            [DataHunkIDs.GameState] = FirstGameState(rules.Runtime, now),
            [DataHunkIDs.Stable] = FirstStable(FirstHorse(random)),
            [DataHunkIDs.Inventory] = new Inventory
            {
                Items = [Food(notes, Model.FoodTypes.Hay), Food(notes, Model.FoodTypes.Oats)],
                AcquiredBreedingRights = [],
            },
            [DataHunkIDs.Inbox] = new Inbox { UnclaimedGifts = [], NewGifts = [], CollectionProgresses = [] },
            [DataHunkIDs.Ledger] = new Ledger { PurchaseCounts = [] },
            [DataHunkIDs.Logbook] = new Logbook { LoggedHorses = [], LoggedSeasons = [] },
            [DataHunkIDs.OnlineActivity] = new OnlineActivity
            {
                OwnerLevel = 1,
                SeasonProgress = new SeasonProgress { SeasonNumber = Seasons.Calendar.GetPeriodNumber(now), SubscribedLobbies = [] },
            },
            [DataHunkIDs.OnlineProfile] = new OnlineProfile { UserName = "", PictureURL = "", FlagCode = "" },
        };
        return new PlayerDocument
        {
            IdentityId = identityId,
            Notes = notes,
            Hunks = records.ToDictionary(record => record.Key, record => new StoredHunk(1, KlavernJson.Write(record.Value))),
        };
    }

    private static GameState FirstGameState(RuntimeConfiguration runtime, BkDateTime now) => new()
    {
        TutorialStepsCompleted = [],
        CashBalance = 2000,
        HorseshoesBalance = 300,
        ActionsBalance = runtime.ActionsCap,
        LastDripTime = now,
        ActiveQuests = [],
        NextLoginBonusDate = now,
        TutorialVersion = runtime.TutorialVersion ?? "",
    };

    /// <summary>The horse stands in the first stall, the second is free, and all others can be leased.</summary>
    private static Stable FirstStable(Horse horse) => new()
    {
        Colors = TeamColorRules.Default,
        Horses = [horse],
        StableSlots = [.. Enumerable.Range(0, OwnStalls + LeasableStalls).Select(stall => new StableSlot
        {
            OccupyingHorseId = stall == 0 ? horse.ID : null,
            State = stall == 0 ? LeasableSlotStates.Filled : stall == 1 ? LeasableSlotStates.Available : LeasableSlotStates.Locked,
            IsLeasable = stall >= OwnStalls,
        })],
        UnlockedTrainingSurfaces = [TrainingSurfaces.Dirt],
    };

    /// <summary>
    /// Plain but promising: a little out of form and underweight, so that the first training and feeding have something
    /// to mend.
    /// </summary>
    private static Horse FirstHorse(Random random)
    {
        Horse horse = HorseMaker.Create("1", "Oatmeal", random);
        horse.RacingStatus = RacingStatus.Racing;
        horse.PeakAgeMonths = 42; // an early peak doubles what training gains: no career should begin with such luck
        horse.Potential = 0.1f;
        foreach (string attribute in HorseRating.GradedAttributes)
        {
            int minimum = 1500 + random.Next(-60, 61), maximum = 2600 + random.Next(-60, 61);
            horse.SetAttribute(attribute, minimum + (int)((maximum - minimum) * HorseMaker.Untrained), minimum, maximum);
        }
        horse.SetCondition(form: 60, energy: 100, weight: 984);
        horse.Value = HorseMaker.ValueOf(horse);
        return horse;
    }

    private static InventoryItem Food(PlayerNotes notes, string type) => new()
    {
        Id = $"item{++notes.LastEntryId}",
        Item = System.Text.Json.JsonSerializer.SerializeToNode(new Model.Items.Food { FoodType = type }, KlavernJson.Options)!.AsObject(),
        MyType = InventoryTypes.Food,
        Number = 2,
    };
}
