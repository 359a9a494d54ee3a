namespace Klavern;

/// <summary>File permissions for the folders that hold a player's career, and setting damaged files aside.</summary>
public static class PrivateFiles
{
    /// <summary>Creates a folder that only its user may enter: it holds secrets. On Windows the user's profile sees to that.</summary>
    public static void CreateFolder(string path)
    {
        Directory.CreateDirectory(path);
        if (OperatingSystem.IsWindows()) return;
        try { File.SetUnixFileMode(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute); }
        catch (UnauthorizedAccessException) { Logger.Warning($"{path} belongs to somebody else, or its disk knows no permissions."); }
    }

    /// <summary>Moves a damaged file out of the way, under a name that overwrites nothing: somebody may still mend it.</summary>
    public static void SetAside(string path)
    {
        if (!File.Exists(path)) return;
        string aside = path + ".damaged";
        for (int number = 2; File.Exists(aside); number++) aside = $"{path}.damaged-{number}";
        File.Move(path, aside);
    }
}
