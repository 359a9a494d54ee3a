using Klavern.Engine;

namespace Klavern;

/// <summary>The screen that lists the stable's stalls, and who stands in them.</summary>
public sealed class StableInfoScreen : UIScreenBase
{
    public Template TemplateRow = null!;
    public Node Rows = null!;

    public static void Open() => UIManager.Instance.LoadScreen(Screens.Screen_StableInfo);

    protected override void ScreenStart()
    {
        foreach (var stall in User.Stable.StableSlots) TemplateRow.Instantiate<StableInfoRow>(Rows).SetData(stall, "STABLE");
    }

    /// <summary>Leaves the screen by going back, since it took the place of the one before it.</summary>
    public void Exit() => UIManager.Instance.OnBackButtonClicked();
}
