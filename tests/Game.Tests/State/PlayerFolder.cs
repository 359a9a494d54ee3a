using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>The data folder of a player who has just installed the game; it goes with the test.</summary>
internal sealed class PlayerFolder : IDisposable
{
    private readonly string _before = DataFolder.Root;

    public PlayerFolder() => DataFolder.Root = Path;

    public string Path { get; } = Directory.CreateTempSubdirectory("klavern-test-").FullName;

    public void Dispose()
    {
        DataFolder.Root = _before;
        Directory.Delete(Path, recursive: true);
    }
}
