namespace Klavern.Engine;

/// <summary>
/// Where layouts, theme, icons and tables lie: beside the program, or, in a working copy, the folder that
/// designers edit, so that a change shows without a build.
/// </summary>
public static class ContentFolder
{
    private const string Name = "content", Landmark = "Klavern.slnx";

    public static string Path { get; set; } = Find();

    /// <summary>True where the files can be edited while the game runs.</summary>
    public static bool IsWorkingCopy => Path != System.IO.Path.Combine(AppContext.BaseDirectory, Name);

    public static string File(string relativePath) => System.IO.Path.Combine(Path, relativePath);

    /// <summary>A build has a copy beside it; the solution's own folder stands further out and wins.</summary>
    private static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (System.IO.File.Exists(System.IO.Path.Combine(folder.FullName, Landmark)))
                return System.IO.Path.Combine(folder.FullName, Name);
        return System.IO.Path.Combine(AppContext.BaseDirectory, Name);
    }
}
