using Klavern.Engine;

namespace Klavern;

/// <summary>A button that opens the screen written in its layout, with the stable behind it.</summary>
public sealed class GoToScreen : Component
{
    public Screens TargetScreen;

    public void GoToMyScreen()
    {
        UIManager.Instance.LoadScreen(TargetScreen, Screens.Screen_RaceHorses);
        string parent = Node.GetComponentInParent<UIScreenBase>() is { } view ? view.Node.Name : " unknown parent without UIScreenBase";
        EngineLog.Warning($"Obsolete GoToScreen function on {Node.Name} from {parent}");
    }
}
