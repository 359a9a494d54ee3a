namespace Klavern.Engine;

/// <summary>The engine's clocks, in seconds and double precision.</summary>
public static class Clock
{
    private static double _timeScale = 1;

    /// <summary>Length of the running frame in real time; never clamped.</summary>
    public static double UnscaledDelta { get; private set; }

    /// <summary>Length of the running frame in game time: real time x time scale. Inside fixed steps, the step.</summary>
    public static double Delta => InFixedStep ? FixedStep : UnscaledDelta * _timeScale;

    /// <summary>Game time since the start.</summary>
    public static double Time { get; private set; }

    /// <summary>Real seconds since the start, as of this frame; what a sleeping machine missed counts too.</summary>
    public static double UnscaledTime { get; private set; }

    public static long FrameCount { get; private set; }

    /// <summary>0 pauses: fixed steps, scaled tweens and scaled waits stand still.</summary>
    public static double TimeScale
    {
        get => _timeScale;
        set => _timeScale = Math.Max(0, value);
    }

    /// <summary>Length of a fixed step in game time; with 0 no step runs.</summary>
    public static double FixedStep { get; set; } = 0.02;

    /// <summary>Interpolation between two fixed steps: the share of a step that has passed since the last one.</summary>
    public static double FixedStepShare { get; internal set; }

    internal static bool InFixedStep { get; set; }

    /// <summary>The machine's UTC time, which the game's own is counted from; tests replace it.</summary>
    public static Func<DateTime> UtcNow
    {
        get => BkDateTime.DeviceClock;
        set => BkDateTime.DeviceClock = value;
    }

    internal static void BeginFrame(double seconds)
    {
        FrameCount++;
        UnscaledDelta = seconds;
        UnscaledTime += seconds;
        Time += seconds * _timeScale;
    }
}
