using Microsoft.Win32.SafeHandles;

namespace Klavern.Server;

/// <summary>Atomic file writes, which survive a process killed at any moment.</summary>
public static class SafeFile
{
    /// <summary>
    /// Replaces the file whole: when this returns, the new content is on the disk; when the process dies before,
    /// the old one is. The previous content stays beside it as a backup.
    /// </summary>
    public static void Write(string path, ReadOnlySpan<byte> content)
    {
        string temporary = path + ".new";
        try
        {
            using SafeFileHandle file = File.OpenHandle(temporary, FileMode.Create, FileAccess.Write);
            RandomAccess.Write(file, content, 0);
            RandomAccess.FlushToDisk(file);
        }
        catch (IOException)
        {
            File.Delete(temporary); // half a file would only take more room from a full disk
            throw;
        }
        if (File.Exists(path)) File.Replace(temporary, path, BackupOf(path));
        else File.Move(temporary, path);
    }

    public static string BackupOf(string path) => path + ".old";
}
