namespace Klavern.Engine;

/// <summary>The folder of the player's data. Files are replaced whole, so a reader never sees half of one.</summary>
public static class DataFolder
{
    /// <summary>Set once by the launcher, before anything reads or writes.</summary>
    public static string Root { get; set; } = MadeFiles.Root;

    /// <inheritdoc cref="FolderClaim.TryTake"/>
    public static IDisposable? TryClaim(TimeSpan patience) => FolderClaim.TryTake(Root, patience);

    /// <summary>A path below the root. Names must be plain: what leads out of the folder is refused.</summary>
    public static string PathOf(params ReadOnlySpan<string> names)
    {
        string root = Path.GetFullPath(Root);
        string path = Path.GetFullPath(Path.Combine([root, .. names]));
        if (path != root && !path.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            throw new ArgumentException("The path leads out of the data folder.");
        return path;
    }

    public static void Replace(string path, ReadOnlySpan<byte> content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        string temporary = path + ".new";
        try
        {
            using (var file = new FileStream(temporary, FileMode.Create, FileAccess.Write))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(temporary, path, overwrite: true);
        }
        catch (IOException)
        {
            File.Delete(temporary); // half a file would only take more room from a full disk
            throw;
        }
    }
}
