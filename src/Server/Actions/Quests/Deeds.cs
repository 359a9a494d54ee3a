namespace Klavern.Server;

/// <summary>The quest actions: what quests can ask of the player, by the names their criteria use.</summary>
internal static class Deeds
{
    public const string RaceStart = "race_start";
    public const string RaceWin = "race_win";
    public const string OnlineRaceStart = "online_race_start";
    public const string OnlineRaceWin = "online_race_win";
    public const string Train = "train";
    public const string Feed = "feed";
    public const string Breed = "breed";
    public const string SellHorse = "sell_horse";
    public const string RetireHorse = "retire_horse";
    public const string RenewLease = "renew_lease";
    public const string RejuvenateHorse = "rejuvenate_horse";
    public const string MoveFoalToStable = "move_foal_to_stable";
    public const string CompleteQuest = "complete_quest";

    public static readonly string[] All =
        [RaceStart, RaceWin, OnlineRaceStart, OnlineRaceWin, Train, Feed, Breed, SellHorse, RetireHorse,
            RenewLease, RejuvenateHorse, MoveFoalToStable, CompleteQuest];
}
