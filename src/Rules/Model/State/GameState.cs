/*
 * Holds the player's general progress as the content of the game data hunk: months, tutorial
 * steps, balances, the last race, active quests and timers. The hunk carries it as JSON text, so a
 * change to a key changes what the game reads.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record GameState
{
    [JsonPropertyName("month")] public uint CompletedMonths { get; set; }
    [JsonPropertyName("tut_steps")] public List<string> TutorialStepsCompleted { get; set; } = null!;
    /// <summary>
    /// Unsigned like the other balances: in unchecked arithmetic 5 minus 6 gives 4294967295, so
    /// compare the cost with the balance before subtracting.
    /// </summary>
    [JsonPropertyName("cash")] public uint CashBalance { get; set; }
    [JsonPropertyName("horseshoes")] public uint HorseshoesBalance { get; set; }
    [JsonPropertyName("actions")] public uint ActionsBalance { get; set; }
    [JsonPropertyName("vp")] public uint VersusPointsBalance { get; set; }

    /// <summary>When action points last regenerated; the game counts on from here.</summary>
    [JsonPropertyName("lastDripTime")] public DateTime LastDripTime { get; set; }

    /// <summary>
    /// Null when no horse is recorded; the last race can be missing in the same way.
    /// </summary>
    [JsonPropertyName("lastHorseRaced")] public string? LastHorseRaced { get; set; }
    [JsonPropertyName("lastRaceRan")] public string? LastRaceRan { get; set; }

    /// <summary>By quest id.</summary>
    [JsonPropertyName("activeQuests")] public OrderedDictionary<string, QuestProgress> ActiveQuests { get; set; } = null!;

    /// <summary>
    /// A remaining span and not a moment, so it holds only for the time at which the state was
    /// made, as do the week and month spans. NextLoginBonusDate, by contrast, is a fixed date.
    /// </summary>
    [JsonPropertyName("timeTilEndOfDay")] public TimeSpan TimeTilEndOfDay { get; set; }
    [JsonPropertyName("timeTilEndOfWeek")] public TimeSpan TimeTilEndOfWeek { get; set; }
    [JsonPropertyName("timeTilEndOfMonth")] public TimeSpan TimeTilEndOfMonth { get; set; }
    [JsonPropertyName("nextLoginBonusDate")] public DateTime NextLoginBonusDate { get; set; }
    [JsonPropertyName("tv")] public string TutorialVersion { get; set; } = null!;
}
