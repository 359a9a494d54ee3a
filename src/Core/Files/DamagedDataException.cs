namespace Klavern;

/// <summary>A save file without which the player's career cannot be reached is unusable, and so is its backup copy. Nothing was overwritten.</summary>
public sealed class DamagedDataException(string path, string problem) : Exception($"{path} {problem}. Nothing was overwritten.")
{
    public string Path => path;
}
