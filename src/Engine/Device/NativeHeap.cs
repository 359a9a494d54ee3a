using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>The heap of the native libraries, which holds all textures where no graphics card draws. Only Linux needs help with it.</summary>
public static partial class NativeHeap
{
    /// <summary>The C library's numbers for its settings.</summary>
    private const int TrimThreshold = -1, MapThreshold = -3;

    private const int LargeBlock = 1 << 20, MostAtRest = 32 << 20;

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int Set(int setting, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int TrimHeap(nuint padding);

    /// <summary>
    /// Gives large blocks memory of their own, which the system gets back as soon as they are freed. By itself the C library stops doing so after the first
    /// few, and the gaps between textures then cost two hundred megabytes. To be called before any are made.
    /// </summary>
    public static void SeparateLargeBlocks() => Try(static () =>
    {
        _ = Set(MapThreshold, LargeBlock);
        _ = Set(TrimThreshold, MostAtRest);
    });

    /// <summary>Gives the pages of small freed blocks back to the system, in the background.</summary>
    public static Task Trim() => Task.Run(static () => Try(static () => _ = TrimHeap(0)));

    private static void Try(Action call)
    {
        if (!OperatingSystem.IsLinux()) return;
        try { call(); }
        catch (EntryPointNotFoundException) { } // not every C library keeps such gaps, or has the call
    }
}
