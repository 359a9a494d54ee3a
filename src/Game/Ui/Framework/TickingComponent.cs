using Klavern.Engine;

namespace Klavern;

/// <summary>A component that can get a tick about once a second of game time.</summary>
public abstract class TickingComponent : Component
{
    public bool HasOneSecondTickTimer;

    /// <summary>The seconds since the last tick. It starts full, so the first tick comes on the next frame.</summary>
    private double _timer = 1;

    public int ElapsedSeconds { get; private set; }

    protected virtual void OnOneSecondTick() { }

    protected override void OnFrame()
    {
        if (!HasOneSecondTickTimer) return;
        _timer += Clock.Delta;
        if (_timer <= 1) return;
        _timer = 0;
        ElapsedSeconds++;
        OnOneSecondTick();
    }
}
