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
    private static int _working;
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

    /// <summary>Hand in all work on other threads whose result the player sees; it must not wait for a frame. It costs nothing outside a piloted run.</summary>
    public static T Await<T>(T work) where T : Task
    {
        if (!IsOn) return work;
        Count(+1);
        work.ContinueWith(_ => Count(-1), TaskContinuationOptions.ExecuteSynchronously);
        return work;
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
        return length.TotalSeconds;
    }

    private static Action? TakeDueTimer()
    {
        lock (Gate) return Timers.TryPeek(out _, out long due) && due <= _ticks ? Timers.Dequeue() : null;
    }

    private static void WaitForWork()
    {
        lock (Gate)
            while (_working > 0)
            {
                if (Monitor.Wait(Gate, LongestWork)) continue;
                EngineLog.Error("A request or other work in the background does not end.");
                _working = 0;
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
