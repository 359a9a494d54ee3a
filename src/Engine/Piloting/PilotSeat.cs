using System.Diagnostics;

namespace Klavern.Engine;

/// <summary>
/// Lets a program outside play the game: it sends one step a line and gets "ok" or the reason of a failure for each.
/// Input takes the road of a player's. Only a start that asks for it opens the seat; it listens to nothing but its own
/// standard input.
/// </summary>
public sealed class PilotSeat : Component
{
    /// <summary>Marks the answers among whatever else the game prints.</summary>
    public const string AnswerMark = "pilot> ";

    private const double Patience = 10;

    private readonly PilotLog _log = new();
    private IEnumerator<string>? _step;
    private double _patience;
    private long _begun;

    /// <summary>Changes a setting of the game or its server by name; the game hands it in. Null when all went well.</summary>
    public static Func<string, string, string?> ChangeSetting { get; set; } = (name, _) => $"there is no setting '{name}'";

    public static PilotSeat Open()
    {
        var node = new Node("Pilot");
        node.KeepAcrossScenes();
        var seat = node.AddComponent<PilotSeat>();
        new Thread(seat.Listen) { IsBackground = true, Name = "pilot" }.Start();
        return seat;
    }

    protected override void OnCreate() => _log.Begin();
    protected override void OnDestroyed() => _log.End();

    private void Listen()
    {
        while (Console.In.ReadLine() is { } line) MainThread.Post(() => Begin(line));
        MainThread.Post(GameLoop.Quit);
    }

    private void Begin(string line)
    {
        try
        {
            var words = PilotLine.Split(line, out _patience);
            if (_patience <= 0) _patience = Patience;
            _begun = Stopwatch.GetTimestamp();
            _step = PilotSteps.Begin(words, _log).GetEnumerator();
        }
        catch (FormatException e) { Answer(e.Message); }
    }

    /// <summary>A step says each frame what it still waits for, until it is done or patience ends.</summary>
    protected override void OnFrame()
    {
        if (_step == null) return;
        try
        {
            if (!_step.MoveNext()) Answer(_log.TakeProblem());
            else if (Stopwatch.GetElapsedTime(_begun).TotalSeconds > _patience) Answer(_step.Current);
        }
        catch (PilotFailure failure) { Answer(failure.Message); }
    }

    private void Answer(string? problem)
    {
        _step = null;
        Console.Out.WriteLine(AnswerMark + (problem == null ? "ok" : "failed: " + problem.ReplaceLineEndings(" | ")));
        Console.Out.Flush();
    }
}

/// <summary>A step cannot succeed any more, however long it waits.</summary>
public sealed class PilotFailure(string message) : Exception(message);
