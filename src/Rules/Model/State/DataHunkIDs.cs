namespace Klavern.Model;

/// <summary>Each hunk's content is the record of the constant's name.</summary>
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
}
