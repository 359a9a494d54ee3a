/*
 * Keeps a running picture of the player from the game's events, for reports to read at any moment.
 * Initialize subscribes the handlers; they write simple numbers straight into the Datum
 * properties, and merely mark the costlier horse and inventory groups as stale. PlayerStatistics
 * then joins the groups, which refill themselves when read, with the live values and a freshly
 * built online profile. All state is static, so Initialize belongs to one start of the game, and
 * Reset brings values and inventory groups back to their beginning.
 */
using Klavern.Model;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>Follows the game's events, and describes the player and his horses for the reports.</summary>
public static partial class AnalyticsCollector
{
    // Live values: each is absent, and left out of every report, until its first update.
    public static Datum HorseshoeBalance { get; } = new("horseshoe_balance");
    public static Datum CashBalance { get; } = new("cash_balance");
    public static Datum ActionBalance { get; } = new("energy_balance");
    public static Datum VersusPointsBalance { get; } = new("vs_points_balance");
    /// <summary>
    /// Kept out of PlayerValues, as are the two screens, so PlayerStatistics does not contain it.
    /// </summary>
    public static Datum RaceSkippedFlag { get; } = new("skip_flag");
    public static Datum LastHorseRaced { get; } = new("last_horse_raced");
    public static Datum LastRaceSeen { get; } = new("last_race_seen");
    public static Datum StableSlotCount { get; } = new("stable_slots");
    public static Datum StableSlotsUsedCount { get; } = new("stable_slots_used");
    public static Datum FoalCount { get; } = new("foal_count");
    public static Datum RetiredHorsesCount { get; } = new("retired_horse_count");
    public static Datum CalendarProgress { get; } = new("calendar_progress");
    public static Datum InventoryItemCount { get; } = new("inventory_count");
    public static Datum InboxItemCount { get; } = new("inbox_count");
    public static Datum CurrentScreen { get; } = new("currentSceen");
    public static Datum PreviousScreen { get; } = new("previousScreen");

    /// <summary>Whether the player has just won the season's ticket: the next report of claimed gifts names it, too.</summary>
    public static bool HasNewSeasonTicket { get; set; }

    /// <summary>
    /// Throws until the SDK has supplied its properties, so a language change before then fails in
    /// the handler that Initialize adds.
    /// </summary>
    public static PlayerProperties PlayerProperties =>
        VantorelSDK.PlayerProperties ?? throw new InvalidOperationException("Player Properties have not been initialized! Is the  VtSDK up and running?");

    /// <summary>
    /// The live values that go into PlayerStatistics; Reset empties them too. A new Datum property
    /// has to be listed here to appear in that report.
    /// </summary>
    private static Datum[] PlayerValues =>
    [
        HorseshoeBalance, CashBalance, ActionBalance, VersusPointsBalance, LastHorseRaced, LastRaceSeen,
        StableSlotCount, StableSlotsUsedCount, FoalCount, RetiredHorsesCount, CalendarProgress, InventoryItemCount, InboxItemCount,
    ];

    /// <summary>Starts to follow the game. Call it before the player's state is first published, and after his model has subscribed to it.</summary>
    public static void Initialize()
    {
        BkLoc.OnLanguageChanged += () => VantorelSDK.SetPlayerKnownProperty(PlayerProperties.KnownProperties.LanguageCode, BkLoc.CurLanguage.ToString());
        // The handlers for stable, inventory and inbox read the User model and not the event's
        // data. If they ran before the model had taken in the update, they would record the
        // previous state.
        User.Stable.OnStableUpdateFinished += OnStableUpdate;
        User.Wallet.OnVirtualCurrencyBalanceUpdate += OnBalanceUpdate;
        ServerCache.OnGameStateUpdate += OnGameStateUpdate;
        ServerCache.OnInventoryUpdate += _ => OnInventoryUpdate();
        ServerCache.OnInboxUpdate += _ => InboxItemCount.SetValue(User.Inbox.UnclaimedGifts.Count);
        UIManager.OnScreenLoad += OnScreenLoad;
    }

