/*
 * Carries the leaderboard part of a season's state under short JSON keys, adding two entry lists,
 * a maximum rank and a horse to the inherited season number.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

public sealed record LeaderboardSeasonState : SeasonStateChunk
{
    [JsonPropertyName("tlb")] public List<LeaderboardEntry> TopLeaderboard { get; set; } = null!;

    /// <summary>The player's own entry first, then those around it.</summary>
    [JsonPropertyName("rlb")] public List<LeaderboardEntry> RelativeLeaderboard { get; set; } = null!;

    [JsonPropertyName("mxr")] public uint MaxRank { get; set; }
    /// <summary>
    /// Null when the JSON names no such horse.
    /// </summary>
    [JsonPropertyName("ldh")] public Horse? LeaderHorse { get; set; }
}
