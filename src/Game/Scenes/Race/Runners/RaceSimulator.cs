using Klavern.Engine;

namespace Klavern;

/// <summary>The clock of a replay. Pausing, fast forward and skipping all go through it, and it runs on past the finish.</summary>
public sealed class RaceSimulator : Component
{
    private static readonly EngineLogger Log = new("RaceSimulator");

    private readonly List<IRaceSimulationTickListener> _listeners = [];
    private double _finishTime;

    /// <summary>Whether the race has started; true in a pause, too.</summary>
    public bool IsPlaying { get; private set; }

    public double PlaybackSpeed { get; private set; }
    public double PlaybackTime { get; private set; }

    /// <param name="finishTime">The winner's.</param>
    public void Initialize(double finishTime)
    {
        _finishTime = finishTime;
        SetToPlaybackTime(0);
        SetPlaybackSpeed(1);
    }

    public void SubscribeToPlayback(IRaceSimulationTickListener listener)
    {
        if (_listeners.Contains(listener)) Log.Warning("A listener has tried to subscribe twice.  Ignoring.");
        else _listeners.Add(listener);
    }

    public void UnsubscribeFromPlayback(IRaceSimulationTickListener listener)
    {
        if (!_listeners.Remove(listener)) Log.Warning("A listener tried to unsubscribe without being subscribed.");
    }

    public void TogglePlayback(bool isPlaying) => IsPlaying = isPlaying;

    public void SetPlaybackSpeed(double newSpeed)
    {
        PlaybackSpeed = Math.Max(0, newSpeed);
        foreach (var listener in _listeners) listener.ChangePlaybackSpeed(PlaybackSpeed);
    }

    /// <summary>Seeks to that share of the winner's time.</summary>
    public void SetPlaybackPercentage(float pct) => SetToPlaybackTime(Math.Clamp(pct, 0, 1) * (float)_finishTime);

    protected override void OnFixedStep()
    {
        if (IsPlaying) SetToPlaybackTime(PlaybackTime + Clock.FixedStep * PlaybackSpeed);
    }

    private void SetToPlaybackTime(double time)
    {
        PlaybackTime = time;
        foreach (var listener in _listeners) listener.RenderPlayback(time);
    }
}
