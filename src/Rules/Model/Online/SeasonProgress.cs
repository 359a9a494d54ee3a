/*
 * Tracks the player's progress in one season. Where SeasonLog keeps only a number for each
 * subscribed lobby, this keeps the full Shard with its entrants and results.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

public sealed record SeasonProgress
{
    [JsonPropertyName("seasonNumber")] public uint SeasonNumber { get; set; }
    [JsonPropertyName("winnings")] public uint Winnings { get; set; }

    /// <summary>By lobby id.</summary>
    [JsonPropertyName("subscribedLobbies")] public OrderedDictionary<string, Shard> SubscribedLobbies { get; set; } = null!;
}
