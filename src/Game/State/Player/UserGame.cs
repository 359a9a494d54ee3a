using Klavern.Model;

namespace Klavern;

/// <summary>How far the player has come, which horse he has chosen, and what screens remember between visits.</summary>
public sealed class UserGame
{
    private string? _selectedHorseID;

    public UserGame() => ServerCache.OnGameStateUpdate += OnGameStateUpdate;

    public uint MonthsPlayed { get; private set; }

    /// <summary>The month of the year, from 0 for January.</summary>
    public int Month => (int)(MonthsPlayed % 12);
    public int Year => (int)(MonthsPlayed / 12);

    // Written by the stable, with which they arrive.
    public uint Wins { get; set; }
    public uint Races { get; set; }
    public TeamColors Colors { get; set; } = TeamColorDefines.GetDefaultUserColor();
    public List<TrainingType> UnlockedTrainingSurfaces { get; set; } = [];

    /// <summary>The progress of the quests, by quest id.</summary>
    public OrderedDictionary<string, QuestProgress> ActiveQuests { get; private set; } = [];

    public string? LastHorseRaced { get; private set; }
    public string? LastRaceRan { get; private set; }
    public string? TutorialVersion { get; private set; }
    public List<string>? CachedTutorialSteps { get; private set; }

    public bool HasDeniedAndroidPermissions { get; set; }
    public bool IsCalendarButtonExtended { get; set; }
    public bool IsBreedingButtonExtended { get; set; }

    /// <summary>A horse that has left the stable does not stay selected: the first one of the stable's pages takes its place.</summary>
    public string? SelectedHorseID
    {
        get
        {
            var living = User.Stable.LivingHorses;
            if (living.Count == 0) return null;
            if (!living.Exists(horse => horse.ID == _selectedHorseID)) _selectedHorseID = User.Stable.OrderedHorses.FirstOrDefault(living[0]).ID;
            return _selectedHorseID;
        }
        set => _selectedHorseID = value;
    }

    public Horse? CurrentHorse => SelectedHorseID is { } id ? User.Stable.HorsesByID.GetValueOrDefault(id) : null;

    private void OnGameStateUpdate(GameState? record)
    {
        if (record == null) return;
        MonthsPlayed = record.CompletedMonths;
        LastHorseRaced = record.LastHorseRaced;
        LastRaceRan = record.LastRaceRan;
        TutorialVersion = record.TutorialVersion;
        CachedTutorialSteps = record.TutorialStepsCompleted;
        ActiveQuests = record.ActiveQuests ?? [];
    }
}
