using System.Diagnostics;

namespace Klavern;

/// <summary>The lock on a folder of players' data. Two programs at work in one folder would overwrite each other's progress.</summary>
public static class FolderClaim
{
    private const string Marker = "in-use";

    /// <summary>Takes the lock, which keeps others out until it is disposed or the process ends. Null when another program is in and stays.</summary>
    /// <param name="patience">A program that was just closed may still be saving.</param>
    /// <exception cref="IOException">Nothing can be written there.</exception>
    /// <exception cref="UnauthorizedAccessException">Nor may this user.</exception>
    public static IDisposable? TryTake(string folder, TimeSpan patience)
    {
        PrivateFiles.CreateFolder(folder);
        for (long start = Stopwatch.GetTimestamp(); ; Thread.Sleep(50))
        {
            try { return new FileStream(Path.Combine(folder, Marker), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException problem) when (IsHeld(problem))
            {
                if (Stopwatch.GetElapsedTime(start) >= patience) return null;
            }
        }
    }

    /// <summary>True when another program holds the lock. A full disk raises the same exception, with another error number.</summary>
    private static bool IsHeld(IOException problem)
    {
        const int sharingViolation = unchecked((int)0x80070020), wouldBlockOnLinux = 11, wouldBlockOnMac = 35;
        return problem.HResult is sharingViolation or wouldBlockOnLinux or wouldBlockOnMac;
    }
}
