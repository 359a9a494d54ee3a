using System.Collections.Concurrent;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>A worker thread that does the SDK's longer jobs in order; each job's completion runs on the main thread, also when the job failed.</summary>
public sealed class VtBackgroundWorker : Component
{
    private readonly BlockingCollection<(Action Work, Action? Completion, TaskCompletionSource Done)> _jobs = [];
    private Thread? _thread;

    public bool IsWorkerThread => Thread.CurrentThread == _thread;

    public void ExecuteInBackground(Action work, Action? onComplete = null)
    {
        var done = new TaskCompletionSource();
        _jobs.Add((work, onComplete, done));
        Lockstep.Await(done.Task);
    }

    /// <summary>Runs work on the main thread: from the worker on the next frame, from any other thread at once.</summary>
    public void ExecuteInMainThread(Action work)
    {
        if (IsWorkerThread) MainThread.Post(() => RunHandedBack(work));
        else work();
    }

    protected override void OnCreate()
    {
        _thread = new Thread(Run) { IsBackground = true, Name = nameof(VtBackgroundWorker) };
        _thread.Start();
    }

    protected override void OnDestroyed() => _jobs.CompleteAdding();

    private static void RunHandedBack(Action work)
    {
        try { work(); }
        catch (Exception e) { EngineLog.Warning("Error executing work on main thread: " + e); }
    }

    private void Run()
    {
        foreach (var (work, completion, done) in _jobs.GetConsumingEnumerable())
        {
            try { work(); }
            catch (Exception e) { VtLogger.LogError($"Error running background task: {e}\n for job {work.Method}"); }
            if (completion != null) ExecuteInMainThread(completion);
            done.SetResult();
        }
    }
}
