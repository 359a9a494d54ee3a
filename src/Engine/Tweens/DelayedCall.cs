/*
 * Keeps the waiting calls in one static list. Add appends a call, Cancel only marks it, and RunDue
 * invokes the due ones in list order, then removes the marked ones, run or cancelled.
 */
namespace Klavern.Engine;

/// <summary>A call at an absolute moment of real time, up to weeks ahead.</summary>
public sealed class DelayedCall
{
    private static readonly List<DelayedCall> Waiting = [];

    private readonly double _due;
    private readonly long _madeInFrame = Clock.FrameCount;
    private readonly Action _action;
    private bool _cancelled;

    private DelayedCall(double due, Action action)
    {
        _due = due;
        _action = action;
    }

    public void Cancel() => _cancelled = true;

    internal static DelayedCall Add(double delaySeconds, Action action)
    {
        var call = new DelayedCall(Clock.UnscaledTime + (double.IsNaN(delaySeconds) ? 0 : delaySeconds), action);
        Waiting.Add(call);
        return call;
    }

    internal static void RunDue()
    {
        // Counted before the loop, so a call added by an action waits for a later run. The second
        // bound ends the loop when an action empties the list through CancelAll.
        int count = Waiting.Count;
        for (int i = 0; i < count && i < Waiting.Count; i++)
        {
            var call = Waiting[i];
            if (call._cancelled || call._madeInFrame >= Clock.FrameCount || call._due > Clock.UnscaledTime) continue;
            call._cancelled = true;
            try { call._action(); }
            catch (Exception e) { EngineLog.Exception(e, "delayed call"); }
        }
        Waiting.RemoveAll(static call => call._cancelled);
    }

    internal static void CancelAll() => Waiting.Clear();
}
