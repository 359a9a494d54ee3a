namespace Klavern.Model;

/// <summary>The ids of the data hunks. Each hunk's content is the record of the constant's name.</summary>
public static class DataHunkIDs
{
    public const string Demographics = "demographics";
    public const string GameState = "game";
    public const string Stable = "stable";
    public const string Inventory = "inventory";
    public const string Inbox = "inbox";
    public const string Ledger = "ledger";
    public const string Logbook = "logbook";
    public const string OnlineActivity = "onlineActivity";
    public const string OnlineProfile = "onlineProfile";

    /// <summary>What the content of each hunk is read as.</summary>
    public static IReadOnlyDictionary<string, Type> RecordTypes { get; } = new OrderedDictionary<string, Type>
    {
        [Demographics] = typeof(Demographics),
        [GameState] = typeof(GameState),
        [Stable] = typeof(Stable),
        [Inventory] = typeof(Inventory),
        [Inbox] = typeof(Inbox),
        [Ledger] = typeof(Ledger),
        [Logbook] = typeof(Logbook),
        [OnlineActivity] = typeof(OnlineActivity),
        [OnlineProfile] = typeof(OnlineProfile),
    };
}
