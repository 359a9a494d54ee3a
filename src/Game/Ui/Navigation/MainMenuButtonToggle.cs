using Klavern.Engine;

namespace Klavern;

/// <summary>A tab of the main menu. Arrows point at it while it is the chosen one.</summary>
public sealed class MainMenuButtonToggle : GrowingTab
{
    public Node? Arrows;

    protected override void OnCreate()
    {
        base.OnCreate();
        Arrows?.SetActive(false);
    }

    public override void OnSelectionChanged()
    {
        HideArrows();
        base.OnSelectionChanged();
    }

    protected override void ShowArrows()
    {
        if (Arrows == null || !IsSelected) return;
        Arrows.SetActive(true);
        Arrows.Punch(new(0.05f), 0.33).After(0.1);
    }

    private void HideArrows()
    {
        if (Arrows == null) return;
        Arrows.KillTweens();
        BkUtils.SetLocalScale(Arrows, 1);
        Arrows.SetActive(false);
    }
}
