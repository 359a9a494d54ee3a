using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// One snapshot of pointer and keyboard for each frame. The window's devices, the pilot and the tests all
/// report through the Inject methods, so there is one road for all input. A press and a release that arrive
/// together are spread over two frames and never lost.
/// </summary>
public static class InputSystem
{
    private enum Kind { Move, Press, Release, Leave, Wheel, KeyDown, KeyUp, Text, EndOfFrame }

    private readonly record struct Report(Kind Kind, Vector2 Position = default, Key Key = default, string Text = "");

    private static readonly Queue<Report> Reports = new();

    public static Pointer Pointer { get; } = new();

    public static int TouchCount => Pointer.Phase == PointerPhase.Hovering ? 0 : 1;

    /// <summary>Set by whoever wants to read pinches; the wheel stands for them.</summary>
    public static bool MultiTouch { get; set; }

    /// <summary>Notches turned in this frame; positive away from the user.</summary>
    public static Vector2 Wheel { get; private set; }

    public static void InjectMove(Vector2 position) => Reports.Enqueue(new Report(Kind.Move, position));

    public static void InjectPress(Vector2 position)
    {
        InjectMove(position);
        Reports.Enqueue(new Report(Kind.Press));
    }

    public static void InjectRelease() => Reports.Enqueue(new Report(Kind.Release));

    /// <summary>The pointer left the window.</summary>
    public static void InjectLeave() => Reports.Enqueue(new Report(Kind.Leave));

    public static void InjectWheel(Vector2 notches) => Reports.Enqueue(new Report(Kind.Wheel, notches));
    public static void InjectKeyDown(Key key) => Reports.Enqueue(new Report(Kind.KeyDown, Key: key));
    public static void InjectKeyUp(Key key) => Reports.Enqueue(new Report(Kind.KeyUp, Key: key));

    public static void InjectKey(Key key)
    {
        InjectKeyDown(key);
        InjectKeyUp(key);
    }

    /// <summary>Finished characters, as a keyboard or an input method delivers them.</summary>
    public static void InjectText(string text) => Reports.Enqueue(new Report(Kind.Text, Text: text));

    /// <summary>A press and release in the middle of a node; it takes two frames.</summary>
    public static void InjectTap(Node node)
    {
        InjectPress(node.Rect?.WorldCenter ?? throw new ArgumentException($"'{node}' has no place on the canvas."));
        InjectRelease();
    }

    /// <summary>Press, move evenly and release, with one report for each of the given frames.</summary>
    public static void InjectDrag(Vector2 from, Vector2 to, int frames)
    {
        InjectPress(from);
        for (int i = 1; i <= frames; i++)
        {
            InjectMove(Vector2.Lerp(from, to, (float)i / frames));
            Reports.Enqueue(new Report(Kind.EndOfFrame));
        }
        InjectRelease();
    }

    /// <summary>True while reported input still waits for its frame.</summary>
    public static bool IsBusy => Reports.Count > 0;

    internal static void ReadSnapshot()
    {
        Keys.BeginFrame();
        Wheel = Vector2.Zero;
        var before = Pointer.Position;
        bool wasTouching = Pointer.IsTouching;
        Pointer.Phase = wasTouching ? PointerPhase.Resting : PointerPhase.Hovering;

        while (Reports.TryPeek(out var report) && !ComesTooEarly(report))
        {
            Apply(Reports.Dequeue());
            if (report.Kind == Kind.EndOfFrame) break;
        }

        if (Pointer.Position != before) Pointer.MovedAt = Clock.UnscaledTime;
        Pointer.Delta = Pointer.Phase == PointerPhase.Began ? Vector2.Zero : Pointer.Position - before;
        if (Pointer.Phase == PointerPhase.Resting && Pointer.Delta != Vector2.Zero) Pointer.Phase = PointerPhase.Moved;
    }

    /// <summary>
    /// True when a report has to wait for the next frame. A frame shows one edge of the button and of each key, and a press or release where it
    /// happened. Commands and typed text wait for each other: a letter after Backspace must not be deleted by it, nor Control be let go before its V
    /// counts.
    /// </summary>
    private static bool ComesTooEarly(Report report) => report.Kind switch
    {
        Kind.Press or Kind.Release or Kind.Move or Kind.Leave => Pointer.Phase is PointerPhase.Began or PointerPhase.Ended,
        Kind.KeyDown => Keys.HasCommand || Keys.WasReleased(report.Key) || report.Key >= Key.Escape && Keys.Text.Length > 0,
        Kind.KeyUp => Keys.HasCommand || Keys.WasPressed(report.Key),
        Kind.Text => Keys.HasCommand,
        _ => false,
    };

    private static void Apply(Report report)
    {
        switch (report.Kind)
        {
            case Kind.Move:
                Pointer.Position = report.Position;
                Pointer.IsPresent = true;
                break;
            case Kind.Press when !Pointer.IsTouching:
                Pointer.Phase = PointerPhase.Began;
                Pointer.Start = Pointer.Position;
                break;
            case Kind.Release when Pointer.IsTouching:
                Pointer.Phase = PointerPhase.Ended;
                break;
            case Kind.Leave:
                Pointer.IsPresent = false;
                break;
            case Kind.Wheel:
                Wheel += report.Position;
                break;
            case Kind.KeyDown:
                Keys.Press(report.Key);
                break;
            case Kind.KeyUp:
                Keys.Release(report.Key);
                break;
            case Kind.Text:
                Keys.Type(report.Text);
                break;
        }
    }

    internal static void Reset()
    {
        Reports.Clear();
        Keys.Reset();
        Pointer.Phase = PointerPhase.Hovering;
        (Pointer.IsPresent, Pointer.MovedAt) = (false, double.NegativeInfinity);
        Pointer.Position = Pointer.Delta = Wheel = Vector2.Zero;
        MultiTouch = false;
    }
}
