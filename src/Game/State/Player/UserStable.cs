using Klavern.Model;

namespace Klavern;

/// <summary>
/// A player's stalls and horses, and the former horses, which live on in pedigrees. Horses are new objects after every
/// update. Every list handed out is the caller's own.
/// </summary>
public sealed class UserStable
{
    private readonly UserGame? _myUser;

    /// <summary>Raised when a foal has grown up, and the player has read so.</summary>
    public BkEvent<Horse> OnFoalMatured = new();

    /// <summary>Raised when a horse had to retire with the end of a month.</summary>
    public BkEvent<Horse> OnHorseRetired = new();
    public BkEvent OnStableUpdateFinished = new();

    /// <summary>The player's own stable, which follows the server.</summary>
    public UserStable(UserGame myUser)
    {
        _myUser = myUser;
        ServerCache.OnStableUpdate += OnStableUpdate;
        ServerCache.OnLogbookUpdate += OnLogbookUpdate;
    }

    /// <summary>Another player's stable, as it was when it was asked for.</summary>
    public UserStable(Stable stable, Logbook logbook)
    {
        OnStableUpdate(stable);
        OnLogbookUpdate(logbook);
    }

    public List<StableSlot> StableSlots { get; private set; } = [];

    /// <summary>The living horses, then the former ones.</summary>
    public OrderedDictionary<string, Horse> HorsesByID { get; private set; } = [];
    public List<Horse> LivingHorses { get; private set; } = [];
    public List<Horse> RemovedHorses { get; private set; } = [];

    public List<Horse> AdultHorses => LivingHorses.FindAll(IsAdult);
    public List<Horse> StableHorses => LivingHorses.FindAll(horse => IsAdult(horse) && StatusOf(horse) == RacingStatus.RACING);
    public List<Horse> PastureHorses => LivingHorses.FindAll(horse => IsAdult(horse) && StatusOf(horse) is not (RacingStatus.RACING or RacingStatus.EXPIRED));
    public List<Horse> RetiredHorses => LivingHorses.FindAll(horse => StatusOf(horse) == RacingStatus.RETIRED);
    public List<Horse> Foals => LivingHorses.FindAll(horse => !IsAdult(horse));

    /// <summary>The order in which the player pages through his horses: by stall, then the pasture, the retired and the foals.</summary>
    public List<Horse> OrderedHorses =>
    [
        .. StableSlots.Select(slot => HorsesByID.GetValueOrDefault(slot.OccupyingHorseId ?? "")).OfType<Horse>(),
        .. AdultHorses.Where(horse => StatusOf(horse) == RacingStatus.NOT_IN_STABLE).OrderBy(horse => horse.ID, StringComparer.Ordinal),
        .. RetiredHorses.OrderBy(NumberOf),
        .. Foals.OrderBy(NumberOf),
    ];

    public int NumberFilledSlots => StableSlots.Count(slot => slot.State == LeasableSlotStates.Filled);
    public int NumberUnlockedSlots => StableSlots.Count(slot => slot.State != LeasableSlotStates.Locked);
    public bool HasOpenStableSlot => HasAvailableSlot(StableSlots);
    public bool HasLockedSlots => StableSlots.Exists(slot => slot.State == LeasableSlotStates.Locked);
    public bool HasOpenPastureSlot => true;

    /// <summary>Null for a horse that has left the stable, of which <see cref="HorsesByID"/> still knows the name and the coat.</summary>
    public Horse? FindLivingHorse(string id) => LivingHorses.Find(horse => horse.ID == id);

    public static bool HasAvailableSlot(IEnumerable<StableSlot> slots) => slots.Any(slot => slot.State == LeasableSlotStates.Available);

    /// <summary>The stalls whose lease ends with the next month.</summary>
    public List<StableSlot> GetExpiringSlots() => StableSlots.FindAll(slot => MonthsLeft(slot) == 1);

    /// <summary>The horses that lose their stall when so many months have passed, without those that retire before.</summary>
    public List<Horse> GetHorsesLosingStall(uint months) =>
    [
        .. StableSlots.Where(slot => MonthsLeft(slot) == months && IsFilledIn(slot, months))
            .Select(slot => HorsesByID.GetValueOrDefault(slot.OccupyingHorseId ?? "")).OfType<Horse>(),
    ];

