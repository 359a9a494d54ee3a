using Klavern.Engine;
using Klavern.Server;

namespace Klavern;

/// <summary>
/// The error screen that replaces the game when it cannot start. With damaged keys to the player's stable, starting all the same would begin another
/// career; without a place to save, one that nobody keeps.
/// </summary>
public sealed class StartNotice : Component
{
    public Text Title = null!, Body = null!, Reason = null!;

    /// <summary>Whether this is one of the problems that the player is told in the game's window; all others are faults of the program.</summary>
    public static bool Explains(Exception problem) => problem is DamagedDataException or NoPortException or IOException or UnauthorizedAccessException;

    public static void Open(Exception problem)
    {
        EngineLog.Error(problem.Message);
        BkLoc.Init();
        var root = new Node("Canvas", isInterface: true);
        root.Rect!.Size = Canvas.Size;
        var notice = Layouts.Instantiate<StartNotice>("Prefabs/Components/Launch/StartNotice", root);
        var (subject, reason) = problem switch
        {
            DamagedDataException damage => ("damageddata", damage.Path),
            NoPortException => ("noport", problem.Message),
            _ => ("nosaving", $"{DataFolder.Root}\n{problem.Message}"),
        };
        notice.Title.Value = BkLoc.T(subject + "title");
        notice.Body.Value = BkLoc.T(subject + "body");
        notice.Reason.Value = reason;
    }

    public void Quit() => GameLoop.Quit();
}
