namespace Klavern.Engine;

public enum TweenClock { Scaled, Unscaled, FixedStep }

public enum LoopKind { Restart, BackAndForth, AddUp }

/// <summary>
/// A value on its way. It reads its start value when the motion begins, after the delay, and is first
/// advanced in the frame after the one that made it. When its target is destroyed it ends silently,
/// so nothing that must happen may hang on its end alone.
/// </summary>
public sealed class Tween
{
    /// <summary>The long frame after a load must not swallow a transition.</summary>
    private const double LongestAdvance = 0.25;

    private readonly Func<Action<float>> _begin;
    private readonly double _duration;
    private readonly long _madeInFrame = Clock.FrameCount;
    private Action<float>? _apply;
    private Action? _onStart, _onStep, _onEnd;
    private double _delay, _elapsed;
    private int _loops = 1;
    private LoopKind _loopKind;
    private Ease _ease = Engine.Ease.OutQuad;
    private TweenClock _clock;
    private bool _valueIsFinal;

    /// <param name="begin">Reads the start value and gives back what writes the value for a progress of 0..1.</param>
    internal Tween(ILiving? target, double seconds, Func<Action<float>> begin)
    {
        Target = target;
        _begin = begin;
        _duration = double.IsFinite(seconds) && seconds > 0 ? seconds : 0;
    }

    public bool IsRunning { get; private set; } = true;

    internal ILiving? Target { get; }
    internal TweenClock Clockwork => _clock;

    /// <summary>Waits on the tween's own clock before it starts.</summary>
    public Tween After(double seconds) { _delay = seconds; return this; }
    public Tween Ease(Ease ease) { _ease = ease; return this; }
    public Tween On(TweenClock clock) { _clock = clock; return this; }

    /// <summary>A count of -1 never ends.</summary>
    public Tween Loop(int count = -1, LoopKind kind = LoopKind.Restart) { _loops = count; _loopKind = kind; return this; }

    /// <summary>When the motion really starts, after the delay.</summary>
    public Tween OnStart(Action action) { _onStart += action; return this; }
    public Tween OnStep(Action action) { _onStep += action; return this; }
    public Tween OnEnd(Action action) { _onEnd += action; return this; }

    /// <summary>Stops where it is and runs no callback.</summary>
    public void Kill() => IsRunning = false;

    /// <summary>Jumps to the end and runs the completion.</summary>
    public void Complete()
    {
        if (!IsRunning) return;
        Begin();
        Write(_loopKind == LoopKind.BackAndForth && _loops > 0 && _loops % 2 == 0 ? 0 : LastProgress);
        End();
    }

    /// <summary>Stops and returns to the start value.</summary>
    public void Rewind()
    {
        IsRunning = false;
        _apply?.Invoke(0);
    }

    /// <summary>An end without a way is written in the call that makes the tween; the callbacks follow in the next frame.</summary>
    internal void WriteAtOnceIfInstant()
    {
        if (_duration > 0 || _delay > 0) return;
        Begin();
        Write(LastProgress);
        _valueIsFinal = true;
    }

    internal void Advance(double seconds)
    {
        if (!IsRunning || _madeInFrame >= Clock.FrameCount) return;
        if (Target is { IsAlive: false })
        {
            Kill();
            return;
        }
        try { Move(Math.Min(seconds, LongestAdvance)); }
        catch (Exception e)
        {
            Kill();
            EngineLog.Exception(e, "tween");
        }
    }

    private float LastProgress => _loopKind == LoopKind.AddUp && _loops > 0 ? _loops : 1;

    private void Move(double seconds)
    {
        _elapsed += seconds;
        double time = _elapsed - _delay;
        if (time < 0) return;
        Begin();
        if (!IsRunning) return;

        if (_duration <= 0 || (_loops >= 0 && time >= _duration * _loops))
        {
            if (!_valueIsFinal) Write(_loopKind == LoopKind.BackAndForth && _loops % 2 == 0 ? 0 : LastProgress);
            _onStep?.Invoke();
            if (IsRunning) End();
            return;
        }

        int loop = (int)(time / _duration);
        float t = (float)(time / _duration - loop);
        if (_loopKind == LoopKind.BackAndForth && loop % 2 == 1) t = 1 - t;
        Write(_ease.At(t) + (_loopKind == LoopKind.AddUp ? loop : 0));
        _onStep?.Invoke();
    }

    private void Begin()
    {
        if (_apply != null) return;
        _apply = _begin();
        _onStart?.Invoke();
    }

    private void Write(float progress) => _apply!(progress);

    private void End()
    {
        IsRunning = false;
        _onEnd?.Invoke();
    }
}
