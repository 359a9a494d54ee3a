namespace Klavern.Engine;

public enum TweenClock { Scaled, Unscaled, FixedStep }

public enum LoopKind { Restart, BackAndForth, AddUp }

/// <summary>
/// A tween: a value animated over time. It reads its start value when the motion begins, after the delay, and is first advanced in the frame after
/// the one that made it. When its target is destroyed it ends silently, so nothing that must happen may hang on its end alone.
/// </summary>
public sealed class Tween
{
    /// <summary>The most that a tween advances in one frame: the long frame after a load must not swallow a transition.</summary>
    private const double LongestAdvance = 0.25;

    private readonly Func<Action<float>> _begin;
    private readonly double _duration;
    private readonly long _madeInFrame = Clock.FrameCount;
    private Action<float>? _apply;
    private Action? _onStart, _onStep, _onEnd;
    private double _delay, _elapsed, _speed = 1;
    private int _loops = 1;
    private LoopKind _loopKind;
    private Ease _ease = Engine.Ease.OutQuad;
    private bool _hasStarted, _valueIsFinal, _springsBack;

    /// <param name="begin">Reads the start value and gives back what writes the value for a progress of 0..1.</param>
    internal Tween(ILiving? target, double seconds, Func<Action<float>> begin)
    {
        Target = target;
        _begin = begin;
        _duration = double.IsFinite(seconds) && seconds > 0 ? seconds : 0;
    }

    public bool IsRunning { get; private set; } = true;

    internal ILiving? Target { get; }
    internal TweenClock RunsOn { get; private set; }

    /// <summary>Waits on the tween's own clock before it starts.</summary>
    public Tween After(double seconds)
    {
        _delay = seconds;
        if (_valueIsFinal && seconds > 0) TakeBack();
        return this;
    }

    public Tween Ease(Ease ease) { _ease = ease; return this; }
    public Tween On(TweenClock clock) { RunsOn = clock; return this; }

    /// <summary>A count of -1 never ends.</summary>
    public Tween Loop(int count = -1, LoopKind kind = LoopKind.Restart) { _loops = count; _loopKind = kind; return this; }

    /// <summary>When the motion really starts, after the delay.</summary>
    public Tween OnStart(Action action) { _onStart += action; return this; }
    public Tween OnStep(Action action) { _onStep += action; return this; }
    public Tween OnEnd(Action action) { _onEnd += action; return this; }

    /// <summary>The way leads back to the start. Killed in the middle it goes there at once, or the target would stay bent.</summary>
    internal Tween SpringBack() { _springsBack = true; return this; }

    /// <summary>Stops where it is and runs no callback.</summary>
    public void Kill()
    {
        bool isUnderWay = IsRunning;
        IsRunning = false;
        if (isUnderWay && _springsBack && Target is not { IsAlive: false }) _apply?.Invoke(0);
    }

    /// <summary>Jumps to the end and runs the completion.</summary>
    public void Complete() => Guard(static (tween, _) =>
    {
        tween.Begin();
        if (tween.IsRunning) tween.Write(tween.LastProgress);
        tween.End();
    });

    /// <summary>Stops and returns to the start value.</summary>
    public void Rewind()
    {
        IsRunning = false;
        _apply?.Invoke(0);
    }

    /// <summary>An end without a way is written in the call that makes the tween; the callbacks follow in the next frame.</summary>
    internal void WriteAtOnceIfInstant()
    {
        if (_duration > 0) return;
        _valueIsFinal = true;
        Guard(static (tween, _) =>
        {
            tween._apply = tween._begin();
            tween.Write(1);
        });
    }

    /// <summary>Takes back the end value of an instant tween: a delay was asked for after all.</summary>
    private void TakeBack()
    {
        _valueIsFinal = false;
        Guard(static (tween, _) => tween.Write(0));
        _apply = null;
    }

    /// <summary>Sets place and speed, as for a clip that is joined late or runs slower.</summary>
    internal void Pace(double elapsed, double speed) => (_elapsed, _speed) = (elapsed, speed);

    internal void Advance(double seconds)
    {
        if (_madeInFrame < Clock.FrameCount) Guard(static (tween, step) => tween.Move(step), Math.Min(seconds, LongestAdvance) * _speed);
    }

    /// <summary>Runs a step of this tween. A failure ends this tween alone, and so does the end of its target.</summary>
    private void Guard(Action<Tween, double> step, double seconds = 0)
    {
        if (Target is { IsAlive: false }) Kill();
        if (!IsRunning) return;
        try { step(this, seconds); }
        catch (Exception e)
        {
            Kill();
            EngineLog.Exception(e, "tween");
        }
    }

    /// <summary>The progress at which the last loop ends: an even number of ways there and back ends where it began.</summary>
    private float LastProgress => _loopKind switch
    {
        LoopKind.AddUp when _loops > 0 => _loops,
        LoopKind.BackAndForth when _loops > 0 && _loops % 2 == 0 => 0,
        _ => 1,
    };

    private void Move(double seconds)
    {
        _elapsed += seconds;
        double time = _elapsed - _delay;
        if (time < 0) return;
        Begin();
        if (!IsRunning) return;

        if (_duration <= 0 || (_loops >= 0 && time >= _duration * _loops))
        {
            if (!_valueIsFinal) Write(LastProgress);
            Step();
            End();
            return;
        }

        int loop = (int)(time / _duration);
        float t = (float)(time / _duration - loop);
        if (_loopKind == LoopKind.BackAndForth && loop % 2 == 1) t = 1 - t;
        Write(_ease.At(t) + (_loopKind == LoopKind.AddUp ? loop : 0));
        Step();
    }

    private void Begin()
    {
        if (_hasStarted) return;
        _hasStarted = true;
        _apply ??= _begin();
        _onStart?.Invoke();
    }

    private void Write(float progress) => _apply!(progress);

    private void Step()
    {
        if (IsRunning) _onStep?.Invoke();
    }

    private void End()
    {
        if (!IsRunning) return;
        IsRunning = false;
        _onEnd?.Invoke();
    }
}
