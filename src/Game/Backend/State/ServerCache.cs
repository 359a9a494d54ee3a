using System.Diagnostics;
using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// The cache of the player's state as the server last sent it: nine hunks, kept on the device. Storing and handing on are two steps, since a race's
/// outcome must not show before the race was seen. Every handler gets the whole record, or none when the hunk was never received; hunks are handed on
/// in a fixed order on which handlers rely.
/// </summary>
public static class ServerCache
{
    private static readonly string[] PublicationOrder =
    [
        DataHunkIDs.Demographics, DataHunkIDs.GameState, DataHunkIDs.Stable, DataHunkIDs.Logbook, DataHunkIDs.Inventory,
        DataHunkIDs.Ledger, DataHunkIDs.Inbox, DataHunkIDs.OnlineActivity, DataHunkIDs.OnlineProfile,
    ];

    private static readonly EngineLogger Log = new("ServerCache");
    private static readonly OrderedDictionary<string, DataHunkCache> CachedHunks = [];
    private static readonly HashSet<string> DirtyHunkIds = [];

    public static BkEvent<Demographics?> OnDemographicsUpdate = new();
    public static BkEvent<GameState?> OnGameStateUpdate = new();
    public static BkEvent<Stable?> OnStableUpdate = new();
    public static BkEvent<Logbook?> OnLogbookUpdate = new();
    public static BkEvent<Model.Inventory?> OnInventoryUpdate = new();
    public static BkEvent<Ledger?> OnLedgerUpdate = new();
    public static BkEvent<Inbox?> OnInboxUpdate = new();
    public static BkEvent<OnlineActivity?> OnOnlineActivityUpdate = new();
    public static BkEvent<OnlineProfile?> OnOnlineProfileUpdate = new();

    static ServerCache() => Load();

    /// <summary>All nine ids with the signature of the copy held here, empty where there is none.</summary>
    public static Dictionary<string, string> CachedHunkIds => CachedHunks.ToDictionary(entry => entry.Key, entry => entry.Value.Signature);

    /// <summary>
    /// True after a lost reply, which may have brought new hunks: until the next snapshot, requests name the signatures of the copies held here.
    /// </summary>
    internal static bool MayBeBehind { get; set; }

    /// <summary>Stores the hunks of a reply, and hands them on at once or with the next publication.</summary>
    public static void HandleDataUpdate(Snapshot? snapshot, bool notifyImmediately)
    {
        SetSnapshot(snapshot);
        if (notifyImmediately) PublishServerCache(forceNotifyAllHunks: false);
    }

    /// <summary>Calls the handlers of the hunks that changed since the last publication, or of all nine.</summary>
    public static void PublishServerCache(bool forceNotifyAllHunks)
    {
        foreach (string id in PublicationOrder)
            if (forceNotifyAllHunks || DirtyHunkIds.Contains(id)) Timed($"Published hunk '{id}' to consumers", CachedHunks[id].Publish);
        DirtyHunkIds.Clear();
    }

    /// <summary>Forgets handlers and hunks and reads the device anew, as a new start does. For tests.</summary>
    internal static void Reset()
    {
        DirtyHunkIds.Clear();
        CachedHunks.Clear();
        MayBeBehind = false;
        Load();
    }

    internal static string GetCacheKey(string id) => $"ServerCache-{id}";

    private static void SetSnapshot(Snapshot? snapshot)
    {
        if (snapshot != null) MayBeBehind = false;
        foreach (var hunk in snapshot?.DataHunks ?? [])
        {
            if (!CachedHunks.TryGetValue(hunk.Id, out var cached)) continue;
            if (cached.Signature == hunk.Signature)
                Log.Warning($"We have received a snapshot update for hunk '{hunk.Id}'that we already have.  Inefficient!");
            Timed($"Updated cached data for  hunk '{hunk.Id}'", () => cached.Update(hunk));
            Preferences.SetText(GetCacheKey(hunk.Id), KlavernJson.Write(hunk));
            DirtyHunkIds.Add(hunk.Id);
        }
    }

    private static void Load()
    {
        Add(DataHunkIDs.Demographics, OnDemographicsUpdate);
        Add(DataHunkIDs.GameState, OnGameStateUpdate);
        Add(DataHunkIDs.Stable, OnStableUpdate);
        Add(DataHunkIDs.Inventory, OnInventoryUpdate);
        Add(DataHunkIDs.Inbox, OnInboxUpdate);
        Add(DataHunkIDs.Ledger, OnLedgerUpdate);
        Add(DataHunkIDs.Logbook, OnLogbookUpdate);
        Add(DataHunkIDs.OnlineActivity, OnOnlineActivityUpdate);
        Add(DataHunkIDs.OnlineProfile, OnOnlineProfileUpdate);
    }

    private static void Add<T>(string id, BkEvent<T?> onPublish) where T : class
    {
        var cached = new DataHunkCache<T>(id, onPublish);
        CachedHunks[id] = cached;
        if (!Preferences.Has(GetCacheKey(id))) return;
        try
        {
            Timed($"Initialized cache for hunk '{id}'", () => cached.Update(KlavernJson.Read<DataHunk>(Preferences.GetText(GetCacheKey(id)))!));
        }
        catch (Exception e)
        {
            // An older game may have stored it. Without a signature the server sends it again.
            Log.Error($"Cached data could not be parsed for hunk '{id}'");
            Log.HandledException(e);
        }
    }

    private static void Timed(string done, Action work)
    {
        long begin = Stopwatch.GetTimestamp();
        work();
        Log.Debug($"{done} in {Stopwatch.GetElapsedTime(begin).TotalMilliseconds:N} milliseconds");
    }
}
