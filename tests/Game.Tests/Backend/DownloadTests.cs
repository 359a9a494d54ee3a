/*
 * Checks downloads of configuration files, records and pictures against WebStub, a small web
 * server in the test, with a fresh player folder each time. Calls only start a download, and
 * WebStub.Until then waits for the outcome. Resetting the game loop or DynamicData plays a
 * restart: what was in memory is gone, and what lies in the folder must be found again. TakeAsked
 * returns the requests since its last call, which shows whether something came from the web or
 * from the folder.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Klavern.Engine;
using Klavern.Model;

namespace Klavern.Tests;

public sealed class DownloadTests : IDisposable
{
    private readonly WebStub _web = new();
    private readonly PlayerFolder _folder = new();

    public DownloadTests() => NewProcess.Begin(_folder.Path);

    public void Dispose()
    {
        // Goes first, while the stub and the folder that running downloads use still exist.
        GameLoop.Reset();
        _web.Dispose();
        _folder.Dispose();
    }

    [Fact]
    public void ConfigurationFilesAreFetchedOnceAndAFailureAsksOnlyForTheRest()
    {
        DynamicData.InitializeFromCache("food");
        DynamicData.InitializeFromCache("news");
        var (food, news) = (File("food", "oats,5"), File("news", "{}"));
        // File has just put news on the server; taking it away makes that request fail while its
        // specification stays in the list.
        _web.Files.TryRemove("news", out _);

        Assert.False(Refresh(food, news));
        // The failure can be reported before food has arrived, so the test waits for it; else the
        // next refresh might ask for food again.
        WebStub.Until(() => DynamicData.GetData("food").Count == 1);
        Assert.Equal(["food", "news"], _web.TakeAsked());
        // These bytes do not match the signature of "{}", so they count as a failure and are not
        // kept. Food is already there and is not asked for again.
        _web.Files["news"] = "damaged"u8.ToArray();
        Assert.False(Refresh(food, news));
        Assert.Equal(["news"], _web.TakeAsked());
        Assert.Empty(DynamicData.GetData("news"));

        _web.Files["news"] = "{}"u8.ToArray();
        Assert.True(Refresh(food, news));
        // Plays a restart: the data now comes from the folder, and a refresh with the same
        // signatures needs no request.
        DynamicData.Reset();
        DynamicData.InitializeFromCache("food");
        DynamicData.InitializeFromCache("news");
        _web.TakeAsked();
        Assert.True(Refresh(food, news));
        Assert.Empty(_web.TakeAsked());
        Assert.Equal(["oats,5"], DynamicData.GetData("food"));

        // A new signature replaces the old food, and news, which is missing from this list, ends
        // up without data.
        Assert.True(Refresh(File("food", "oats,6")));
        Assert.Equal(["oats,6"], DynamicData.GetData("food"));
        Assert.Empty(DynamicData.GetData("news"));
    }

    /// <summary>The player tries again while files of the failed refresh are still on their way.</summary>
    [Fact]
    public void AFileThatArrivesTwiceIsKeptOnce()
    {
        var food = ByType(File("food", "oats,5"));
        int arrived = 0;
        // Both refreshes start before either file is in. Adding each arrival to the data would
        // give "oats,5" twice.
        for (int i = 0; i < 2; i++) DynamicData.Refresh(food, new Uri(_web.Address), () => arrived++, null);
        WebStub.Until(() => arrived == 2);
        Assert.Equal(["oats,5"], DynamicData.GetData("food"));
    }

    [Fact]
    public void AnAnswerThatNeverComesIsGivenUp()
    {
        // Port 0 lets the system pick a free port. The listener takes connections but never
        // answers, so only the timeout can end the request.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        var request = new HttpRequest(HttpMethod.Get, new Uri($"http://{silent.LocalEndpoint}")) { Timeout = TimeSpan.FromSeconds(0.2) }.Send();
        WebStub.Until(() => request.State == HttpState.TimedOut);
    }

    /// <summary>The game's own server runs on the player's machine, where no proxy can reach it.</summary>
    [Fact]
    public void AProxyIsNotAskedForTheMachineItself()
    {
        var proxy = HttpClient.DefaultProxy;
        // A request sent through this proxy would not reach the stub, and Refresh would fail. The
        // setting holds for the whole process, so it is put back even when the assertion throws.
        HttpClient.DefaultProxy = new WebProxy("http://127.0.0.1:9");
        try { Assert.True(Refresh(File("food", "oats,5"))); }
        finally { HttpClient.DefaultProxy = proxy; }
    }

    /// <summary>
    /// An empty body and "null" both yield no record and no message of the parser's own,
    /// "&lt;html&gt;" fails in the parser, and "{}" is a valid record with nothing set.
    /// </summary>
    [Theory]
    [InlineData("", ": Unknown Error")]
    [InlineData("null", ": Unknown Error")]
    [InlineData("<html>", "invalid start")]
    [InlineData("{}", null)]
    public void AnAnswerIsARecordOrAFailureNeverBoth(string answer, string? problem)
    {
        _web.Files["record"] = Encoding.UTF8.GetBytes(answer);
        List<string?> outcomes = [];
        WebApi.Get<Configuration.NewsConfiguration>(_web.Address + "record", _ => outcomes.Add(null),
            (type, message) => outcomes.Add($"{type} {message}"), retries: 2);
        WebStub.Until(() => outcomes.Count > 0);
        // One callback in all, although two retries are allowed and both callbacks write to the
        // same list.
        string? outcome = Assert.Single(outcomes);
        if (problem == null) Assert.Null(outcome);
        else Assert.Matches($"^DeserializationError .*{problem}", outcome);
    }

    [Fact]
    public void PicturesComeOneByOneAndAreKeptButNoPictureIsNot()
    {
        // The width of 20 marks this picture in the answers below.
        var picture = new Texture(20, 10, new Color32[200]);
        _web.Files["a"] = picture.EncodePng();
        _web.Files["b"] = "no picture"u8.ToArray();
        TextureDownloader.Instance.Init();
        List<string> answers = [];
        foreach (string name in (string[])["a", "b", "missing", "a"]) Ask(_web.Address + name);
        Ask("file:///etc/passwd");
        WebStub.Until(() => answers.Count == 5);
        // Answers come in the order of asking. Bytes that are no picture still succeed, with a
        // texture 8 wide, while a missing file and a file address fail.
        Assert.Equal(["20", "8", "none", "20", "none"], answers);
        Assert.True(TextureDownloader.Instance.HasDownloaded(_web.Address + "a"));
        Assert.False(TextureDownloader.Instance.HasDownloaded(_web.Address + "b"));

        GameLoop.Reset();
        TextureDownloader.Instance.Init();
        _web.TakeAsked();
        Ask(_web.Address + "a");
        // Asserted without waiting: a kept picture is handed over within the call itself.
        Assert.Equal("20", answers[^1]);
        Assert.Empty(_web.TakeAsked());

        string file = TextureDownloader.GetPathForURL(_web.Address + "a");
        // A damaged file in the folder must lead to a new download and not to the 8 wide texture.
        // This is the seventh answer, after five and one.
        System.IO.File.WriteAllText(file, "damaged");
        GameLoop.Reset();
        Ask(_web.Address + "a");
        WebStub.Until(() => answers.Count == 7);
        Assert.Equal("20", answers[^1]);

        // At 15 days the file is too old to be used again after a restart.
        System.IO.File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddDays(-15));
        GameLoop.Reset();
        TextureDownloader.Instance.Init();
        Assert.False(TextureDownloader.Instance.HasDownloaded(_web.Address + "a"));

        void Ask(string address) => TextureDownloader.Instance.QueueDownload(address, texture => answers.Add($"{texture.Width}"), () => answers.Add("none"));
    }

    private ConfigurationSpecification File(string type, string content)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(content);
        _web.Files[type] = bytes;
        // The signature belongs to the bytes given here. A test that swaps the stub's content
        // afterwards gets a file that no longer matches it.
        return new ConfigurationSpecification { Type = type, Url = type, Signature = DynamicData.GetSignature(bytes) };
    }

    private bool Refresh(params ConfigurationSpecification[] files)
    {
        // Null until one of the two callbacks has run, which is what the wait looks for.
        bool? outcome = null;
        DynamicData.Refresh(ByType(files), new Uri(_web.Address), () => outcome = true, () => outcome = false);
        WebStub.Until(() => outcome != null);
        return outcome!.Value;
    }

    private static NestedMap<string, ConfigurationSpecification> ByType(params ConfigurationSpecification[] files)
    {
        var byType = new NestedMap<string, ConfigurationSpecification>();
        foreach (var file in files) byType.Add(file.Type, file);
        return byType;
    }
}
