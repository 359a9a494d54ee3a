/*
 * Reads score boards and posts scores through one SideService, which tries once and reports a
 * failure without its reason. Both calls answer with a list of the same Leaderboard record, so a
 * caller can treat a fresh reading and the reply to a post alike. The JSON attributes fix the
 * names on the wire: a property may be renamed in C#, its attribute text may not.
 */
using System.Text.Json.Serialization;

namespace Klavern.Library.Leaderboard;

/// <summary>The client of plain score boards, one for each shard.</summary>
public static class Service
{
    private static readonly SideService Client = new("leaderboard", "Service.Leaderboard");

    public static class Actions
    {
        /// <summary>
        /// These texts are sent as the action and also appear in the log when a call fails.
        /// </summary>
        public const string PostScores = "postscores";
        public const string GetLeaderboards = "getleaderboards";
    }

    public static void GetLeaderboards(string userId, long shard, string country, Action<GetLeaderboardsResponse>? success, Action? error) =>
        Client.Call(Actions.GetLeaderboards, new GetLeaderboardsRequest(userId, shard, country), success, error);

    /// <summary>
    /// Each update names its own user, shard and country, so one request can carry scores for
    /// several of them.
    /// </summary>
    public static void PostScores(List<ScoreUpdate> scores, Action<PostScoresResponse>? success, Action? error) =>
        Client.Call(Actions.PostScores, new PostScoresRequest(scores), success, error);
}

public sealed record GetLeaderboardsRequest(
    [property: JsonPropertyName("userId")] string UserId,
    [property: JsonPropertyName("shard")] long Shard,
    [property: JsonPropertyName("country")] string Country);

public sealed record GetLeaderboardsResponse([property: JsonPropertyName("leaderboards")] List<Leaderboard>? Leaderboards);

/// <summary>
/// The player's own record stands apart from the entries, and either may be null. Prizes is a list
/// of name-to-number tables and may be null, too.
/// </summary>
public sealed record Leaderboard(
    [property: JsonPropertyName("shard")] long Shard,
    [property: JsonPropertyName("leaderboardType")] string? LeaderboardType,
    [property: JsonPropertyName("division")] string? Division,
    [property: JsonPropertyName("ownRecord")] LeaderboardEntry? OwnRecord,
    [property: JsonPropertyName("expiration")] long Expiration,
    [property: JsonPropertyName("prizesAwarded")] bool PrizesAwarded,
    [property: JsonPropertyName("prizes")] List<Dictionary<string, long>>? Prizes,
    [property: JsonPropertyName("periodId")] long PeriodId,
    [property: JsonPropertyName("entries")] List<LeaderboardEntry>? Entries);

/// <summary>
/// An entry carries no user id, so IsOwnEntry is what marks the player's row.
/// </summary>
public sealed record LeaderboardEntry(
    [property: JsonPropertyName("score")] long Score,
    [property: JsonPropertyName("isOwnEntry")] bool IsOwnEntry,
    [property: JsonPropertyName("country")] string? Country,
    [property: JsonPropertyName("metadata")] string? Metadata);

public sealed record PostScoresRequest([property: JsonPropertyName("scores")] List<ScoreUpdate> Scores);

/// <summary>
/// Tier, RacesRun and Score are neighbours of the same type, so swapped arguments still compile;
/// named arguments avoid that.
/// </summary>
public sealed record ScoreUpdate(
    [property: JsonPropertyName("epochTime")] long EpochTime,
    [property: JsonPropertyName("userId")] string UserId,
    [property: JsonPropertyName("shard")] long Shard,
    [property: JsonPropertyName("country")] string Country,
    [property: JsonPropertyName("tier")] long Tier,
    [property: JsonPropertyName("racesRun")] long RacesRun,
    [property: JsonPropertyName("score")] long Score,
    [property: JsonPropertyName("metadata")] string? Metadata);

public sealed record PostScoresResponse([property: JsonPropertyName("leaderboards")] List<Leaderboard>? Leaderboards);

public sealed record AwardMetadata(
    [property: JsonPropertyName("periodId")] long PeriodId,
    [property: JsonPropertyName("type")] string? Type,
    [property: JsonPropertyName("place")] int Place);
