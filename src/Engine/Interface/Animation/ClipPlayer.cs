namespace Klavern.Engine;

/// <summary>Plays a clip: a layout whose <see cref="Timeline"/> tells when it is over.</summary>
public sealed class ClipPlayer : Component
{
    private Template? _clip;
    private Node? _playing;
    private DelayedCall? _emptyEnd;

    /// <summary>The clip has come to its end; not raised when it was stopped.</summary>
    public BkEvent OnEnded { get; set; } = new();

    /// <summary>For the next <see cref="Play"/>.</summary>
    public double Speed { get; set; } = 1;

    public bool IsPlaying => _playing is { IsAlive: true };

    /// <summary>False when there is no layout of that name.</summary>
    public bool Load(string layout)
    {
        Stop();
        _clip = Layouts.Template(layout);
        return _clip != null;
    }

    /// <summary>Starts that many seconds into the clip's first state. Without a clip it ends at once, on the next frame.</summary>
    public void Play(double from = 0)
    {
        Stop();
        _playing = _clip?.Instantiate(Node);
        if (_playing?.GetComponentInChildren<Timeline>() is { } timeline)
        {
            timeline.Speed = Speed;
            timeline.OnEnd += End;
            timeline.Play(timeline.CurrentState, from);
        }
        else _emptyEnd = Tweens.Call(0, End);
    }

    public void Stop()
    {
        _playing?.Destroy();
        _playing = null;
        _emptyEnd?.Cancel();
    }

    private void End()
    {
        if (!IsAlive) return;
        Stop();
        OnEnded.Raise();
    }
}
