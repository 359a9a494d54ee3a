namespace Klavern.Engine;

/// <summary>
/// One layer of an animator: states of which one is current; what was left goes on below it until the new one has blended in. Layers lie on top of
/// each other: the first moves the whole body, later ones parts of it.
/// </summary>
public sealed class AnimationLayer
{
    private readonly List<Transition> _transitions = [];
    private readonly List<PlayingClip> _playing = [];

    public AnimationState? Current { get; private set; }

    /// <summary>From the bottom up; each covers what lies below it by its weight.</summary>
    public IReadOnlyList<PlayingClip> Playing => _playing;

    /// <summary>
    /// Adds a transition from any state, taken as soon as <paramref name="condition"/> holds. It may use up a trigger, so it is asked only when no
    /// earlier transition was taken.
    /// </summary>
    public AnimationLayer When(Func<Animator, bool> condition, Func<Animator, AnimationState?> next)
    {
        _transitions.Add(new Transition(condition, next));
        return this;
    }

    /// <summary>Starts in a state without blending.</summary>
    public void Start(AnimationState? state)
    {
        Current = state;
        _playing.Clear();
        if (state != null) _playing.Add(new PlayingClip(state) { Weight = 1 });
    }

    /// <summary>Puts the current clip that share of its length ahead.</summary>
    public void Shift(double share)
    {
        if (Current is { Clip.Loops: true }) _playing[^1].Time = (_playing[^1].Time + share * Current.Clip.Length) % Current.Clip.Length;
    }

    internal void Advance(Animator animator, double seconds, double blendSeconds)
    {
        foreach (var transition in _transitions)
        {
            if (!transition.Condition(animator)) continue;
            Enter(transition.Next(animator), animator);
            break;
        }
        foreach (var playing in _playing) playing.Advance(seconds, blendSeconds);
        if (Current?.Next != null && _playing[^1].HasEnded)
        {
            var left = Current;
            left.OnExit?.Invoke(animator);
            Push(left.Next(animator));
        }
        DropCovered();
    }

    private void Enter(AnimationState? state, Animator animator)
    {
        Current?.OnExit?.Invoke(animator);
        Push(state);
    }

    private void Push(AnimationState? state)
    {
        var left = Current;
        Current = state;
        if (state != null)
        {
            var next = new PlayingClip(state);
            if (state.KeepsStride && left is { KeepsStride: true }) next.Time = _playing[^1].Time / left.Clip.Length * state.Clip.Length;
            _playing.Add(next);
        }
        else foreach (var playing in _playing) playing.FadesOut = true;
    }

    private void DropCovered()
    {
        int top = _playing.FindLastIndex(playing => playing is { Weight: >= 1, FadesOut: false });
        if (top > 0) _playing.RemoveRange(0, top);
        _playing.RemoveAll(static playing => playing is { FadesOut: true, Weight: <= 0 });
    }

    private readonly record struct Transition(Func<Animator, bool> Condition, Func<Animator, AnimationState?> Next);
}
