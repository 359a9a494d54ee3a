using System.Reflection;

namespace Klavern.Engine;

/// <summary>
/// The game's remote control. A program outside plays it: it sends one step a line and gets "ok" or the reason of a failure for each. Input takes the
/// road of a player's, and between two steps the game stands still. Only a start that asks for it opens the seat; it listens to nothing but its own
/// standard input.
/// </summary>
public sealed class PilotSeat : Component
{
    /// <summary>
    /// Prefixes of the lines that are meant for the program outside, among whatever else the game prints: answers, each layout when it is first
    /// built, what was measured and what was found.
    /// </summary>
    public const string AnswerMark = "pilot> ", LayoutMark = "pilot built> ", FigureMark = "pilot measured> ", FindingMark = "pilot found> ";

    /// <summary>In seconds of the game.</summary>
    private const double Patience = 10;

    private static readonly TimeSpan LongestUnknownWork = TimeSpan.FromMinutes(2);

    private readonly HashSet<string> _builtLayouts = [];
    private readonly PilotLog _log = new();
    private PilotSteps _steps = null!;
    private IEnumerator<string>? _step;
    private double _patience;
    private int _frames;
    private bool _hadGrace;

    /// <param name="game">Its <see cref="PilotAid"/> classes are used.</param>
    /// <param name="changeSetting">For all settings that no aid knows. Null when all went well.</param>
    public static void Open(Assembly game, Func<string, string, string?> changeSetting)
    {
        SpeakUtf8();
        var node = new Node("Pilot");
        node.KeepAcrossScenes();
        var seat = node.AddComponent<PilotSeat>();
        var aids = game.GetTypes().Where(type => type.IsSubclassOf(typeof(PilotAid))).Select(type => (PilotAid)Activator.CreateInstance(type)!);
        seat._steps = new PilotSteps(seat._log, [.. aids], changeSetting);
        GameWindow.ChangeFocus(true);
    }

    /// <summary>Both sides do, whatever letters this machine's console has.</summary>
    private static void SpeakUtf8()
    {
        Console.SetIn(new StreamReader(Console.OpenStandardInput()));
        Console.SetOut(new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true });
        Console.SetError(new StreamWriter(Console.OpenStandardError()) { AutoFlush = true });
    }

    protected override void OnCreate()
    {
        _log.Begin();
        Layouts.Built += ReportLayout;
    }

    protected override void OnDestroyed()
    {
        _log.End();
        Layouts.Built -= ReportLayout;
    }

    /// <summary>A step says each frame what it still waits for, until it is done or patience ends.</summary>
    protected override void OnFrame()
    {
        try
        {
            if (_step == null && !BeginNextStep()) return;
            _steps.TapWhatIsAlwaysTapped();
            if (!_step!.MoveNext()) Answer(_log.TakeProblem());
            else if (_step.Current != PilotSteps.TakesItsTime && ++_frames * Lockstep.FrameSeconds > _patience && !GetsGrace()) Answer(_step.Current);
        }
        catch (Exception e) when (e is PilotFailure or FormatException) { Answer(e.Message); }
        catch (Exception e) { Answer(e.ToString()); }
    }

    private bool BeginNextStep()
    {
        if (Console.In.ReadLine() is not { } line)
        {
            GameLoop.Quit();
            return false;
        }
        var words = PilotLine.Split(line, out _patience);
        if (_patience <= 0) _patience = Patience;
        (_frames, _hadGrace) = (0, false);
        _step = _steps.Begin(words).GetEnumerator();
        return true;
    }

    /// <summary>Work that nobody handed to <see cref="Lockstep.Await"/> may be what the step waits for: it gets one more try after that.</summary>
    private bool GetsGrace()
    {
        if (_hadGrace) return false;
        (_frames, _hadGrace) = (0, true);
        bool wasBusy = false;
        for (var end = DateTime.UtcNow + LongestUnknownWork; AreWorkersBusy() && DateTime.UtcNow < end; Thread.Sleep(50)) wasBusy = true;
        return wasBusy;
    }

    private static bool AreWorkersBusy()
    {
        ThreadPool.GetMaxThreads(out int all, out _);
        ThreadPool.GetAvailableThreads(out int free, out _);
        return free < all;
    }

    private void ReportLayout(string path)
    {
        if (_builtLayouts.Add(path)) Console.Out.WriteLine(LayoutMark + path);
    }

    /// <summary>An "ok" tells the time, so that the next start on the same data can go on from there.</summary>
    private void Answer(string? problem)
    {
        _step = null;
        Console.Out.WriteLine(AnswerMark + (problem == null ? $"ok {Lockstep.UtcNow:O}" : "failed: " + problem.ReplaceLineEndings(" | ")));
        Console.Out.Flush();
    }
}

/// <summary>Thrown when a step cannot succeed any more, however long it waits.</summary>
public sealed class PilotFailure(string message) : Exception(message);
