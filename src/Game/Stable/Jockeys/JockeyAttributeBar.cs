using Klavern.Engine;

namespace Klavern;

/// <summary>One ability of a jockey, which fills up under a countdown while he trains.</summary>
public sealed class JockeyAttributeBar : UIComponentBase
{
    public UiRect FillBar = null!;

    /// <summary>Covers the share of the bar that the jockey can never reach.</summary>
    public UiRect MaxBar = null!;
    public Text FillTimeRemaining = null!;

    [Layout] private float _defaultWidth = 616;

    private ClampedAttribute _myAttribute = null!;
    private double _displayedValue, _improvementCompleteTime;
    private Tween? _improvement;

    public BkEvent OnImprovementBegin { get; set; } = new();
    public BkEvent OnImprovementComplete { get; set; } = new();

    public void Init(ClampedAttribute attribute)
    {
        _myAttribute = attribute;
        Fill(attribute.Current);
        MaxBar.Width = _defaultWidth * (Jockey.BestSkill - attribute.Maximum) / Jockey.BestSkill;
        FillTimeRemaining.Node.SetActive(false);
    }

    /// <summary>Fills the bar up to the attribute, which the caller has raised, within some seconds.</summary>
    public void ImproveAttribute(double seconds)
    {
        OnImprovementBegin.Raise();
        _improvementCompleteTime = Clock.Time + seconds;
        FillTimeRemaining.Node.SetActive(true);
        _improvement?.Kill();
        _improvement = BkUtils.TweenNumber(_displayedValue, _myAttribute.Current, seconds, ShowProgress).OnEnd(Complete);
    }

    protected override void OnDestroyed() => _improvement?.Kill();

    private void ShowProgress(double value)
    {
        Fill(value);
        int left = (int)Math.Round(Math.Max(0, _improvementCompleteTime - Clock.Time));
        FillTimeRemaining.Value = BkLoc.T("jockey-training", new BkLocHash("time", $"{left / 60}:{left % 60:00}"));
    }

    private void Complete()
    {
        FillTimeRemaining.Node.SetActive(false);
        OnImprovementComplete.Raise();
    }

    private void Fill(double value)
    {
        _displayedValue = value;
        FillBar.Width = (float)(_defaultWidth * value / Math.Max(1, _myAttribute.Maximum));
    }
}
