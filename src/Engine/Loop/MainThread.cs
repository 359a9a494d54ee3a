using System.Collections.Concurrent;

namespace Klavern.Engine;

/// <summary>The queue of work that other threads hand to the main thread; it runs early in the next frame.</summary>
public static class MainThread
{
    private static readonly ConcurrentQueue<Action> Queue = new();
    private static int? _due;

    public static void Post(Action action) => Queue.Enqueue(action);

    internal static void Clear() => Queue.Clear();

    /// <summary>For a piloted run, before each frame: what comes later waits for the next one, also when a fast machine has it before this one looks.</summary>
    internal static void CloseQueue() => _due = Queue.Count;

    /// <summary>Runs what is queued by now and no more, so that an action that posts another one cannot hold the frame.</summary>
    internal static void RunQueued()
    {
        for (int count = _due ?? Queue.Count; count > 0 && Queue.TryDequeue(out var action); count--)
        {
            try { action(); }
            catch (Exception e) { EngineLog.Exception(e, "main thread queue"); }
        }
    }
}
