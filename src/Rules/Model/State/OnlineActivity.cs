/*
 * Holds the player's online standing and season progress as the content of the onlineActivity data
 * hunk.
 */
using System.Text.Json.Serialization;
using Klavern.Model.Online;

namespace Klavern.Model;

public sealed record OnlineActivity
{
    /// <summary>
    /// Travels as onlineRank but means the owner level, not a place on a leaderboard.
    /// </summary>
    [JsonPropertyName("onlineRank")] public uint OwnerLevel { get; set; }
    [JsonPropertyName("isGIQualified")] public bool IsGIQualified { get; set; }
    [JsonPropertyName("seasonProgress")] public SeasonProgress SeasonProgress { get; set; } = null!;
    [JsonPropertyName("isEnteringNewSeason")] public bool IsEnteringNewSeason { get; set; }
}
