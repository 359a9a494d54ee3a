/*
 * Groups the leaderboards of one category under the text key of the category's name.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record CategoryLeaderboards
{
    [JsonPropertyName("loc")] public string CategoryNameLocKey { get; set; } = null!;
    [JsonPropertyName("lb")] public List<StatLeaderboard> Leaderboard { get; set; } = null!;
}
