namespace Klavern.Engine;

/// <summary>
/// The game loop: one frame, in a fixed order that all components rely on. The window, the interface and the renderer plug into their steps; without
/// them the loop runs headless, as in tests.
/// </summary>
public static class GameLoop
{
    /// <summary>After a stall, at most this much game time is caught up with fixed steps.</summary>
    private const double LongestCatchUp = 1.0 / 3;

    /// <summary>In steps, not in time: else a change of the time scale would make what moves jump.</summary>
    private static double _stepsDue;

    public static event Action? PollInput;
    public static event Action? AfterFixedStep;
    public static event Action? Draw;
    public static event Action? Present;

    public static bool QuitRequested { get; private set; }

    /// <summary>Keeps random play going when it has said yes to leaving the game.</summary>
    internal static bool IgnoresQuit { get; set; }

    /// <summary>Ends the loop after the running frame.</summary>
    public static void Quit() => QuitRequested |= !IgnoresQuit;

    public static void Frame(double seconds)
    {
        Clock.BeginFrame(seconds);
        Run(PollInput);
        InputSystem.ReadSnapshot();
        Run(TouchRouter.Deliver);
        Run(Focus.ReadKeys);
        MainThread.RunQueued();
        Lifecycle.RunFirstFrames();
        RunFixedSteps();
        Lifecycle.RunFrames();
        Routines.RunFrame();
        Tweens.RunFrame();
        Lifecycle.RunLateFrames();
        Run(ImmediateGui.RunPass);
        LayoutPass.RunPending();
        Run(Draw);
        Routines.RunEndOfFrame();
        World.FlushDestroyed();
        Lifecycle.DropDead();
        Preferences.SaveWhenDue();
        Mixer.RunFrame();
        Run(Present);
    }

    private static void RunFixedSteps()
    {
        double step = Clock.FixedStep;
        if (step <= 0 || Clock.TimeScale <= 0) return;
        double stepsPerSecond = Clock.TimeScale / step;
        _stepsDue = Math.Min(_stepsDue + Clock.UnscaledDelta * stepsPerSecond, LongestCatchUp * stepsPerSecond + 1);
        while (_stepsDue >= 1 && Clock.TimeScale > 0)
        {
            _stepsDue--;
            Clock.InFixedStep = true;
            Lifecycle.RunFixedSteps();
            Tweens.RunFixedStep(step);
            Run(AfterFixedStep);
            Clock.InFixedStep = false;
        }
        Clock.FixedStepShare = Math.Min(1, _stepsDue);
    }

    private static void Run(Action? step)
    {
        try { step?.Invoke(); }
        catch (Exception e) { EngineLog.Exception(e, "frame"); }
    }

    /// <summary>For tests: an empty world and fresh clocks.</summary>
    public static void Reset()
    {
        HttpRequest.ForgetAll();
        Preferences.Close();
        MainThread.Clear();
        World.DestroyAll();
        Lifecycle.DropDead();
        Tweens.KillAll();
        InputSystem.Reset();
        TouchRouter.Reset();
        Focus.Clear();
        Singletons.Reset();
        Assets.RemoveStandIns();
        Clock.TimeScale = 1;
        Clock.FixedStep = 0.02;
        _stepsDue = 0;
        QuitRequested = false;
    }
}
