using Klavern.Engine;

namespace Klavern;

/// <summary>
/// A bar that shows a range within a scale, with its ends as labels. The fill counts its place from the right: layouts mirror the node around it,
/// so that small numbers stand at the left.
/// </summary>
public sealed class RangeBar : UIComponentBase
{
    private const double SecondsUntilMeasured = 0.05;

    public Text BarName = null!;
    public Text BarMaxValue = null!;
    public Text InnerTextLeft = null!;
    public Text InnerTextRight = null!;
    public UiRect BarBacking = null!;
    public UiRect BarFill = null!;

    private Range _barRange = new(0, 0), _maxRange = new(0, 1);

    public void SetData(LocalizedString name, string value, Range shown, Range full)
    {
        (BarName.Value, BarMaxValue.Value) = (name, value);
        InnerTextLeft.Value = shown.MinValue.ToDigits();
        InnerTextRight.Value = shown.MaxValue.ToDigits();
        (_barRange, _maxRange) = (shown, full);
        CallAfterUnscaled(SecondsUntilMeasured, DelayedInit);
    }

    public void DelayedInit()
    {
        float width = BkUtils.GetAccurateWidth(BarBacking);
        float middle = BkUtils.MapRange(_barRange.Average(), _maxRange.MinValue, _maxRange.MaxValue, 0, width);
        BkUtils.SetLocalPosX(BarFill.Node, width / 2 - middle);
        BarFill.Width = width * _barRange.Size / _maxRange.Size;
    }
}
