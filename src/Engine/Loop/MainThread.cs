using System.Collections.Concurrent;

namespace Klavern.Engine;

/// <summary>The queue of work that other threads hand to the main thread; it runs early in the next frame.</summary>
public static class MainThread
{
    private static readonly ConcurrentQueue<Action> Queue = new();

    public static void Post(Action action) => Queue.Enqueue(action);

    internal static void Clear() => Queue.Clear();

    /// <summary>Runs what is queued by now and no more, so that an action that posts another one cannot hold the frame.</summary>
    internal static void RunQueued()
    {
        for (int count = Queue.Count; count > 0 && Queue.TryDequeue(out var action); count--)
        {
            try { action(); }
            catch (Exception e) { EngineLog.Exception(e, "main thread queue"); }
        }
    }
}
