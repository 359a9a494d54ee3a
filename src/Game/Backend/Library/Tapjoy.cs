/*
 * Fetches the rewards a player has yet to receive and marks them claimed by id, two separate calls
 * that the caller must link. Both use one SideService, which tries once and reports a failure
 * without its reason.
 */
using System.Text.Json.Serialization;

namespace Klavern.Library.Tapjoy;

/// <summary>The client for rewards that a player has earned on an offerwall.</summary>
public static class Service
{
    private static readonly SideService Client = new("tapjoy", "Service.Tapjoy");

    public static class Actions
    {
        public const string PostReward = "postreward";
        public const string GetPendingRewards = "getpendingrewards";
        public const string MarkRewardsClaimed = "markrewardsclaimed";
    }

    /// <summary>
    /// The last argument replaces the action's name in the log, which then reads "Could not
    /// retrieve pending tapjoy rewards".
    /// </summary>
    public static void GetPendingRewards(Action<GetPendingRewardsResponse>? success, Action? error) =>
        Client.Call(Actions.GetPendingRewards, new GetPendingRewardsRequest(), success, error, "retrieve pending tapjoy rewards");

    public static void MarkRewardsClaimed(List<string> rewardIds, Action<MarkRewardsClaimedResponse>? success, Action? error) =>
        Client.Call(Actions.MarkRewardsClaimed, new MarkRewardsClaimedRequest(rewardIds), success, error, "mark pending tapjoy rewards claimed");
}

/// <summary>
/// Has no fields, so the request body names no player.
/// </summary>
public sealed record GetPendingRewardsRequest;

public sealed record GetPendingRewardsResponse([property: JsonPropertyName("pendingRewards")] List<PendingReward>? PendingRewards);

/// <summary>
/// Id and Currency may be null, whereas marking takes plain strings, so check the id before passing
/// it on.
/// </summary>
public sealed record PendingReward(
    [property: JsonPropertyName("id")] string? Id,
    [property: JsonPropertyName("currency")] string? Currency,
    [property: JsonPropertyName("amount")] long Amount);

public sealed record MarkRewardsClaimedRequest([property: JsonPropertyName("rewardIds")] List<string> RewardIds);

public sealed record MarkRewardsClaimedResponse;
