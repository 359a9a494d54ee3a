using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>A monotonic clock: real seconds that never jump with the date and also count while the machine sleeps.</summary>
internal static partial class SteadyClock
{
    private const int LinuxBootTime = 7, MacMonotonicRaw = 4;

    [StructLayout(LayoutKind.Sequential)]
    private struct TimeSpec
    {
        public long Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    /// <summary>On Windows the stopwatch itself counts through sleep.</summary>
    public static double Seconds
    {
        get
        {
            if (OperatingSystem.IsWindows()) return Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;
            GetTime(OperatingSystem.IsMacOS() ? MacMonotonicRaw : LinuxBootTime, out var time);
            return time.Seconds + time.Nanoseconds * 1e-9;
        }
    }
}
