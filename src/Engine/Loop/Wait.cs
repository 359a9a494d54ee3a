namespace Klavern.Engine;

/// <summary>What a coroutine yields; null means the next frame.</summary>
public abstract class Wait
{
    /// <summary>Waits until the finished picture of this frame can be read.</summary>
    public static readonly Wait EndOfFrame = new EndOfFrameWait();

    /// <summary>Scaled time; infinity never ends.</summary>
    public static Wait Seconds(double seconds) => new SecondsWait(Clock.Time + seconds);

    /// <summary>Unscaled time: it also ends while the game is paused.</summary>
    public static Wait RealSeconds(double seconds)
    {
        double end = Clock.UnscaledTime + seconds;
        return Until(() => Clock.UnscaledTime >= end);
    }

    public static Wait Until(Func<bool> condition) => new ConditionWait(condition);

    public abstract bool IsOver { get; }

    private sealed class EndOfFrameWait : Wait
    {
        public override bool IsOver => false;
    }

    private sealed class SecondsWait(double end) : Wait
    {
        public override bool IsOver => Clock.Time >= end;
    }

    private sealed class ConditionWait(Func<bool> condition) : Wait
    {
        public override bool IsOver => condition();
    }
}
