using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>
/// What the launcher and developers can set. A player's installation uses the defaults; everything under
/// <see cref="DevelopmentSettings"/> exists for tests and demonstrations.
/// </summary>
public sealed record ServerSettings
{
    /// <summary>The folder with "config" (rule files) and "pictures".</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The key that the publisher's requests must carry, and the sign-in of a new player; null accepts any.</summary>
    public string? PublisherApiKey { get; init; }

    /// <summary>The key with which the ad service signs its notices that a film was watched; null refuses them all.</summary>
    public string? AdNoticeKey { get; init; }

    internal bool AcceptsPublisherKey(HttpRequest request) =>
        PublisherApiKey is null || Identities.SameText(PublisherApiKey, request.Headers["x-api-key"].ToString());

    /// <summary>Opens /control for requests that carry it as "x-control-token"; null keeps it closed.</summary>
    public string? ControlToken { get; init; }

    /// <summary>The machine's UTC time. In a piloted game it moves with the frames, so nothing in the server asks the system for it.</summary>
    public Func<DateTime> MachineClock { get; init; } = () => DateTime.UtcNow;

    /// <summary>Keeps a request waiting for so long by <see cref="MachineClock"/>, also when the token says that its caller has left.</summary>
    public Func<TimeSpan, CancellationToken, Task> Hold { get; init; } = HoldInRealTime;

    public static Task HoldInRealTime(TimeSpan span, CancellationToken abandoned) => Task.Delay(span, CancellationToken.None);

    public DevelopmentSettings Development { get; set; } = new();
}