    /// <summary>Notes whether the player has skipped the offline race that he is watching.</summary>
    public static void SetRaceSkipped(bool isSkipped) => RaceSkippedFlag.SetValue(isSkipped);

    /// <summary>
    /// Reading the four inventory properties refills those that are outdated, so the statistics
    /// match the model at the time of the call.
    /// </summary>
    public static Data PlayerStatistics() =>
        new("player_stats", [StableInventory, PastureInventory, ItemInventory, BreedingRightsInventory, .. PlayerValues, OnlineProfile()]);

    /// <summary>Forgets everything, as a new start does. For tests.</summary>
    internal static void Reset()
    {
        // The flag and the screens are named separately because PlayerValues lacks them. Null
        // makes a datum absent again, which a zero would not.
        foreach (var datum in (Datum[])[.. PlayerValues, RaceSkippedFlag, CurrentScreen, PreviousScreen]) datum.SetValue(null);
        // The mark is enough, since Read empties a group before it refills it.
        Stalls.IsOutdated = Pasture.IsOutdated = Items.IsOutdated = BreedingRights.IsOutdated = true;
    }

    /// <summary>
    /// Built anew for each report, as no handler here follows profile or season. A rank of 0 means
    /// that there is no season or that the player has no entry in it; percentile and season are
    /// likewise 0 without a season.
    /// </summary>
    private static Data OnlineProfile() => new("online_player_stats")
    {
        { "online_name", User.Profile.UserName },
        { "online_rank", OnlineState.CurrentSeason?.PlayerLeaderboardEntry?.Position ?? 0 },
        { "global_rank_percentile", OnlineState.CurrentSeason?.PlayerPercentile ?? 0 },
        { "gem_level", User.Profile.OwnerLevel },
        { "season_id", OnlineState.CurrentSeason?.SeasonNumber ?? 0 },
    };

    /// <summary>
    /// The event does not say which horse changed, so all descriptions become dirty. The counts are
    /// cheap and are taken at once.
    /// </summary>
    private static void OnStableUpdate()
    {
        foreach (var group in HorseStats.Values) group.IsDirty = true;
        Stalls.IsOutdated = Pasture.IsOutdated = true;
        StableSlotCount.SetValue(User.Stable.NumberUnlockedSlots);
        StableSlotsUsedCount.SetValue(User.Stable.NumberFilledSlots);
        FoalCount.SetValue(User.Stable.Foals.Count);
        RetiredHorsesCount.SetValue(User.Stable.RetiredHorses.Count);
    }

    private static void OnBalanceUpdate(VirtualCurrencyBundle wallet)
    {
        HorseshoeBalance.SetValue(wallet.Horseshoes);
        CashBalance.SetValue(wallet.Cash);
        ActionBalance.SetValue(wallet.Actions);
        VersusPointsBalance.SetValue(wallet.VersusPoints);
    }

    /// <summary>
    /// Without a game state all three values become null and so drop out of the reports, instead of
    /// keeping the last known ones.
    /// </summary>
    private static void OnGameStateUpdate(GameState? game)
    {
        LastHorseRaced.SetValue(game?.LastHorseRaced);
        LastRaceSeen.SetValue(game?.LastRaceRan);
        CalendarProgress.SetValue(game?.CompletedMonths);
    }

    /// <summary>
    /// Items and breeding rights are both drawn from User.Inventory, so one update makes both
    /// groups stale.
    /// </summary>
    private static void OnInventoryUpdate()
    {
        Items.IsOutdated = BreedingRights.IsOutdated = true;
        InventoryItemCount.SetValue(User.Inventory.ItemCount);
    }

    /// <summary>
    /// Both names come from the event, so the pair stays consistent even if an earlier screen
    /// change was not seen.
    /// </summary>
    private static void OnScreenLoad(Screens screen, Screens previous)
    {
        PreviousScreen.SetValue(previous);
        CurrentScreen.SetValue(screen);
    }
}
