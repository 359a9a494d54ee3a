using System.Diagnostics;
using System.Runtime.CompilerServices;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>
/// A test fixture: the game without a window against the real local server, in a data folder of its own. <see cref="Restart"/> is a new process on
/// the same data.
/// </summary>
internal sealed class GameRun : IDisposable
{
    private static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(1);

    /// <summary>In seconds. While the machine is busy elsewhere the game must not think that the server is slow.</summary>
    private const double LongestFrame = 0.1;

    /// <summary>No test depends on the day it runs on, or on chance.</summary>
    private static readonly string[] Defaults = ["calendar=2030-03-13T12:00:00Z", "seed=7"];

    private readonly PlayerFolder _folder = new();
    private readonly UnexpectedLog _log = new();
    private long _lastFrame;

    public GameRun(params string[] settings)
    {
        RemoteSettings.Set("androidForceUpdateVersions", "");
        RemoteSettings.Set("androidRecUpdateVersions", "");
        SharedRandom.Seed(7);
        Services = new LocalServices(LaunchOptions.Parse([.. Defaults.Concat(settings).SelectMany(setting => new[] { "--set", setting })]));
        Services.Start();
        Restart();
    }

    public LocalServices Services { get; }

    /// <summary>Game seconds for each real one.</summary>
    public double Speed { get; set; } = 1;

    /// <summary>Warnings and errors since the last question.</summary>
    public List<string> TakeProblems() => _log.Take();

    /// <summary>A process ends without a word, and another begins. With a stored preference only what was on the disk counts.</summary>
    public void Restart()
    {
        NewProcess.Begin(_folder.Path);
        TestInterface.Use();
        Services.Connect();
        _lastFrame = Stopwatch.GetTimestamp();
    }

    /// <summary>Game and server die together, and the next start finds the players as they are on the disk at this moment.</summary>
    /// <param name="disturbance">The development setting that ends with them.</param>
    public void Kill(string disturbance)
    {
        var left = Directory.GetFiles(DataFolder.PathOf("server", "players")).ToDictionary(file => file, File.ReadAllBytes);
        Services.Stop();
        foreach (var (file, content) in left) File.WriteAllBytes(file, content);
        Services.Change(disturbance, "{}");
        Services.Start();
        Restart();
    }

    public Bootstrap Boot() => Bootstrap.Instance;

    /// <summary>From an empty folder or a later start to the moment at which the game proper has begun.</summary>
    public void Play()
    {
        Boot();
        if (!Preferences.Has("HasAuthenticated"))
        {
            Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_Login);
            Bootstrap.Instance.AuthenticateWithCognito();
        }
        Until(() => ConfigurationManager.Schedule != null && User.Game.TutorialVersion != null);
    }

    /// <summary>Runs the game until then. A busy machine may take its time: only a test that fails waits so long.</summary>
    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        long start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(start) > LongestWait)
                throw new TimeoutException($"Waited in vain for {awaited}. The log:\n" + string.Join('\n', _log.Take()));
            Frame();
        }
    }

    /// <summary>The game stands still until the server has that on the disk.</summary>
    public static void WaitUntilSaved(string text)
    {
        string players = DataFolder.PathOf("server", "players");
        bool isSaved = SpinWait.SpinUntil(() => Directory.GetFiles(players, "*.json").Any(file => File.ReadAllText(file).Contains(text)), LongestWait);
        Assert.True(isSaved, $"The server never saved {text}");
    }

    /// <summary>The game stands still until the server keeps these actions waiting, as a delay tells it to.</summary>
    public static void WaitUntilHeld(params string[] actions)
    {
        bool areHeld = SpinWait.SpinUntil(() => Array.TrueForAll(actions, action => ServerLog().Contains($"{action}: held")), LongestWait);
        Assert.True(areHeld, $"Not all of {string.Join(", ", actions)} have reached the server.");
    }

    public static string ServerLog()
    {
        string path = DataFolder.PathOf("server", "server.log");
        using var log = new StreamReader(new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.ReadWrite));
        return log.ReadToEnd();
    }

    /// <summary>Lets the game's time pass at once.</summary>
    public void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.1) GameLoop.Frame(0.1);
    }

    /// <summary>The labels of the buttons that stand in popups now.</summary>
    public static string[] Buttons => [.. World.FindAll<PopupButton>().Select(button => button.ButtonLabel.Value)];

    public static bool Offers(string key) => Buttons.Contains(LabelOf(key), StringComparer.CurrentCultureIgnoreCase);
    public static string LabelOf(string key) => BkLoc.T(key);

    public void Press(string key)
    {
        Until(() => Offers(key));
        World.FindAll<PopupButton>()
            .First(button => string.Equals(button.ButtonLabel.Value, LabelOf(key), StringComparison.OrdinalIgnoreCase)).ButtonComponent.Press();
        Until(() => !Offers(key));
    }

    /// <summary>Waits for the outcome of a request.</summary>
    public bool Ask(Action<Action, Action> request)
    {
        bool? outcome = null;
        request(() => outcome = true, () => outcome = false);
        Until(() => outcome != null);
        return outcome!.Value;
    }

    public void Dispose()
    {
        _log.Dispose();
        GameLoop.Reset();
        Services.Stop();
        BkUtilsApp.DeveloperFeatures = false; // what a run has set for its process is over with it
        _folder.Dispose();
    }

    private void Frame()
    {
        Thread.Sleep(1);
        var passed = Stopwatch.GetElapsedTime(_lastFrame);
        _lastFrame = Stopwatch.GetTimestamp();
        GameLoop.Frame(Math.Min(passed.TotalSeconds, LongestFrame) * Speed);
    }
}
