namespace Klavern.Engine;

/// <summary>
/// An animation state machine, described in a layout file. Entering a state restarts the <see cref="LayoutTween"/>s below the timeline that carry its
/// name.
/// </summary>
public sealed class Timeline : Component
{
    private TimelineState? _state;
    private double _time;
    private bool _isOver;

    /// <summary>The first one is the state it starts in.</summary>
    public List<TimelineState> States = [];

    public List<TimelineTrigger> Triggers = [];
    public List<TimelineEvent> Events = [];

    /// <summary>Goes on while the game's time stands still.</summary>
    public bool RunsWhilePaused;

    /// <summary>The name of an event inside the running state.</summary>
    public BkEvent<string> OnEvent { get; set; } = new();

    /// <summary>A state that nothing follows has run out.</summary>
    public BkEvent OnEnd { get; set; } = new();

    /// <summary>Set it before a state is entered.</summary>
    public double Speed { get; set; } = 1;

    public string CurrentState => _state?.Name ?? "";

    /// <summary>Jumps to the state's beginning; what the old state still moves stops where it is.</summary>
    /// <param name="from">Seconds into the state.</param>
    public void Play(string state, double from = 0)
    {
        if (States.Find(known => known.Name == state) is not { } next)
        {
            EngineLog.Warning($"The timeline '{Node}' has no state '{state}'.");
            return;
        }
        foreach (var tween in TweensOf(_state)) tween.Stop();
        (_state, _time, _isOver) = (next, from, false);
        foreach (var tween in TweensOf(next)) tween.Restart(from, Speed);
        Tell(double.NegativeInfinity, 0);
    }

    /// <summary>Starts the state that the trigger stands for; others are ignored.</summary>
    public void SetTrigger(string name)
    {
        if (Triggers.Find(known => known.Name == name) is { } trigger) Play(trigger.State);
    }

    protected override void OnCreate()
    {
        if (_state == null && States.Count > 0) Play(States[0].Name);
    }

    protected override void OnFrame()
    {
        if (_state is not { } state || _isOver) return;
        double before = _time;
        _time += (RunsWhilePaused ? Clock.UnscaledDelta : Clock.Delta) * Speed;
        Tell(before, _time);
        if (_state != state || _time < state.Seconds) return;
        _isOver = true;
        if (state.Next == null)
        {
            OnEnd.Raise();
            return;
        }
        foreach (var tween in TweensOf(state)) tween.Finish();
        Play(state.Next);
    }

    private IEnumerable<LayoutTween> TweensOf(TimelineState? state) =>
        Node.GetComponentsInChildren<LayoutTween>(includeInactive: true).Where(tween => tween.State == state?.Name);

    private void Tell(double after, double until)
    {
        var state = _state;
        foreach (var moment in Events)
            if (_state == state && moment.State == state!.Name && moment.Seconds > after && moment.Seconds <= until) OnEvent.Raise(moment.Name);
    }
}
