using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>
/// The stopwatch for hitches: what a frame costs the main thread, without the drawing of 3D scenes and the wait for the screen.
/// On Linux it counts processor time, so a busy machine changes it little.
/// </summary>
internal static partial class OwnTime
{
    private const int ThreadClock = 3;

    private static double _since, _frame, _longest;

    /// <summary>Of all frames since the last call, in seconds.</summary>
    public static double TakeLongestFrame()
    {
        double longest = _longest;
        _longest = 0;
        return longest;
    }

    public static void Start()
    {
        if (Lockstep.IsOn) _since = Now();
    }

    public static void Stop()
    {
        if (Lockstep.IsOn) _frame += Now() - _since;
    }

    public static void EndFrame()
    {
        Stop();
        (_longest, _frame) = (Math.Max(_longest, _frame), 0);
    }

    private static double Now() =>
        OperatingSystem.IsLinux() && ReadClock(ThreadClock, out var time) == 0 ? time.Seconds + time.Nanoseconds / 1e9 : Stopwatch.GetElapsedTime(0).TotalSeconds;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out Reading time);

    private readonly record struct Reading(nint Seconds, nint Nanoseconds);
}
