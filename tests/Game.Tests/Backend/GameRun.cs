using System.Diagnostics;
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern.Tests;

/// <summary>
/// The game without a window against the real local server, in a data folder of its own. <see cref="Restart"/> is a new
/// process on the same data.
/// </summary>
internal sealed class GameRun : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("klavern-game").FullName;
    private readonly List<string> _problems = [];
    private double _last;

    public GameRun(params string[] settings)
    {
        TestInterface.Use();
        RemoteSettings.Set("androidForceUpdateVersions", "");
        RemoteSettings.Set("androidRecUpdateVersions", "");
        DataFolder.Root = _folder;
        Services = new LocalServices(LaunchOptions.Parse([.. settings.SelectMany(setting => new[] { "--set", setting })]));
        Services.Start();
        EngineLog.Written += Note;
        Restart();
    }

    public LocalServices Services { get; }

    /// <summary>Game seconds for each real one.</summary>
    public double Speed { get; set; } = 1;

    /// <summary>Warnings and errors since the last question, missing texts aside.</summary>
    public List<string> TakeProblems()
    {
        List<string> taken = [.. _problems];
        _problems.Clear();
        return taken;
    }

    /// <summary>A process ends without a word, and another begins. With a stored preference only what was on the disk counts.</summary>
    public void Restart()
    {
        GameLoop.Reset();
        Preferences.Open(_folder);
        Clock.UtcNow = () => DateTime.UtcNow;
        VantorelSDK.Reset();
        ServerCache.Reset();
        UpdateScheduler.Reset();
        DynamicData.Reset();
        OnlineState.Reset();
        User.Reset();
        RemoteEnvironmentManager.Reset();
        PopupLoader.Reset();
        TutorialManager.Reset();
        Services.Connect();
        LocalAccounts.SignIn = (_, answer) => answer(null);
        _last = Stopwatch.GetTimestamp();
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

    public void Until(Func<bool> condition, double seconds = 10)
    {
        long start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(start).TotalSeconds > seconds)
                throw new TimeoutException("Waited in vain. The log: " + string.Join('\n', _problems));
            Frame();
        }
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
        World.FindAll<PopupButton>().First(button => string.Equals(button.ButtonLabel.Value, LabelOf(key), StringComparison.CurrentCultureIgnoreCase)).ButtonComponent.Press();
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
        EngineLog.Written -= Note;
        GameLoop.Reset();
        Services.Stop();
        DeleteFolder();
    }

    /// <summary>What still writes in the background may leave a file behind in the moment of deletion.</summary>
    private void DeleteFolder()
    {
        for (int tries = 0; Directory.Exists(_folder); tries++)
        {
            try { Directory.Delete(_folder, recursive: true); }
            catch (IOException) when (tries < 20) { Thread.Sleep(50); }
        }
    }

    private void Frame()
    {
        Thread.Sleep(1);
        long now = Stopwatch.GetTimestamp();
        GameLoop.Frame((now - _last) / Stopwatch.Frequency * Speed);
        _last = now;
    }

    private void Note(EngineLogLevel level, string message)
    {
        if (level != EngineLogLevel.Information && !message.Contains("Missing localization")) _problems.Add(message);
    }
}
