using System.Collections.Concurrent;

namespace Klavern.Engine;

/// <summary>
/// The folders of one cache's versions, side by side: builds of different code share the machine. The versions unused longest are deleted, but never
/// one that a running program uses.
/// </summary>
public static class CacheFolders
{
#if DEBUG
    internal const int VersionsKept = 8; // Developers go from one to another and back.
#else
    internal const int VersionsKept = 2;
#endif
    private const string Marker = "in-use";

    /// <summary>Open until the process ends, which is how others see that the folder is in use.</summary>
    private static readonly ConcurrentDictionary<string, FileStream> Markers = new();

    /// <summary>The folder of that version, safe from deletion while this process runs.</summary>
    public static string Use(string cache, string version)
    {
        string folder = Path.Combine(cache, version);
        try
        {
            Markers.GetOrAdd(folder, Mark);
            foreach (string old in Directory.GetDirectories(cache).OrderByDescending(Directory.GetLastWriteTimeUtc).Skip(VersionsKept)) DeleteIfUnused(old);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Without a cache everything is made anew; whoever fails to write there says so.
        }
        return folder;
    }

    private static FileStream Mark(string folder)
    {
        Directory.CreateDirectory(folder);
        var marker = new FileStream(Path.Combine(folder, Marker), FileMode.OpenOrCreate, FileAccess.Read, FileShare.Read);
        foreach (string abandoned in Directory.GetFiles(folder, "*" + MadeFiles.Unfinished)) DeleteIfAbandoned(abandoned);
        Directory.SetLastWriteTimeUtc(folder, DateTime.UtcNow);
        return marker;
    }

    /// <summary>A process that was killed leaves the file that it was writing; one that still writes has it locked.</summary>
    private static void DeleteIfAbandoned(string file)
    {
        try
        {
            using var _ = new FileStream(file, FileMode.Open, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
        }
        catch (IOException) { }
    }

    private static void DeleteIfUnused(string folder)
    {
        try
        {
            using var alone = new FileStream(Path.Combine(folder, Marker), FileMode.OpenOrCreate,
                FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
            foreach (string file in Directory.GetFiles(folder).Where(file => file != alone.Name)) File.Delete(file);
        }
        catch (IOException)
        {
            return; // in use
        }
        Directory.Delete(folder, recursive: true);
    }
}
