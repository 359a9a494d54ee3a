namespace Klavern.Engine;

/// <summary>All running tweens, and the calls that wait for a moment of real time.</summary>
public static class Tweens
{
    private static readonly List<Tween> Running = [];

    /// <summary>Moves any value: see <see cref="Tween"/> for <paramref name="begin"/>.</summary>
    public static Tween Start(ILiving? target, double seconds, Func<Action<float>> begin)
    {
        var tween = new Tween(target, seconds, begin);
        Running.Add(tween);
        tween.WriteAtOnceIfInstant();
        return tween;
    }

    /// <summary>A number without a target: only its handle stops it. Linear unless told otherwise.</summary>
    public static Tween Number(double from, double to, double seconds, Action<double>? onValue) =>
        Start(null, seconds, () => t => onValue?.Invoke(t >= 1 ? to : from + (to - from) * t)).Ease(Ease.Linear);

    /// <summary>
    /// Calls after real time, also while the game is paused. The call belongs to no object and outlives
    /// scenes: whoever is called tests IsAlive. Calls due in one frame run in the order they were made.
    /// </summary>
    public static DelayedCall Call(double delaySeconds, Action action) => DelayedCall.Add(delaySeconds, action);

    /// <summary>Ends the tweens of the node and of its components, not those of its children.</summary>
    public static void KillTweens(this Node node) => ForEachOf(node, static tween => tween.Kill());

    public static void CompleteTweens(this Node node) => ForEachOf(node, static tween => tween.Complete());

    internal static void RunFrame()
    {
        DelayedCall.RunDue();
        int count = Running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = Running[i];
            if (tween.RunsOn != TweenClock.FixedStep)
                tween.Advance(tween.RunsOn == TweenClock.Scaled ? Clock.Delta : Clock.UnscaledDelta);
        }
        Running.RemoveAll(static tween => !tween.IsRunning);
    }

    internal static void RunFixedStep(double step)
    {
        int count = Running.Count;
        for (int i = 0; i < count; i++)
            if (Running[i].RunsOn == TweenClock.FixedStep) Running[i].Advance(step);
    }

    internal static void KillAll()
    {
        foreach (var tween in Running) tween.Kill();
        Running.Clear();
        DelayedCall.CancelAll();
    }

    private static void ForEachOf(Node node, Action<Tween> action)
    {
        foreach (var tween in Running.ToArray())
            if (tween.IsRunning && (tween.Target == node || tween.Target is Component component && component.Node == node))
                action(tween);
    }
}
