using System.Text.Json;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>
/// A working copy of one player for the length of one action. Records are read from the document when they are first
/// asked for; the document itself never changes, so an action that fails leaves no trace.
/// </summary>
public sealed class Player(PlayerDocument document)
{
    private readonly Dictionary<string, object> _open = [];

    public string IdentityId => document.IdentityId;
    public PlayerNotes Notes { get; } = document.Notes.Copy();

    public Demographics Demographics => Open<Demographics>(DataHunkIDs.Demographics);
    public GameState Game => Open<GameState>(DataHunkIDs.GameState);
    public Stable Stable => Open<Stable>(DataHunkIDs.Stable);
    public Inventory Inventory => Open<Inventory>(DataHunkIDs.Inventory);
    public Inbox Inbox => Open<Inbox>(DataHunkIDs.Inbox);
    public Ledger Ledger => Open<Ledger>(DataHunkIDs.Ledger);
    public Logbook Logbook => Open<Logbook>(DataHunkIDs.Logbook);
    public OnlineActivity OnlineActivity => Open<OnlineActivity>(DataHunkIDs.OnlineActivity);
    public OnlineProfile OnlineProfile => Open<OnlineProfile>(DataHunkIDs.OnlineProfile);

    /// <summary>The records that this action has looked at; only these can have changed.</summary>
    public IReadOnlyDictionary<string, object> Opened => _open;

    /// <summary>Whether the hunk, as it stood before this action, has gone out to the game.</summary>
    public bool WasDelivered(string hunkId) => !document.Undelivered.Contains(hunkId);

    /// <summary>The document with this action's changes, and the ids of the hunks that it changed.</summary>
    public PlayerDocument Close(BkDateTime now, bool renewsGame, out string[] changed)
    {
        if (renewsGame) SetPeriodEnds(Game, now);
        var hunks = new Dictionary<string, StoredHunk>(document.Hunks);
        var differing = new List<string>();
        foreach (var (id, record) in _open)
        {
            string content = Write(record);
            if (content == hunks[id].Content) continue;
            if (record is GameState game)
            {
                // The three durations age on their own: they are set whenever the hunk goes out for another reason.
                SetPeriodEnds(game, now);
                content = Write(game);
            }
            hunks[id] = hunks[id] with { Version = hunks[id].Version + 1, Content = content };
            differing.Add(id);
        }
        changed = [.. differing];
        return document with { Hunks = hunks, Notes = Notes };
    }

    private static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), KlavernJson.KeepingUnknown);

    private static void SetPeriodEnds(GameState game, BkDateTime now)
    {
        game.TimeTilEndOfDay = TimeKeeper.EndOfDay(now) - now;
        game.TimeTilEndOfWeek = TimeKeeper.EndOfWeek(now) - now;
        game.TimeTilEndOfMonth = TimeKeeper.EndOfMonth(now) - now;
    }

    private T Open<T>(string id) where T : class
    {
        if (_open.TryGetValue(id, out object? record)) return (T)record;
        T read = JsonSerializer.Deserialize<T>(document.Hunks[id].Content, KlavernJson.KeepingUnknown)
            ?? throw new InvalidDataException($"The hunk \"{id}\" is empty.");
        _open[id] = read;
        return read;
    }
}
