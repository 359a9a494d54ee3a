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

/// <summary>Changed as a whole while the server runs; a request sees one consistent set.</summary>
public sealed record DevelopmentSettings
{
    /// <summary>Fixed random source: the same foals, fields, packs and results in every run.</summary>
    public ulong? Seed { get; init; }

    /// <summary>A prepared player to begin the next session with: "new", "month 11", "rich" or "online".</summary>
    public string? Player { get; init; }

    /// <summary>Seconds between two action points and their cap.</summary>
    public double? PointSeconds { get; init; }
    public uint? PointCap { get; init; }

    /// <summary>The UTC time at which the game's clock starts.</summary>
    public DateTime? Calendar { get; init; }

    /// <summary>Adds a race for every surface, direction, weather and time of day to every month, open to every horse.</summary>
    public bool Meeting { get; init; }

    /// <summary>The place in which the player's horse finishes its next races; 0 leaves it to chance.</summary>
    public int NextPlace { get; init; }

    /// <summary>Special answers by action name; "*" stands for all.</summary>
    public Dictionary<string, AnswerRule> Answers { get; init; } = [];

    /// <summary>Marks the device as a test device of the publisher.</summary>
    public bool TestDevice { get; init; }
}

/// <summary>How an action's answer is disturbed.</summary>
public sealed record AnswerRule
{
    public double DelaySeconds { get; init; }

    /// <summary>Refuse with this error type and message.</summary>
    public string? ErrorType { get; init; }
    public string ErrorMessage { get; init; } = "";

    /// <summary>Do the work, then drop the connection instead of answering.</summary>
    public bool LoseReply { get; init; }

    /// <summary>Drop the connection without doing anything.</summary>
    public bool Refuse { get; init; }
}
