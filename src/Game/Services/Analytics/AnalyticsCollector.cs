using Klavern.Inventory;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>Follows the game's events, and describes the player and his horses for the reports.</summary>
public static partial class AnalyticsCollector
{
    private const string Screen = "currentSceen", SkipFlag = "skip_flag";

    private static readonly string[] PlayerValues =
    [
        "horseshoe_balance", "cash_balance", "energy_balance", "vs_points_balance", "last_horse_raced", "last_race_seen", "stable_slots",
        "stable_slots_used", "foal_count", "retired_horse_count", "calendar_progress", "inventory_count", "inbox_count",
    ];

    /// <summary>A value is absent, and left out of every report, until its first update.</summary>
    private static readonly Dictionary<string, object?> Live = [];

    /// <summary>The next report of claimed gifts names the ticket, too.</summary>
    public static bool HasNewSeasonTicket { get; set; }

    public static Datum CurrentScreen => Latest(Screen);
    public static Datum RaceSkippedFlag => Latest(SkipFlag);

    public static PlayerProperties PlayerProperties =>
        VantorelSDK.PlayerProperties ?? throw new InvalidOperationException("Player Properties have not been initialized! Is the  VtSDK up and running?");

    public static Data StableInventory => new("stable_inventory", User.Stable.StableSlots.Select((slot, place) => new Datum(place, slot.OccupyingHorseId)));

    public static Data PastureInventory => new("pasture_inventory", User.Stable.PastureHorses.Select((horse, index) => new Datum(index + 1, horse.ID)));

    public static Data ItemInventory => Slots("item_inventory", "item_name",
        User.Inventory.AllItems.Where(bin => bin.Type is not BreedingContract).Select(bin => (bin.Type.GetUnlocalizedID(), bin.Count)));

    public static Data BreedingRightsInventory => Slots("breeding_rights_inventory", "breeding_rights",
        User.Inventory.GetBreedingContracts(includeToBeRenewed: true).Select(right => ("breeding" + right.Key.HorseID, right.Value)));

    /// <summary>Before the player's state is first published, and after his model has subscribed to it.</summary>
    public static void Initialize()
    {
        BkLoc.OnLanguageChanged += () => VantorelSDK.SetPlayerKnownProperty(PlayerProperties.KnownProperties.LanguageCode, BkLoc.CurLanguage.ToString());
        User.Stable.OnStableUpdateFinished += CountStalls;
        User.Wallet.OnVirtualCurrencyBalanceUpdate += wallet =>
            (Live["horseshoe_balance"], Live["cash_balance"], Live["energy_balance"], Live["vs_points_balance"]) = (wallet.Horseshoes, wallet.Cash, wallet.Actions, wallet.VersusPoints);
        ServerCache.OnGameStateUpdate += game =>
            (Live["last_horse_raced"], Live["last_race_seen"], Live["calendar_progress"]) = (game?.LastHorseRaced, game?.LastRaceRan, game?.CompletedMonths);
        ServerCache.OnInventoryUpdate += _ => Live["inventory_count"] = User.Inventory.ItemCount;
        ServerCache.OnInboxUpdate += _ => Live["inbox_count"] = User.Inbox.UnclaimedGifts.Count;
        UIManager.OnScreenLoad += (screen, _) => Live[Screen] = screen;
    }

    /// <summary>Of the offline race that is being watched.</summary>
    public static void SetRaceSkipped(bool isSkipped) => Live[SkipFlag] = isSkipped;

    public static Data PlayerStatistics() =>
        new("player_stats", [StableInventory, PastureInventory, ItemInventory, BreedingRightsInventory, .. PlayerValues.Select(Latest), OnlineProfile()]);

    private static Data OnlineProfile() => new("online_player_stats")
    {
        { "online_name", User.Profile.UserName },
        { "online_rank", OnlineState.CurrentSeason?.PlayerLeaderboardEntry?.Position ?? 0 },
        { "global_rank_percentile", OnlineState.CurrentSeason?.PlayerPercentile ?? 0 },
        { "gem_level", User.Profile.OwnerLevel },
        { "season_id", OnlineState.CurrentSeason?.SeasonNumber ?? 0 },
    };

    private static void CountStalls()
    {
        var stable = User.Stable;
        (Live["stable_slots"], Live["stable_slots_used"]) = (stable.NumberUnlockedSlots, stable.NumberFilledSlots);
        (Live["foal_count"], Live["retired_horse_count"]) = (stable.Foals.Count, stable.RetiredHorses.Count);
    }

    private static Data Slots(string group, string nameKey, IEnumerable<(string Name, uint Count)> things) =>
        new(group, things.Select((thing, index) => new Data($"slot_{index + 1}") { { nameKey, thing.Name }, { "quantity_remaining", thing.Count } }));

    private static Datum Latest(string name) => new(name, Live.GetValueOrDefault(name));
}
