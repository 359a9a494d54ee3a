using Klavern.Engine;

namespace Klavern;

/// <summary>The row of a jockey who, once chosen, is told how to ride.</summary>
public sealed class JockeyStrategyComponent : JockeyRowBase
{
    public static BkEvent<JockeyStrategyComponent> OnClicked = new();

    public Node StrategySelector = null!;

    /// <summary>The choice of running styles. Its toggles are named after them.</summary>
    public ToggleGroup StrategyOptions = null!;
    /// <summary>In the order of the running styles.</summary>
    public Toggle[] Toggles = [];

    public override void SetState(bool isSelected)
    {
        base.SetState(isSelected);
        StrategySelector.SetActive(isSelected);
        if (!isSelected) return;
        if (MyJockey.SelectedStyle == RunningStyle.FLEXIBLE) MyJockey.SelectedStyle = RunningStyle.PACESETTER;
        Toggles[(int)MyJockey.SelectedStyle].IsOn = true;
    }

    /// <summary>Called by the layout.</summary>
    public void OnSelected() => OnClicked.RaiseFrom(this);

    /// <summary>Called by the layout.</summary>
    public void OnStrategySelected()
    {
        if (StrategyOptions.Selected is { } toggle) MyJockey.SelectedStyle = BkUtils.ParseEnum(toggle.Node.Name.ToUpperInvariant(), RunningStyle.FLEXIBLE);
    }
}
