using System.Diagnostics;
using System.Runtime.InteropServices;

/// <summary>What the calling thread has used of the processor; on Windows plain time, which is all it tells that finely.</summary>
internal static partial class ThreadTime
{
    private const int LinuxThreadTime = 3, MacThreadTime = 16;

    [StructLayout(LayoutKind.Sequential)]
    private struct TimeSpec
    {
        public long Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out TimeSpec time);

    public static double Milliseconds
    {
        get
        {
            if (OperatingSystem.IsWindows()) return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
            GetTime(OperatingSystem.IsMacOS() ? MacThreadTime : LinuxThreadTime, out var time);
            return time.Seconds * 1000.0 + time.Nanoseconds * 1e-6;
        }
    }
}
