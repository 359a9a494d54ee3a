/*
 * Gives each test a temporary folder, a local server and an SDK whose frames and clock the test
 * drives by hand. The constructor starts the server and then calls NewProcess; a test usually
 * calls Start next, and moves things on with Until, Flush or Pass. The data folder, clock,
 * preferences and SDK instance are static, which is why tests may not run in parallel.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Klavern.Server;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Klavern.Tests;

/// <summary>
/// Base of the SDK's tests: the SDK without a window, in a data folder of its own and with a clock that stands still, against the real local server.
/// </summary>
public abstract class SdkTest : IDisposable
{
    protected const string AdKey = "ad-key";

    private readonly string _folder = Directory.CreateTempSubdirectory("klavern-sdk-").FullName;
    /// <summary>
    /// Created with the fields, so it already listens while the constructor runs.
    /// </summary>
    private readonly UnexpectedLog _log = new();
    private readonly int _port;
    private LocalServer? _server;

    protected SdkTest()
    {
        DataFolder.Root = _folder;
        // The lambda reads Now at each call, so one assignment moves the clock of the game and,
        // through MachineClock, of the server.
        Clock.UtcNow = () => Now;
        TextSource.Lookup = key => key;
        Settings = new ServerSettings { ContentFolder = ContentFolder.Path, PublisherApiKey = "key", AdNoticeKey = AdKey, MachineClock = () => Now };
        // The port found here is kept, so that a restarted server answers at the addresses already
        // configured.
        _server = LocalServer.Start(DataFolder.PathOf("server"), Settings);
        (_port, Address) = (_server.Port, _server.BaseAddress);
        Reachability.ConfiguredAddresses.Add(Address);
        NewProcess();
    }

    /// <summary>
    /// Read afresh each time, because NewProcess replaces the instance.
    /// </summary>
    protected static VantorelSDK Sdk => VantorelSDK.Instance;

    protected DateTime Now { get; set; } = DateTime.UtcNow;
    protected ServerSettings Settings { get; }
    protected Uri Address { get; }

    public void Dispose()
    {
        _log.Dispose();
        GameLoop.Reset();
        StopServer();
        Directory.Delete(_folder, recursive: true);
        // Checked after the folder is gone, so a failing check leaves nothing behind.
        _log.AssertEmpty();
        GC.SuppressFinalize(this);
    }

    /// <summary>The game ends without a word, and begins again on the same data.</summary>
    protected void NewProcess(string apiKey = "key")
    {
        GameLoop.Reset();
        // Reads the preferences from disk again; a test that needs a value to outlive the process
        // calls Preferences.Save first.
        Preferences.Open(_folder);
        VantorelSDK.Reset();
        string host = Address.GetLeftPart(UriPartial.Authority);
        new VantorelSDKConfig
        {
            VtApiKey = apiKey, VtGameIdAbbr = "klt", AdjustAppToken = "app", HelpshiftDomain = "here", HelpshiftAppId = "app", IronSourceAppKey = AdKey,
            RegistrationEndpoint = host + "/publisher/register", ServerTimeEndpoint = host + "/publisher/time",
            EventCollector = host + "/publisher", ReceiptCollector = host + "/publisher/receipts", PartnerHost = host,
        }.Use();
    }

    protected static void Start(string player = "player-1")
    {
        Sdk.Initialize();
        Until(() => VantorelSDK.Initialized && VtTimeKeeper.ServerTimeReady);
        Sdk.SetPlayerID(player);
        // Saved so that a later NewProcess still finds what this start learned.
        Preferences.Save();
    }

    protected void StartServer() => _server = LocalServer.Start(DataFolder.PathOf("server"), Settings, _port);

    protected void StopServer()
    {
        // Waits for the server to end, since Dispose deletes its folder next. A second call does
        // nothing.
        _server?.DisposeAsync().AsTask().Wait();
        _server = null;
    }

    /// <summary>Runs frames in which no time passes, so that nothing but the answers happens.</summary>
    protected static void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        // Measured in real time, because Clock stands still. The condition is tested before the
        // first frame, and the sleep gives the server time to answer.
        for (var waited = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            Assert.True(waited.Elapsed < TimeSpan.FromMinutes(1), $"Waited in vain for {awaited}");
            GameLoop.Frame(0);
        }
    }

    protected void Pass(double seconds)
    {
        // Steps of a quarter second, with Now moved before the frame: Pass(31) runs 124 frames.
        for (double passed = 0; passed < seconds; passed += 0.25)
        {
            Now = Now.AddSeconds(0.25);
            GameLoop.Frame(0.25);
        }
    }

    /// <summary>Sends one batch, or lets the one on its way end.</summary>
    protected static void Flush()
    {
        Sdk.EventService.Flush();
        Until(() => !Sdk.EventService.HasBatchInFlight);
    }

    /// <summary>
    /// A file not yet written counts as empty; a line that is no JSON object throws.
    /// </summary>
    protected static List<JsonObject> Lines(string file) =>
        File.Exists(DataFolder.PathOf(file)) ? [.. File.ReadLines(DataFolder.PathOf(file)).Select(line => JsonNode.Parse(line)!.AsObject())] : [];

    /// <summary>The ready records whose names begin so.</summary>
    protected static List<JsonObject> Recorded(string name) =>
        Lines("Vantorel/ready.events").FindAll(record => NameOf(record).StartsWith(name, StringComparison.Ordinal));

    protected static string NameOf(JsonObject record) => (string)record["event_name"]!;

    protected static void Press(string button) => World.Find(button)!.GetComponent<Button>()!.Press();
}
