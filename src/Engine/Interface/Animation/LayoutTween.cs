using System.Numerics;

namespace Klavern.Engine;

public enum Tweened { Place, Scale, Rotation, Alpha, Fill }

/// <summary>
/// A tween described in a layout file. It starts with its node, with the state of the <see cref="Timeline"/> that it names, or when code restarts it;
/// each time from the same beginning.
/// </summary>
public sealed class LayoutTween : Component
{
    private Tween? _running;
    private Vector3? _rest;

    /// <summary>What moves; without one, the tween's own node.</summary>
    public Node? Target;

    public Tweened What;

    /// <summary>Where it begins; without one, where the layout put it. Alpha and fill are written as one number.</summary>
    public Vector3? From;

    /// <summary>Where it ends; without one, where the layout put it.</summary>
    public Vector3? To;

    public float Seconds = 0.3f, Delay;
    public Ease Ease = Ease.OutQuad;

    /// <summary>A motion of the theme ("meter", "reward"), in place of seconds and ease.</summary>
    public string Motion = "";

    /// <summary>-1 never ends.</summary>
    public int Loops = 1;
    public LoopKind LoopKind;

    /// <summary>Goes on while the game's time stands still.</summary>
    public bool RunsWhilePaused;

    /// <summary>The timeline's state it belongs to; without one it plays whenever its node appears.</summary>
    public string State = "";

    public void Restart()
    {
        Stop();
        _rest ??= Value;
        var (from, to) = (From ?? _rest.Value, To ?? _rest.Value);
        Value = from;
        var (seconds, ease) = Motion.Length > 0 ? Engine.Motion.Named(Motion) : new Motion(Seconds, Ease);
        _running = Tweens.Start(this, seconds, () => t => Value = from + (to - from) * t)
            .After(Delay).Ease(ease).Loop(Loops, LoopKind).On(RunsWhilePaused ? TweenClock.Unscaled : TweenClock.Scaled);
    }

    internal void Restart(double elapsed, double speed)
    {
        Restart();
        _running!.Pace(elapsed, speed);
    }

    public void Stop() => _running?.Kill();

    /// <summary>Jumps to its end, if it has one.</summary>
    internal void Finish()
    {
        if (Loops >= 0) _running?.Complete();
    }

    protected override void OnEnabled()
    {
        if (State.Length == 0) Restart();
    }

    protected override void OnDisabled()
    {
        if (State.Length == 0) Stop();
    }

    private Vector3 Value
    {
        get => What switch
        {
            Tweened.Place => Moved.LocalPosition,
            Tweened.Scale => Moved.LocalScale,
            Tweened.Rotation => Moved.LocalEulerAngles,
            Tweened.Alpha => new Vector3(Moved.GetComponent<CanvasGroup>()?.Alpha ?? Moved.GetComponent<Graphic>()?.Color.A ?? 1),
            _ => new Vector3(Moved.GetComponent<Image>()?.FillAmount ?? 1),
        };
        set
        {
            if (!Moved.IsAlive) return;
            switch (What)
            {
                case Tweened.Place: Moved.LocalPosition = value; break;
                case Tweened.Scale: Moved.LocalScale = value; break;
                case Tweened.Rotation: Moved.LocalEulerAngles = value; break;
                case Tweened.Alpha when Moved.GetComponent<CanvasGroup>() is { } group: group.Alpha = value.X; break;
                case Tweened.Alpha when Moved.GetComponent<Graphic>() is { } graphic: graphic.Color = graphic.Color.WithAlpha(value.X); break;
                case Tweened.Fill when Moved.GetComponent<Image>() is { } image: image.FillAmount = value.X; break;
            }
        }
    }

    private Node Moved => Target ?? Node;
}
