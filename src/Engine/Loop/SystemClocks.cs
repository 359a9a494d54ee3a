using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>The operating system's clocks, in seconds from an arbitrary start. On Windows the stopwatch stands in for both.</summary>
public static partial class SystemClocks
{
    /// <summary>A monotonic clock: it never jumps with the date, and also counts while the machine sleeps.</summary>
    internal static double Steady => Read(linuxId: 7, macId: 4); // CLOCK_BOOTTIME, CLOCK_MONOTONIC_RAW

    /// <summary>The processor time that the calling thread has used.</summary>
    public static double ThreadTime => Read(linuxId: 3, macId: 16); // CLOCK_THREAD_CPUTIME_ID

    private static double Read(int linuxId, int macId)
    {
        if (OperatingSystem.IsWindows()) return Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
        GetTime(OperatingSystem.IsMacOS() ? macId : linuxId, out var time);
        return time.Seconds + time.Nanoseconds * 1e-9;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    private readonly record struct TimeSpec(long Seconds, long Nanoseconds);
}
