/*
 * Follows events and receipts from the SDK's files to the local server's logs while the server
 * stops, the game dies or a write fails. Events go to the pending file until the server's time is
 * known, then to the ready file, from which batches leave. The tests tamper with those files
 * between calls and then compare what the server stored with what the SDK still holds.
 */
namespace Klavern.Tests;

public sealed class EventQueueTests : SdkTest
{
    private static string ReadyFile => DataFolder.PathOf("Vantorel", "ready.events");
    private static string PendingFile => DataFolder.PathOf("Vantorel", "pending.events");
    /// <summary>
    /// Each process start tracks a session.start of its own, so these are dropped to leave the
    /// events that a test named itself.
    /// </summary>
    private static List<string> Collected => [.. Lines("server/analytics.log").Select(NameOf).Where(name => name != "session.start")];

    [Fact]
    public void EachEventArrivesOnceThoughServerAndGameDie()
    {
        Start();
        Sdk.TrackCustomEvent("confirmation lost");
        byte[] beforeTheConfirmation = File.ReadAllBytes(ReadyFile);
        Flush();
        Assert.False(File.Exists(ReadyFile));
        // Putting the file back imitates a game that died after the server stored the batch but
        // before the file was deleted. The same event is sent twice and must be stored once.
        File.WriteAllBytes(ReadyFile, beforeTheConfirmation);

        StopServer();
        NewProcess();
        Start();
        Sdk.TrackCustomEvent("server away");
        Flush();
        // A line cut short, without its line break, stands for a kill in the middle of a write;
        // the event tracked next must survive it.
        File.AppendAllText(ReadyFile, """{"event_name":"cut sh""");

        NewProcess();
        Sdk.TrackCustomEvent("after the kill");
        StartServer();
        NewProcess();
        Start();
        Flush();

        Assert.Equal(["confirmation lost", "server away", "after the kill"], Collected);
        Assert.All(Lines("server/analytics.log"), line => Assert.Equal(("player-1", Sdk.Vtdid), ((string)line["player_id"]!, (string)line["device_vtdid"]!)));
        Assert.True(Sdk.EventService.IsPendingEventsSent());
    }

    [Fact]
    public void RecordsWaitForTheServersTimeAndOneBadLineCostsOnlyItself()
    {
        Sdk.TrackCustomEvent("first");
        // This is valid JSON but no record, so it alone is to be dropped when the pending lines
        // move on.
        File.AppendAllText(PendingFile, "42\n");
        Sdk.TrackCustomEvent("second");
        Assert.False(File.Exists(ReadyFile));

        Preferences.Save();
        NewProcess();
        Preferences.SetText(VtSystemNames.PlayerPrefs_EpochDiff, "1000");
        Sdk.TrackCustomEvent("third");
        Assert.Equal(["session.start", "first", "second", "session.start", "third"], Recorded("").Select(NameOf));
        Assert.All(Recorded(""), record => Assert.Equal(1000, (long)record["event_time_server"]! - (long)record["event_time_local"]!));
        Assert.Equal([true, false], Recorded("session.start").Select(record => (bool)record["session_first_launch"]!));
        Assert.False(File.Exists(PendingFile));
    }

    [Fact]
    public void WhatCouldNotBeWrittenIsKeptAndWrittenLater()
    {
        Sdk.TrackCustomEvent("pending");
        // A directory under the file's name makes the write fail, so the pending file must stay.
        Directory.CreateDirectory(ReadyFile);
        Preferences.SetText(VtSystemNames.PlayerPrefs_EpochDiff, "0");
        Sdk.TrackCustomEvent("unwritten");
        Assert.True(File.Exists(PendingFile));

        Directory.Delete(ReadyFile);
        Sdk.TrackCustomEvent("written");
        Assert.Equal(["session.start", "pending", "unwritten", "written"], Recorded("").Select(NameOf));
    }

    [Theory]
    [InlineData(300, 10, 250)]
    [InlineData(20, 60_000, 9)]
    public void ABatchHasItsLimits(int events, int length, int inFirstBatch)
    {
        // With no player the events pile up unsent, so Flush sends the first full batch. Of 301
        // records 250 go and 51 stay; of the long ones, session.start and eight fillers go.
        Start(player: "");
        for (int i = 0; i < events; i++) Sdk.EventService.TrackEvent("filler", ("text", new string('x', length)));
        Sdk.SetPlayerID("player-1");
        Flush();
        Assert.Equal(inFirstBatch, Lines("server/analytics.log").Count);
        Assert.Equal(events + 1 - inFirstBatch, Recorded("").Count);
    }

    [Fact]
    public void BatchesGoByThemselvesAtTwentySixEventsAndAfterHalfAMinuteOfPause()
    {
        Start();
        // Together with session.start these make 25 records, one short of a batch.
        for (int i = 0; i < 24; i++) Sdk.TrackCustomEvent("one of many");
        Assert.False(Sdk.EventService.HasBatchInFlight);
        Sdk.TrackCustomEvent("one of many");
        Until(Sdk.EventService.IsPendingEventsSent);

        // The half minute must run on although game time stands still.
        Clock.TimeScale = 0;
        Sdk.TrackCustomEvent("alone");
        Pass(31);
        Until(Sdk.EventService.IsPendingEventsSent);
        Assert.Equal(26, Collected.Count);
    }

    [Fact]
    public void AReceiptThatIsRefusedOrUnheardArrivesWithALaterStartAndIsStoredOnce()
    {
        Start();
        NewProcess(apiKey: "wrong");
        Start();
        Sdk.UploadReceipt("t-1", "refused");
        Until(() => Cached == 1);
        StopServer();
        // The cache keeps this beside the refused t-1, which makes three entries, yet the server's
        // log must show t-1 once.
        Sdk.UploadReceipt("t-1", "unheard");
        Sdk.UploadReceipt("t-2", "unheard");
        Until(() => Cached == 3);

        StartServer();
        NewProcess();
        Start();
        Until(() => Cached == 0);
        Assert.Equal(["t-1", "t-2"], Lines("server/receipts.log").Select(line => (string)line["transaction"]!).Order());
    }

    private static int Cached => Lines("Vantorel/receipt.cache")[0]["receiptCacheList"]!.AsArray().Count;
}
