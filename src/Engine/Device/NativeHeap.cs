using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>The heap of the native libraries, the graphics driver's included.</summary>
public static partial class NativeHeap
{
    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nuint padding);

    /// <summary>
    /// Gives freed pages back to the system, in the background. On Linux the gaps that freed textures leave between living ones
    /// would stay with the game, about ten megabytes more with every race.
    /// </summary>
    public static Task Trim()
    {
        if (!OperatingSystem.IsLinux()) return Task.CompletedTask;
        return Task.Run(static () =>
        {
            try { _ = TrimHeap(0); }
            catch (EntryPointNotFoundException) { } // not every C library keeps such gaps, or has the call
        });
    }
}
