/*
 * Feeds hand-made snapshots and commands to ServerCache and UpdateScheduler and checks what
 * reaches their subscribers. The constructor begins a new process, and StartAnew resets the
 * statics and subscribes one handler per hunk, which writes the hunk's name into _published.
 * TakePublished reads and empties that list, so an assertion sees just what came since the one
 * before. A test that calls StartAnew again plays a later start, which still finds what was
 * stored.
 */
using Klavern.Engine;
using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Tests;

public class StateCacheTests
{
    /// <summary>
    /// Holds names in the order the handlers ran, so one comparison checks order and count
    /// together.
    /// </summary>
    private readonly List<string> _published = [];

    public StateCacheTests()
    {
        NewProcess.Begin();
        StartAnew();
    }

    [Fact]
    public void HunksAreHandedOnInAFixedOrderOnceAndWhenTheyMay()
    {
        // The snapshot names inbox before stable, yet stable is published first: the order is the
        // cache's own. The unknown id is passed over without an exception.
        ServerCache.HandleDataUpdate(Snapshot(("inbox", "{}"), ("stable", "{}"), ("unknown", "{}")), notifyImmediately: true);
        Assert.Equal(["stable", "inbox"], TakePublished());
        // Both snapshots wait for PublishServerCache, which hands on inventory last although it
        // arrived first.
        ServerCache.HandleDataUpdate(Snapshot(("inventory", "{}")), notifyImmediately: false);
        ServerCache.HandleDataUpdate(Snapshot(("game", "{}"), ("logbook", "{}")), notifyImmediately: false);
        Assert.Empty(TakePublished());
        ServerCache.PublishServerCache(forceNotifyAllHunks: false);
        Assert.Equal(["game", "logbook", "inventory"], TakePublished());
        ServerCache.PublishServerCache(forceNotifyAllHunks: false);
        Assert.Empty(TakePublished());
    }

    [Fact]
    public void ALaterStartKnowsWhatWasStoredAndAsksAnewForWhatItCannotRead()
    {
        Assert.All(ServerCache.CachedHunkIds.Values, signature => Assert.Equal("", signature));
        ServerCache.HandleDataUpdate(Snapshot(("demographics", """{"min_age":21}"""), ("game", "{}")), notifyImmediately: true);
        // A record that cannot be parsed throws. The age of 21 read after the restart shows that
        // the earlier record is the one that stays in store.
        Assert.ThrowsAny<Exception>(() => ServerCache.HandleDataUpdate(Snapshot(("demographics", "[no record")), notifyImmediately: true));
        Assert.Equal("1", ServerCache.CachedHunkIds["demographics"]);

        Preferences.SetText("ServerCache-game", "{damaged");
        StartAnew();
        Assert.Equal(("1", ""), (ServerCache.CachedHunkIds["demographics"], ServerCache.CachedHunkIds["game"]));
        uint age = 0;
        ServerCache.OnDemographicsUpdate += record => age = record!.MinimumAge;
        // Forcing reaches all nine handlers of StartAnew, though demographics alone has a readable
        // record here.
        ServerCache.PublishServerCache(forceNotifyAllHunks: true);
        Assert.Equal(21u, age);
        Assert.Equal(9, TakePublished().Length);
    }

    [Fact]
    public void SeasonUpdatesReachTheGameOnceAFrameUntilOneIsOfAnUnknownKind()
    {
        int updates = 0;
        OnlineState.OnLeaderboardSeasonStateUpdate += () => updates++;
        var time = new BkDateTime(2026, 1, 2);
        // Two commands for one target make a single event, raised by Publish and not by Schedule;
        // the second Publish has nothing left to tell.
        UpdateScheduler.Schedule([Command("leaderboardSeasonState", time), Command("leaderboardSeasonState", time)]);
        Assert.Equal(0, updates);
        UpdateScheduler.Publish();
        UpdateScheduler.Publish();
        Assert.Equal(1, updates);

        // Commands are taken in order: levelSeasonState gets its stamp, the kind "red" throws, and
        // the valid command behind it is not reached, so globalSeasonState stays at MinValue.
        Assert.Throws<ArgumentException>(() =>
            UpdateScheduler.Schedule([Command("levelSeasonState", time), Command("globalSeasonState", time, "red"), Command("globalSeasonState", time)]));
        Assert.Throws<ArgumentOutOfRangeException>(() => UpdateScheduler.Schedule(Command("elsewhere", time)));
        var stamps = UpdateScheduler.LastUpdateTimestamps;
        // Three entries remain, so the refused target "elsewhere" has added none.
        Assert.Equal((time, BkDateTime.MinValue, 3), (stamps["levelSeasonState"], stamps["globalSeasonState"], stamps.Count));
    }

    private void StartAnew()
    {
        // The reset has to precede the subscriptions: it drops the handlers of the earlier start,
        // so that a second call leads to nine names and not eighteen.
        Statics.Reset();
        _published.Clear();
        ServerCache.OnDemographicsUpdate += _ => _published.Add("demographics");
        ServerCache.OnInboxUpdate += _ => _published.Add("inbox");
        ServerCache.OnInventoryUpdate += _ => _published.Add("inventory");
        ServerCache.OnGameStateUpdate += _ => _published.Add("game");
        ServerCache.OnLogbookUpdate += _ => _published.Add("logbook");
        ServerCache.OnStableUpdate += _ => _published.Add("stable");
        ServerCache.OnLedgerUpdate += _ => _published.Add("ledger");
        ServerCache.OnOnlineActivityUpdate += _ => _published.Add("onlineActivity");
        ServerCache.OnOnlineProfileUpdate += _ => _published.Add("onlineProfile");
    }

    private string[] TakePublished()
    {
        // The copy is needed because the list is cleared before the method returns.
        string[] taken = [.. _published];
        _published.Clear();
        return taken;
    }

    private static Snapshot Snapshot(params (string Id, string Content)[] hunks) =>
        new() { DataHunks = [.. hunks.Select(hunk => new DataHunk { Id = hunk.Id, Signature = "1", Content = hunk.Content })] };

    private static SeasonStateUpdateCommand Command(string target, BkDateTime time, string type = "ovr") =>
        new() { UpdateTarget = target, TimeStamp = time, Content = "[]", UpdateType = type };
}
