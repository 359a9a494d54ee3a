namespace Klavern.Engine;

/// <summary>
/// Makes a piloted run deterministic, whatever the machine's speed. Every frame lasts the same game time, the date moves with the frames, and no
/// frame begins while work that the game waits for is under way: a request or a painted coat takes no time at all.
/// </summary>
public static class Lockstep
{
    public const double FrameSeconds = 1 / 30.0;

    /// <summary>In real time. Work that takes longer is given up on, and the frames go on without it.</summary>
    private static readonly TimeSpan LongestWork = TimeSpan.FromMinutes(4);

    private static readonly object Gate = new();
    private static readonly PriorityQueue<Action, long> Timers = new();

    /// <summary>Work that has ended, by its number, and how to tell the game. Until it is told, the work counts as under way.</summary>
    private static readonly PriorityQueue<Action, long> Endings = new();
    private static int _working;
    private static long _handedIn;
    private static long _ticks;
    private static TimeSpan _skipped;

    public static bool IsOn { get; private set; }

    /// <summary>The time of the machine that game and server run on; any thread may ask.</summary>
    public static DateTime UtcNow => IsOn ? new DateTime(Interlocked.Read(ref _ticks), DateTimeKind.Utc) : DateTime.UtcNow;

    public static void Begin(DateTime utc)
    {
        (IsOn, _ticks) = (true, utc.Ticks);
        Clock.UtcNow = () => UtcNow;
    }

    /// <summary>
    /// Hand in all work on other threads whose result the player sees, and ask or continue only the task that comes back: in a piloted run it ends
    /// between this frame and the next, however long the work took. Outside one it is the work itself. The work must wait neither for a frame nor for a
    /// task that came back from here.
    /// </summary>
    public static Task Await(Task work)
    {
        if (!IsOn) return work;
        var seen = new TaskCompletionSource();
        long number = Interlocked.Increment(ref _handedIn);
        Count(+1);
        work.ContinueWith(_ =>
        {
            lock (Gate)
            {
                Endings.Enqueue(() => seen.SetFromTask(work), number);
                Monitor.PulseAll(Gate);
            }
        }, TaskContinuationOptions.ExecuteSynchronously);
        return seen.Task;
    }

    /// <summary>Waits in game time while frames go on: for a server in this process that keeps a request waiting on purpose.</summary>
    /// <param name="abandoned">The game no longer waits for that request.</param>
    public static async Task Hold(TimeSpan span, CancellationToken abandoned)
    {
        var over = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        int isHeld = 1;
        After(span, () =>
        {
            Release();
            over.SetResult();
        });
        Count(-1);
        await using (abandoned.Register(Release)) await over.Task;

        void Release()
        {
            if (Interlocked.Exchange(ref isHeld, 0) == 1) Count(+1);
        }
    }

    /// <summary>Calls on the main thread, before the first frame that is so much later.</summary>
    internal static void After(TimeSpan span, Action call)
    {
        lock (Gate) Timers.Enqueue(call, UtcNow.Ticks + span.Ticks);
    }

    /// <summary>The next frame comes so much later, as if the machine had slept.</summary>
    internal static void Skip(TimeSpan span) => _skipped += span;

    /// <summary>Waits for the work under way and moves the clock; the seconds that the coming frame lasts.</summary>
    internal static double NextFrame()
    {
        WaitForWork();
        var length = TimeSpan.FromSeconds(FrameSeconds) + _skipped;
        _skipped = TimeSpan.Zero;
        Interlocked.Add(ref _ticks, length.Ticks);
        while (TakeDueTimer() is { } call) call();
        WaitForWork();
        MainThread.CloseQueue();
        return length.TotalSeconds;
    }

    private static Action? TakeDueTimer()
    {
        lock (Gate) return Timers.TryPeek(out _, out long due) && due <= _ticks ? Timers.Dequeue() : null;
    }

    /// <summary>Waits until all work has ended, and then tells the game in the order in which it was handed in.</summary>
    private static void WaitForWork()
    {
        while (TakeEnding() is { } tell) tell();
    }

    private static Action? TakeEnding()
    {
        lock (Gate)
        {
            while (Endings.Count < _working)
            {
                if (Monitor.Wait(Gate, LongestWork)) continue;
                EngineLog.Error("A request or other work in the background does not end.");
                _working = Endings.Count;
            }
            if (Endings.TryDequeue(out var ending, out _)) _working--;
            return ending;
        }
    }

    private static void Count(int change)
    {
        lock (Gate)
        {
            _working += change;
            Monitor.PulseAll(Gate);
        }
    }
}
