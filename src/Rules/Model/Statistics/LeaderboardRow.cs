/*
 * Describes one line of a statistics leaderboard, with the owner's details and, where they apply,
 * a season and a horse.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record LeaderboardRow
{
    [JsonPropertyName("nam")] public string Name { get; set; } = null!;
    /// <summary>
    /// A double for whatever the statistic counts; StatLeaderboard.DecimalPlaces tells how to read
    /// it, with 3 meaning a race time.
    /// </summary>
    [JsonPropertyName("val")] public double Value { get; set; }
    [JsonPropertyName("img")] public string? ImagePath { get; set; }
    [JsonPropertyName("utk")] public string UserToken { get; set; } = null!;
    [JsonPropertyName("olv")] public uint OwnerLevel { get; set; }
    [JsonPropertyName("flg")] public string? FlagCode { get; set; }
    [JsonPropertyName("ssn")] public uint? SeasonNumber { get; set; }
    [JsonPropertyName("hrs")] public Horse? Horse { get; set; }
}
