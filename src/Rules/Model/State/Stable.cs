/*
 * Holds the player's silks, horses, stalls and race totals as the content of the stable data hunk.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record Stable
{
    [JsonPropertyName("colors")] public TeamColors Colors { get; set; } = null!;
    [JsonPropertyName("horses")] public List<Horse> Horses { get; set; } = null!;
    /// <summary>
    /// Stalls name their horses by id only, so removing a horse from the list must also clear the
    /// stall that names it.
    /// </summary>
    [JsonPropertyName("stable_slots")] public List<StableSlot> StableSlots { get; set; } = null!;
    [JsonPropertyName("wins")] public uint Wins { get; set; }
    [JsonPropertyName("starts")] public uint Starts { get; set; }
    [JsonPropertyName("winnings")] public uint RaceWinnings { get; set; }

    /// <summary>Of <see cref="TrainingSurfaces"/>.</summary>
    [JsonPropertyName("train_surfaces")] public HashSet<string> UnlockedTrainingSurfaces { get; set; } = null!;
}
