namespace Klavern.Server;

/// <summary>
/// What the launcher and developers can set. A player's installation uses the defaults; everything under
/// <see cref="DevelopmentSettings"/> exists for tests and demonstrations.
/// </summary>
public sealed record ServerSettings
{
    /// <summary>The folder with "config" (rule files) and "pictures".</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The key that the publisher's requests must carry; null accepts any.</summary>
    public string? PublisherApiKey { get; init; }

    /// <summary>Opens /control for requests that carry it as "x-control-token"; null keeps it closed.</summary>
    public string? ControlToken { get; init; }

    public DevelopmentSettings Development { get; set; } = new();
}
