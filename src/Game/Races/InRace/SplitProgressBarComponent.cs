using Klavern.Engine;

namespace Klavern;

/// <summary>A progress bar's marker, and a label with the amount that lies beyond a cut-off.</summary>
public sealed class SplitProgressBarComponent : Component
{
    private const double Delay = 0.5, MoveSeconds = 0.6;

    /// <summary>The marker, anchored to the bar's left end.</summary>
    public UiRect Icon = null!;
    public UiRect ReferenceBar = null!;
    public Text CutoffLabel = null!;

    public void SetData(float current, float maximum, float cutoff, bool animate)
    {
        var place = Icon.AnchoredPosition with { X = maximum > 0 ? ReferenceBar.Width * current / maximum : 0 };
        if (animate) Icon.MoveTo(place, MoveSeconds).After(Delay);
        else Icon.AnchoredPosition = place;
        CutoffLabel.Value = UIUtils.ToKMB(maximum - maximum * cutoff);
    }
}
