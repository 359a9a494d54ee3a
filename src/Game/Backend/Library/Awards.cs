/*
 * Asks the awards service which prizes wait for a player and claims them by id. Both calls go
 * through one SideService, which tries once and reports a failure without its reason. The records
 * below are the JSON bodies, and their attributes fix the names on the wire.
 */
using System.Text.Json.Serialization;

namespace Klavern.Library.Awards;

/// <summary>The client for prizes that wait for a player on the server.</summary>
public static class Service
{
    private static readonly SideService Client = new("awards", "Service.Awards");

    public static class Actions
    {
        public const string GetPendingAwards = "getpendingawards";
        public const string ClaimAwards = "claimawards";
    }

    public static void GetPendingAwards(GetPendingAwardsRequest request, Action<GetPendingAwardsResponse>? success, Action? error) =>
        Client.Call(Actions.GetPendingAwards, request, success, error);

    public static void ClaimAwards(ClaimAwardsRequest request, Action<ClaimAwardsResponse>? success, Action? error) =>
        Client.Call(Actions.ClaimAwards, request, success, error);
}

public sealed record GetPendingAwardsRequest([property: JsonPropertyName("userId")] string UserId);

/// <summary>
/// The list may be null, so a handler must allow for that as well as for an empty one.
/// </summary>
public sealed record GetPendingAwardsResponse([property: JsonPropertyName("awards")] List<Award>? Awards);

/// <summary>
/// Id may be null here while a claim takes plain strings, so entries without an id need filtering
/// first. Metadata arrives as unparsed text.
/// </summary>
public sealed record Award(
    [property: JsonPropertyName("type")] string? Type,
    [property: JsonPropertyName("id")] string? Id,
    [property: JsonPropertyName("awards")] Dictionary<string, long>? Awards,
    [property: JsonPropertyName("metadata")] string? Metadata);

public sealed record ClaimAwardsRequest(
    [property: JsonPropertyName("userId")] string UserId,
    [property: JsonPropertyName("awardIds")] List<string> AwardIds);

/// <summary>
/// Has no fields, yet SideService needs a class as the response type.
/// </summary>
public sealed record ClaimAwardsResponse;

public sealed record LeaderboardMetaData(
    [property: JsonPropertyName("periodId")] long PeriodId,
    [property: JsonPropertyName("type")] string? Type);
