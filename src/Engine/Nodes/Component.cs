namespace Klavern.Engine;

/// <summary>
/// Behaviour on a node. The engine calls what a component overrides; an exception is logged and ends that callback alone.
/// </summary>
public abstract class Component : INested
{
    private bool _enabled = true;
    private bool _isShown;
    private List<Routine>? _routines;

    public Node Node { get; private set; } = null!;
    public bool IsAlive { get; private set; } = true;
    public bool IsCreated { get; private set; }
    public UiRect Rect => Node.Rect!;

    /// <summary>False stops frame callbacks and drag events; methods and event subscriptions go on.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (IsCreated && Node.ActiveInHierarchy) SetShown(value);
        }
    }

    public bool IsWithin(INested other) => other is Component component && Node.IsWithin(component.Node);

    public bool IsActiveAndEnabled => IsAlive && _enabled && Node.ActiveInHierarchy;

    /// <summary>Whether its routines go on; on an inactive node they rest.</summary>
    internal bool RunsRoutines => IsAlive && Node.ActiveInHierarchy;

    /// <summary>Its first-frame callback is still to come, and no other frame callback may overtake it.</summary>
    internal bool AwaitsFirstFrame { get; set; }

    internal bool TakesFrames => !AwaitsFirstFrame && IsActiveAndEnabled;

    /// <summary>Once, when the node is first active; its whole subtree and all layout fields stand by then.</summary>
    protected virtual void OnCreate() { }
    /// <summary>Once, in a frame after the one of creation.</summary>
    protected virtual void OnFirstFrame() { }
    protected virtual void OnFrame() { }
    protected virtual void OnFixedStep() { }
    /// <summary>After all frame callbacks, routines and tweens of the frame.</summary>
    protected virtual void OnLateFrame() { }
    protected virtual void OnEnabled() { }
    protected virtual void OnDisabled() { }
    /// <summary>Once, at the end of the frame that destroyed the component. Not called when it was never created.</summary>
    protected virtual void OnDestroyed() { }
    protected virtual void OnWindowFocus(bool hasFocus) { }
    protected virtual void OnWindowPause(bool isPaused) { }

    /// <summary>Runs the first step at once. On an inactive node, or after its end, it is logged and starts nothing.</summary>
    public Routine? StartRoutine(IEnumerator<Wait?> steps)
    {
        if (!RunsRoutines)
        {
            EngineLog.Error($"A routine of {GetType().Name} cannot start: '{Node}' is inactive or gone.");
            return null;
        }
        var routine = new Routine(steps, this);
        (_routines ??= []).Add(routine);
        Routines.Start(routine);
        return routine;
    }

    public void StopRoutines()
    {
        if (_routines == null) return;
        foreach (var routine in _routines.ToArray()) routine.Stop();
        _routines.Clear();
    }

    internal void Forget(Routine routine) => _routines?.Remove(routine);

    /// <summary>A call on scaled time that dies with the component.</summary>
    public Routine? CallAfter(double seconds, Action action)
    {
        return StartRoutine(Steps());

        IEnumerator<Wait?> Steps()
        {
            yield return Wait.Seconds(seconds);
            action();
        }
    }

    /// <summary>A call on real time that dies with the component; it also comes while the game is paused or the node is inactive.</summary>
    public DelayedCall CallAfterUnscaled(double seconds, Action action) => Tweens.Call(seconds, () =>
    {
        if (IsAlive) action();
    });

    /// <summary>Removes this component alone; its node stays.</summary>
    public void Destroy()
    {
        if (!IsAlive) return;
        Node.RemoveComponent(this);
        MarkDead();
        World.QueueDestroyed(this);
    }

    internal void Attach(Node node) => Node = node;

    internal void OnNodeActivated()
    {
        if (!IsCreated)
        {
            IsCreated = true;
            Lifecycle.Register(this);
            Guard(OnCreate);
        }
        if (_enabled && Node.ActiveInHierarchy) SetShown(true);
    }

    internal void OnNodeDeactivated() => SetShown(false);

    private void SetShown(bool shown)
    {
        if (_isShown == shown || !IsAlive) return;
        _isShown = shown;
        Guard(shown ? OnEnabled : OnDisabled);
    }

    internal void MarkDead() => IsAlive = false;

    internal void RunDestroyed()
    {
        StopRoutines();
        if (!IsCreated) return;
        if (_isShown) Guard(OnDisabled);
        _isShown = false;
        Guard(OnDestroyed);
    }

    internal void RunFirstFrame()
    {
        AwaitsFirstFrame = false;
        Guard(OnFirstFrame);
    }

    // Written out, since a delegate for each component would be garbage in every frame.
    internal void RunFrame() { try { OnFrame(); } catch (Exception e) { Report(e); } }
    internal void RunFixedStep() { try { OnFixedStep(); } catch (Exception e) { Report(e); } }
    internal void RunLateFrame() { try { OnLateFrame(); } catch (Exception e) { Report(e); } }

    internal void RunWindowFocus(bool hasFocus) => Guard(() => OnWindowFocus(hasFocus));
    internal void RunWindowPause(bool isPaused) => Guard(() => OnWindowPause(isPaused));

    private void Guard(Action callback)
    {
        try { callback(); }
        catch (Exception e) { Report(e); }
    }

    private void Report(Exception e) => EngineLog.Exception(e, $"{GetType().Name} on '{Node}'");
}
