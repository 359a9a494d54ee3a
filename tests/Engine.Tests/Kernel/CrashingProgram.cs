using System.Runtime.CompilerServices;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>A process that fails in the way and in the data folder that it is told, for <see cref="LogTests"/>.</summary>
internal static class CrashingProgram
{
    public const string Early = "before the log is open", Forgotten = "in a task that nobody waits for";

    private static void Main(string[] args)
    {
        string place = args[0];
        EngineLog.WatchForCrashes();
        DataFolder.Root = args[1];
        if (place != Early) EngineLog.OpenFile(DataFolder.PathOf("log.txt"));
        switch (place)
        {
            case "on a thread of its own": new Thread(Fail).Start(); break;
            case "on the thread pool": ThreadPool.QueueUserWorkItem(_ => Fail()); break;
            case "in a method that nobody can wait for": FailLater(); break;
            case Forgotten:
                Forget();
                EngineLog.AddLastFailures();
                return;
            default: Fail(); break;
        }
        Thread.Sleep(Timeout.Infinite);
    }

    private static void Fail() => throw new InvalidOperationException("A horse has thrown its rider.");

    /// <summary>A method of its own, and on this thread: nothing holds the task once it is over.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void Forget() => _ = FailAtOnce();

    private static async Task FailAtOnce()
    {
        await Task.CompletedTask;
        Fail();
    }

    private static async void FailLater()
    {
        await Task.Yield();
        Fail();
    }
}
