namespace Klavern.Engine;

/// <summary>
/// The disk cache of things that the game makes by itself, once, and only reads from then on. They hold nothing of a player, so all players and test
/// runs of the machine share them, and losing one costs no more than time.
/// </summary>
public static class MadeFiles
{
    /// <summary>So long after the last file, all making is taken to be over.</summary>
    private static readonly TimeSpan Quiet = TimeSpan.FromSeconds(2);

    /// <summary>So much of the disk stays free for the player's own files.</summary>
    private const long LeftForSaves = 32 << 20;

    /// <summary>What the name of a file ends in until it is whole.</summary>
    internal const string Unfinished = ".unfinished";

    private static readonly Timer AfterMaking = new(_ => GiveMemoryBack());

    /// <summary>Where the system wants programs to keep such files. On a new machine that folder may be missing still.</summary>
    public static string Root { get; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "KlavernTurf");

    public static string PathOf(params ReadOnlySpan<string> names) => Path.Combine([Root, .. names]);

    /// <summary>Making leaves hundreds of megabytes behind, which the runtime would keep for good. Stops all threads for a moment.</summary>
    public static void GiveMemoryBack() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);

    /// <summary>What the file holds; it is made and written when there is none yet.</summary>
    public static T ReadOrMake<T>(string path, Func<BinaryReader, T> read, Func<T> make, Action<T, BinaryWriter> write) where T : class
    {
        if (TryRead(path, read) is { } known) return known;
        var made = make();
        // What was just made may hold on to all that it was made from.
        return TryWrite(path, writer => write(made, writer)) ? TryRead(path, read) ?? made : made;
    }

    /// <summary>Null when there is no such file, or a damaged one: then the thing is made anew.</summary>
    public static T? TryRead<T>(string path, Func<BinaryReader, T> read) where T : class
    {
        T? known = null;
        TryRead(path, reader => { known = read(reader); });
        return known;
    }

    /// <summary>For a reader that fills what its caller has already.</summary>
    public static bool TryRead(string path, Action<BinaryReader> read)
    {
        if (!File.Exists(path)) return false;
        try
        {
            using var file = File.OpenRead(path);
            if (!FileSeal.Fits(file.SafeFileHandle))
            {
                EngineLog.Warning($"{path} is damaged and is made anew");
                return false;
            }
            using var reader = new BinaryReader(file);
            read(reader);
            return true;
        }
        catch (FileNotFoundException)
        {
            return false; // another run of the game has just made room
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or ArgumentException or ArithmeticException)
        {
            EngineLog.Exception(e, $"{path} is unreadable and is made anew");
            return false;
        }
    }

    /// <summary>Writes a file in one step: whoever else starts the game meanwhile finds all of it or nothing.</summary>
    public static bool TryWrite(string path, Action<BinaryWriter> write)
    {
        string folder = Path.GetDirectoryName(path)!, unfinished = $"{path}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}{Unfinished}";
        try
        {
            Directory.CreateDirectory(folder);
            LeaveRoom(folder);
            using (var file = File.Create(unfinished))
            using (var writer = new BinaryWriter(file))
            {
                write(writer);
                writer.Flush();
                FileSeal.Append(file.SafeFileHandle);
            }
            LeaveRoom(folder);
            File.Move(unfinished, path, overwrite: true);
            AfterMaking.Change(Quiet, Timeout.InfiniteTimeSpan);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e, $"{path} cannot be kept");
            DeleteUnfinished(unfinished);
            return false;
        }
    }

    /// <exception cref="IOException">What the disk has left belongs to the player.</exception>
    private static void LeaveRoom(string folder)
    {
        if (folder.StartsWith(@"\\", StringComparison.Ordinal)) return; // a folder on another machine does not tell
        if (new DriveInfo(folder).AvailableFreeSpace < LeftForSaves) throw new IOException("The disk is nearly full.");
    }

    private static void DeleteUnfinished(string file)
    {
        try { File.Delete(file); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // The next start does it.
    }
}
