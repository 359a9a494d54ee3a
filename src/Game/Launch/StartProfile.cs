using System.Runtime;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Remembers what a start had to compile. The next one has it done by a thread of its own, mostly before the start comes to it.
/// </summary>
internal static class StartProfile
{
    private static readonly string Folder = MadeFiles.PathOf("start");

    public static void Begin()
    {
        ProfileOptimization.SetProfileRoot(Folder);
        ProfileOptimization.StartProfile("methods");
    }

    public static void Keep()
    {
        try
        {
            Directory.CreateDirectory(Folder);
            ProfileOptimization.StartProfile(null!); // ends the one that runs, and writes it
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next start will be as long as this one.
        }
    }
}
