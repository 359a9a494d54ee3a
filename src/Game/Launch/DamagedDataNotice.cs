using Klavern.Engine;

namespace Klavern;

/// <summary>Stands in the place of the game when the way to the player's stable is lost: starting all the same would begin another career.</summary>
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
