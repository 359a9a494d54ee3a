using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>The publisher's partners for push and attribution. What the attribution service hears stands in "attribution.log".</summary>
public sealed class PartnerBackend(Installation installation, ServerSettings settings, string dataFolder)
{
    private readonly CollectorLog _attribution = new(Path.Combine(dataFolder, "attribution.log"), "id");

    public async Task Serve(HttpContext context, string path, byte[] body)
    {
        AttributionRule rule = settings.Development.Attribution;
        if (!settings.AcceptsPublisherKey(context.Request)) context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else if (path == "push/register") await context.Response.WriteAsJsonAsync(new { id = IdOf("push", body) });
        else if (path is not ("attribution/session" or "attribution/event")) context.Response.StatusCode = StatusCodes.Status404NotFound;
        else if (rule.Fails) context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
        else if (path == "attribution/event") _attribution.Append([PublisherBackend.ReadObject(body)]);
        else await context.Response.WriteAsJsonAsync(
            new { attribution = new { adid = IdOf("attribution", body), rule.Network, rule.Campaign }, rule.DeferredLink });
    }

    /// <summary>A partner's id for an install: always the same for it, and another at each partner.</summary>
    private string IdOf(string partner, byte[] body) =>
        Convert.ToHexStringLower(installation.Hash(partner, PublisherBackend.ReadObject(body)["install"]?.ToString() ?? "").AsSpan(0, 16));
}

/// <summary>Where the attribution service says the player came from.</summary>
public sealed record AttributionRule
{
    public string Network { get; init; } = "Organic";
    public string? Campaign { get; init; }

    /// <summary>A link that the player followed before he installed the game.</summary>
    public string? DeferredLink { get; init; }
    public bool Fails { get; init; }
}
