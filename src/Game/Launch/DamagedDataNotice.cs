using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The error screen that replaces the game when the keys to the player's stable are damaged: starting all the same would begin another career.
/// </summary>
public sealed class DamagedDataNotice : Component
{
    public Text FileName = null!;

    public static void Open(DamagedDataException problem)
    {
        EngineLog.Error(problem.Message);
        BkLoc.Init();
        var root = new Node("Canvas", isInterface: true);
        root.Rect!.Size = Canvas.Size;
        Layouts.Instantiate("Prefabs/Components/Launch/DamagedDataNotice", root).GetComponent<DamagedDataNotice>()!.FileName.Value = problem.Path;
    }

    public void Quit() => GameLoop.Quit();
}
