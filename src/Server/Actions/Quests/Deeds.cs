namespace Klavern.Server;

/// <summary>The quest actions: what quests can ask of the player, by the names their criteria use.</summary>
internal static class Deeds
{
    public const string RaceStart = "race_start";
    public const string RaceWin = "race_win";
    public const string OnlineRaceStart = "online_race_start";
    public const string OnlineRaceWin = "online_race_win";

    /// <summary>A win in a graded race, with the grade: "GIII" to "GI".</summary>
    public const string GradedRaceWin = "graded_race_win";

    /// <summary>A start in a race that belongs to an event, with the event's id.</summary>
    public const string EventRaceStart = "event_race_start";

    public const string Train = "train";
    public const string Feed = "feed";
    public const string Breed = "breed";

    /// <summary>A foal's grade: reported once for each letter up to the best that the foal can become.</summary>
    public const string BreedGrade = "breed_grade";

    public const string SellHorse = "sell_horse";
    public const string RetireHorse = "retire_horse";
    public const string RenewLease = "renew_lease";
    public const string RejuvenateHorse = "rejuvenate_horse";
    public const string MoveFoalToStable = "move_foal_to_stable";
    public const string CompleteQuest = "complete_quest";

    /// <summary>Nothing that is done, but what the player has: the quest names the balance.</summary>
    public const string HoldBalance = "hold_balance";

    public static readonly string[] All =
        [RaceStart, RaceWin, OnlineRaceStart, OnlineRaceWin, GradedRaceWin, EventRaceStart, Train, Feed, Breed, BreedGrade, SellHorse, RetireHorse,
            RenewLease, RejuvenateHorse, MoveFoalToStable, CompleteQuest, HoldBalance];
}
