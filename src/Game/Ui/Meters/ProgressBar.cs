using Klavern.Engine;

namespace Klavern;

/// <summary>A named progress bar that fills to a share of its backing, at once or counting up to a new value.</summary>
public sealed class ProgressBar : Component
{
    private const double FillSeconds = 0.5, CountSeconds = 0.3;

    public Text? BarName;
    public Text? BarValue;
    public UiRect? BarBacking;
    public UiRect? BarFill;
    /// <summary>Whether the value is written behind the name as well.</summary>
    public bool showValueInLeftSide;

    private float _targetPercent = 1;
    private bool _shouldAnimate = true;
    private Tween? _animation;
    private Routine? _labelCount;

    /// <summary>Moves a running fill to its end, so that the bar never stands between two values.</summary>
    protected override void OnDestroyed() => _animation?.Complete();

    public void SetData(LocalizedString name, string? value, float percent, bool animate)
    {
        _labelCount?.Stop();
        (_shouldAnimate, _targetPercent) = (animate, percent);
        if (BarName != null) BarName.Value = name;
        if (!string.IsNullOrEmpty(value) && BarValue != null)
        {
            BarValue.Value = value;
            if (showValueInLeftSide && BarName != null) BarName.Value = name + " - " + value;
        }
        Show();
    }

    /// <summary>Fills the bar; whoever reveals it later calls this again.</summary>
    public void Show()
    {
        if (Node.ActiveInHierarchy) StartRoutine(DelayedInit(_shouldAnimate));
    }

    /// <summary>Counts the label from one value to the other while the bar moves, and says so when it is complete.</summary>
    public void AnimateToNewValues(int start, int end, int max, float endingPercent)
    {
        _animation?.Kill();
        _labelCount?.Stop();
        _targetPercent = endingPercent;
        if (Node.ActiveInHierarchy) _labelCount = StartRoutine(AnimateText(start, end, max));
        FillTo(endingPercent, CountSeconds);
    }

    public void SetBarWidth(float width)
    {
        if (BarFill != null) BarFill.Width = width;
    }

    /// <summary>Fills the bar after the layout of this frame, before which its backing has no width.</summary>
    private IEnumerator<Wait?> DelayedInit(bool animate)
    {
        yield return Wait.EndOfFrame;
        FillTo(_targetPercent, animate ? FillSeconds : 0);
    }

    private void FillTo(float percent, double seconds)
    {
        if (BarBacking == null || BarFill == null) return;
        float target = BkUtils.GetAccurateWidth(BarBacking) * Math.Clamp(percent, 0, 1);
        _animation?.Kill();
        if (seconds == 0) SetBarWidth(target);
        else _animation = BkUtils.TweenNumber(BkUtils.GetAccurateWidth(BarFill), target, seconds, width => SetBarWidth((float)width));
    }

    private IEnumerator<Wait?> AnimateText(int start, int end, int max)
    {
        if (BarValue == null) yield break;
        for (int value = start; value <= end; value++)
        {
            if (value == max)
            {
                BarValue.Value = BkLoc.T("COMPLETE");
                BkUtils.PunchScale(BarValue.Node);
                yield break;
            }
            BarValue.Value = value.OutOf(max);
            if (value < end) yield return Wait.Seconds(CountSeconds / (end - start));
        }
    }
}
