/*
 * Answers for an ad service: "supply" reports what is on offer to a player, and "reward" takes
 * word that a film was watched and has AdGifts promise the gift in the player's notes. Serve
 * parses the body before it looks at the path, so both share the Notice shape. A supply request
 * must carry the publisher key, while a reward notice is vouched for by its own signature.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>What the ad service has to show.</summary>
[JsonConverter(typeof(JsonStringEnumConverter))]
public enum AdSupply { Ready, None, Capped, Failing }

/// <summary>Tells the ad service's stand-in what is on offer, and takes its signed notices that a film was watched.</summary>
public sealed class AdBackend(ServerSettings settings, ServerClock clock, GameApi game)
{
    private sealed record Notice(string? Player, string? Placement, string? RewardName, string? EventId, string? Signature);

    /// <summary>
    /// A placement that the rules leave null drops out, so it is neither offered by Supply nor
    /// accepted by Reward.
    /// </summary>
    private string[] Placements =>
        new[] { game.Rules.Runtime.StoreAdPlacement, game.Rules.Runtime.PostRaceOfflineAdPlacement, game.Rules.Runtime.PostRaceOnlineAdPlacement }
            .OfType<string>().ToArray();

    public async Task Serve(HttpContext context, string path, byte[] body)
    {
        Notice notice = JsonSerializer.Deserialize<Notice>(body, JsonSerializerOptions.Web) ?? throw new JsonException("The body must be an object.");
        if (path == "reward") context.Response.StatusCode = await Reward(notice);
        else if (path != "supply") context.Response.StatusCode = StatusCodes.Status404NotFound;
        else if (!settings.AcceptsPublisherKey(context.Request)) context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else await context.Response.WriteAsJsonAsync(await Supply(notice.Player ?? ""));
    }

    /// <summary>
    /// A setting of Capped decides without the notes; otherwise they are asked, and a null answer
    /// counts as not capped.
    /// </summary>
    private async Task<object> Supply(string player)
    {
        AdSupply supply = settings.Development.Ads;
        return new
        {
            isReady = supply != AdSupply.None,
            isCapped = supply == AdSupply.Capped || await game.WithNotes(player, notes => AdGifts.IsCapped(notes, clock.UtcNow)) == true,
            fails = supply == AdSupply.Failing,
            placements = Placements.Select(name => new { placementName = name, rewardName = AdGifts.RewardName, rewardAmount = AdGifts.Horseshoes }),
        };
    }

    private async Task<int> Reward(Notice notice)
    {
        if (!IsSigned(notice)) return StatusCodes.Status403Forbidden;
        // Checked only after the signature, so an unsigned notice gets 403 whatever its fields
        // hold.
        if (notice is not { Player: { } player, EventId: { Length: > 0 } eventId, RewardName: AdGifts.RewardName } || !Placements.Contains(notice.Placement))
            return StatusCodes.Status400BadRequest;
        return await game.WithNotes(player, notes => AdGifts.Promise(notes, eventId, clock.UtcNow), saves: true) switch
        {
            true => StatusCodes.Status200OK,
            false => StatusCodes.Status429TooManyRequests,
            null => StatusCodes.Status404NotFound,
        };
    }

    private bool IsSigned(Notice notice)
    {
        if (settings.AdNoticeKey is not { } key) return false;
        // The sender must join the same four fields in this order with line feeds; a null field
        // leaves an empty line.
        byte[] signed = Encoding.UTF8.GetBytes(string.Join('\n', notice.Player, notice.Placement, notice.RewardName, notice.EventId));
        return Identities.SameText(Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), signed)), notice.Signature ?? "");
    }
}
