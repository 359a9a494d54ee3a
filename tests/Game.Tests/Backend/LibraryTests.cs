/*
 * Calls the clients for awards, leaderboards, rewards, storage and configuration directly and
 * checks what comes back. The tests that need a game create a GameRun, which starts the local
 * server on a data folder of its own; the merge adds a WebStub and the upload a bare TCP listener.
 * Answers come through callbacks, so Ask and Until run game frames until a callback has set a
 * local variable. Settings such as BuildSettings.Current are static, so each run is disposed
 * before the next test begins.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Klavern.Engine;
using Klavern.Library;
using Boards = Klavern.Library.Leaderboard;

namespace Klavern.Tests;

/// <summary>The clients and caches that the game's own flow does not call.</summary>
public class LibraryTests
{
    [Fact]
    public void TheSideServicesAnswerSignedRequestsAndReportFailure()
    {
        using var run = new GameRun();
        run.Play();
        Assert.Equal("hello", Reply<Library.Test.TestResponse>(done => Library.Test.Service.TestAction(new("hello"), done, null)).Info);
        Assert.Empty(Reply<Library.Awards.GetPendingAwardsResponse>(done => Library.Awards.Service.GetPendingAwards(new("me"), done, null)).Awards!);
        Reply<Library.Awards.ClaimAwardsResponse>(done => Library.Awards.Service.ClaimAwards(new("me", []), done, null));
        Assert.Empty(Reply<Library.Tapjoy.GetPendingRewardsResponse>(done => Library.Tapjoy.Service.GetPendingRewards(done, null)).PendingRewards!);
        // The two scores differ in the number 7 or 8, and the board asked for with 7 must hold
        // only the 1200.
        Reply<Boards.PostScoresResponse>(done =>
            Boards.Service.PostScores([new(0, "me", 7, "IE", 1, 3, 1200, null), new(0, "me", 8, "IE", 1, 3, 5, null)], done, null));
        var board = Reply<Boards.GetLeaderboardsResponse>(done => Boards.Service.GetLeaderboards("me", 7, "IE", done, null)).Leaderboards!.Single();
        Assert.Equal(new Boards.LeaderboardEntry(1200, true, "IE", null), Assert.Single(board.Entries!));

        run.Services.Stop();
        Assert.False(run.Ask((done, failed) => Library.Tapjoy.Service.MarkRewardsClaimed(["a"], _ => done(), failed)));
        Assert.Contains(run.TakeProblems(), line => line.Contains("Could not mark pending tapjoy rewards claimed: "));

        // The callers pass null for the failure, so a request that fails leaves reply null and
        // shows up as the timeout in Until.
        T Reply<T>(Action<Action<T>> request) where T : class
        {
            T? reply = null;
            request(record => reply = record);
            run.Until(() => reply != null);
            return reply!;
        }
    }

    [Fact]
    public void AMergeDropsWhatTwoDocumentsBringAndOutlivesOneThatFails()
    {
        using var run = new GameRun();
        using var web = new WebStub();
        // Both documents bring economy, so neither version may win: only races from a and quests
        // from b are left. The two bad addresses must not keep the callback from coming.
        web.Files["a"] = """{"economy":{"x":1},"races":{"y":2}}"""u8.ToArray();
        web.Files["b"] = """{"economy":{"x":3},"quests":{}}"""u8.ToArray();
        Dictionary<string, JsonObject>? merged = null;
        new ConfigurationConsolidator(new HashSet<string> { web.Address + "a", web.Address + "b", web.Address + "gone", "no address" },
            all => merged = all).Consolidate();
        run.Until(() => merged != null);
        Assert.Equal(["quests", "races"], merged!.Keys.Order());
        Assert.Single(run.TakeProblems(), line => line.Contains("config economy") && line.Contains(web.Address + "a") && line.Contains(web.Address + "b"));
    }

    [Fact]
    public void TheTextCacheTrustsNeitherAnOlderVersionNorAChangedFile()
    {
        using var run = new GameRun();
        // Each part is followed by its length, abc 3 and d 1, so the same letters split elsewhere
        // give another hash.
        Assert.Equal(Convert.ToHexString(SHA1.HashData("abc3d1"u8)), TextAssetCache.ComputeHash("abc", "d"));
        // The first read in a new folder refuses even what was just written, and the same write is
        // accepted after it, so this order matters.
        TextAssetCache.Write("oats", "menu");
        Assert.Null(TextAssetCache.Read("menu"));
        TextAssetCache.Write("oats", "menu");
        Assert.Equal("oats", TextAssetCache.Read("menu"));
        string path = DataFolder.PathOf("menu");
        // The array is built before the first pass, so the hay variant comes from the intact file.
        // Wrong text, broken JSON and missing fields must all read as null, without an exception.
        foreach (string damaged in (string[])[File.ReadAllText(path).Replace("oats", "hay"), "{", "{}"])
        {
            File.WriteAllText(path, damaged);
            Assert.Null(TextAssetCache.Read("menu"));
        }
    }

    /// <summary>The bucket "127" before the host "0.0.1" is this machine.</summary>
    [Theory]
    [InlineData("200 OK", true)]
    [InlineData("403 Forbidden", false)]
    public void AnUploadIsSignedAndItsStatusCounts(string status, bool isStored)
    {
        using var run = new GameRun();
        using var storage = new TcpListener(IPAddress.Loopback, 0);
        storage.Start();
        Reachability.ConfiguredAddresses.Add(new Uri($"http://{storage.LocalEndpoint}"));
        BuildSettings.Current = BuildSettings.Current with { StorageService = $"http://0.0.1:{((IPEndPoint)storage.LocalEndpoint).Port}" };
        string file = DataFolder.PathOf("report"), path = SigningUtils.UriEncode("/logs/a é~", encodeSlash: false);
        // The line break ends the last line of the body. Without it the reader below would wait
        // for more while the client waits for its answer.
        File.WriteAllText(file, "the end\n");
        var lines = new List<string>();
        _ = Task.Run(async () =>
        {
            using var client = await storage.AcceptTcpClientAsync();
            var reader = new StreamReader(client.GetStream());
            while (await reader.ReadLineAsync() is { } line and not "the end") lines.Add(line);
            await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: 0\r\n\r\n"));
        });
        Assert.Equal(isStored,
            run.Ask((done, failed) => S3.PutFile(new AwsCredentials { SessionToken = "token" }, "us-east-1", "127", file, path, done, (_, _) => failed(), 0)));
        // The é becomes the single byte E9 and the space %20, while slash and tilde stay as they
        // are.
        Assert.StartsWith("PUT /logs/a%20%E9~", lines[0]);
        Assert.Contains(lines, line =>
            line.Contains("/us-east-1/s3/aws4_request, SignedHeaders=content-type;host;x-amz-content-sha256;x-amz-date;x-amz-security-token"));
    }

    [Fact]
    public void AnErrorEnvelopeHasAnEmptyPayloadAndIsNoSuccess()
    {
        Assert.Equal("""{"errorType":"SYSTEM","errorMessage":"","payload":{},"httpStatus":null}""", KlavernJson.Write(Response.CreateError(ErrorTypes.System)));
        Assert.Throws<ArgumentException>(() => Response.CreateError(ErrorTypes.Success));
    }
}
