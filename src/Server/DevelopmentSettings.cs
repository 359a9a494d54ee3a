using System.Text.Json.Serialization;

namespace Klavern.Server;

/// <summary>Changed as a whole while the server runs; a request sees one consistent set.</summary>
public sealed record DevelopmentSettings
{
    /// <summary>Fixed random source: the same foals, fields, packs and results in every run.</summary>
    public ulong? Seed { get; init; }

    /// <summary>A prepared player to begin the next session with: "new", or the name of a <see cref="PreparedPlayer"/>.</summary>
    public string? Player { get; init; }

    /// <summary>The tutorial that new players follow, "V2" or "V3", in the place of the one that the rules name.</summary>
    public string? Tutorial { get; init; }

    /// <summary>Seconds between two action points and their cap.</summary>
    public double? PointSeconds { get; init; }
    public uint? PointCap { get; init; }

    /// <summary>The UTC time at which the game's clock starts.</summary>
    public DateTime? Calendar { get; init; }

    /// <summary>Adds a race for every surface, direction, weather and time of day to every month, open to every horse.</summary>
    public bool Meeting { get; init; }

    /// <summary>The place in which the player's horse finishes its next races; 0 leaves it to chance.</summary>
    public int NextPlace { get; init; }

    /// <summary>An online race every three minutes, open for the last two and full within one; every kind of race within half an hour.</summary>
    public bool Lobbies { get; init; }

    public EventSupply Events { get; init; }

    public ShopSettings Shop { get; init; } = new();

    /// <summary>Sponsor films: "ready", "none", "capped" or "failing".</summary>
    public AdSupply Ads { get; init; }

    /// <summary>Lets "add-gift-to-inbox" give a film's gift without the film.</summary>
    public bool FreeGifts { get; init; }

    /// <summary>Lets "delete-user-data" put a new player in the place of the one who asks.</summary>
    public bool DeletesPlayers { get; init; }

    public AttributionRule Attribution { get; init; } = new();

    /// <summary>Special answers by action name; "*" stands for all.</summary>
    public Dictionary<string, AnswerRule> Answers { get; init; } = [];

    /// <summary>Marks the device as a test device of the publisher, and offers it free action points.</summary>
    public bool TestDevice { get; init; }
}

/// <summary>What the calendar of live events publishes.</summary>
[JsonConverter(typeof(JsonStringEnumConverter))]
public enum EventSupply
{
    Running,

    /// <summary>Events without icons and cards.</summary>
    Plain,

    /// <summary>No events, and no news either.</summary>
    None,
}

/// <summary>How the pretend store behaves.</summary>
public sealed record ShopSettings
{
    /// <summary>How the next payments end: "bought", or a reason such as "PaymentDeclined".</summary>
    public string Payment { get; init; } = "bought";
}

/// <summary>Fault injection: how an action's answer is disturbed.</summary>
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

    /// <summary>Every call succeeds at its third try: the first is refused, and the reply to the second is lost.</summary>
    public bool Flaky { get; init; }
}