    /// <summary>How many more horses lose their stall within so many months than there are free stalls that stay.</summary>
    public int CountMissingStalls(uint months = 1)
    {
        var (ending, staying) = (StableSlots.FindAll(Ends), StableSlots.FindAll(slot => slot.State != LeasableSlotStates.Locked && !Ends(slot)));
        return Math.Max(0, ending.Count(slot => IsFilledIn(slot, MonthsLeft(slot))) - staying.Count(slot => !IsFilledIn(slot, months)));

        bool Ends(StableSlot slot) => MonthsLeft(slot) is > 0 and var left && left <= months;
    }

    public bool HasLeaseConflicts() => CountMissingStalls() > 0;

    public LocationType GetLocationType(Horse horse) =>
        GetStableSlotForHorse(horse) < StableSlots.Count ? LocationType.STABLE : LocationType.PASTURE;

    /// <summary>The number of the horse's stall. A horse without one gets the number of all stalls, which is no stall's.</summary>
    public int GetStableSlotForHorse(Horse horse)
    {
        int index = StableSlots.FindIndex(slot => slot.OccupyingHorseId == horse.ID);
        return index < 0 ? StableSlots.Count : index;
    }

    public void HandleHorseRetired(string horseId)
    {
        if (HorsesByID.TryGetValue(horseId, out var horse)) OnHorseRetired.Raise(horse);
    }

    public void HandleFoalMatured(string horseId)
    {
        if (HorsesByID.TryGetValue(horseId, out var horse)) OnFoalMatured.Raise(horse);
    }

    // All is built before anything is replaced, so a failure leaves the stable as it was.
    private void OnStableUpdate(Stable? record)
    {
        if (record == null) return;
        var slots = record.StableSlots.BuildEach("stall", CopyOf);
        var horses = record.Horses.BuildEach("horse", horse => new Horse(horse));
        var surfaces = record.UnlockedTrainingSurfaces.BuildEach("training surface", TrainingTypeTranslator.FromApi);

        (StableSlots, LivingHorses) = (slots, horses);
        if (_myUser != null)
        {
            _myUser.Wins = record.Wins;
            _myUser.Races = record.Starts;
            if (record.Colors != null) _myUser.Colors = new TeamColors(record.Colors);
            _myUser.UnlockedTrainingSurfaces = surfaces;
        }
        UpdateHorseList();
        OnStableUpdateFinished.Raise();
    }

    private void OnLogbookUpdate(Logbook? record)
    {
        if (record == null) return;
        RemovedHorses = record.LoggedHorses.BuildEach("former horse", log => new Horse(log));
        UpdateHorseList();
    }

    private void UpdateHorseList()
    {
        var horses = new OrderedDictionary<string, Horse>();
        foreach (var horse in LivingHorses.Concat(RemovedHorses))
            if (!horses.TryAdd(horse.ID, horse)) Logger.Warning("Tried to add horse id that already exists");
        HorsesByID = horses;
    }

    private static StableSlot CopyOf(StableSlot slot) =>
        slot with { OccupyingHorseId = slot.State == LeasableSlotStates.Filled ? slot.OccupyingHorseId : null };

    /// <summary>The months until the lease of a stall ends; 0 without a lease.</summary>
    private static uint MonthsLeft(StableSlot slot) => slot.LeaseEndMonth - Math.Min(slot.LeaseEndMonth, User.Game.MonthsPlayed);

    /// <summary>Whether a horse stands in a stall when so many months have passed: one that retires leaves it before a lease ends.</summary>
    private bool IsFilledIn(StableSlot slot, uint months) => slot.State == LeasableSlotStates.Filled
        && !(HorsesByID.GetValueOrDefault(slot.OccupyingHorseId ?? "")?.FindModule<AgingModule>() is { } age && age.CurrentAge + months >= age.RetirementAge);
    private static bool IsAdult(Horse horse) => horse.GetModule<AgingModule>().IsAdult;
    private static RacingStatus StatusOf(Horse horse) => horse.GetModule<RacingModule>().RaceStatus;
    private static int NumberOf(Horse horse) => BkUtils.SafeParseInt(horse.ID);
}
