using Klavern.Engine;

namespace Klavern;

/// <summary>A horse's age as a bar: it grows until the peak and shrinks until retirement.</summary>
public sealed class AgeMeter : Component
{
    private const double SecondsUntilMeasured = 0.05, FillSeconds = 0.7;

    public Text LeftSideLabel = null!;
    public Text RightSideLabel = null!;
    /// <summary>What the date at the right is, until the bar's end says so.</summary>
    public Node? PeakWord;
    public Node? AgeMarkerRightArrows;
    public Node? AgeMarkerLeftArrows;
    public UiRect AgeMarker = null!;
    public UiRect AgeMeterBacking = null!;
    public Graphic AgeMeterFill = null!;
    public Text InnerMeterLeft = null!;
    public Text InnerMeterRight = null!;

    private Tween? _animation;
    private float? _fraction;

    protected override void OnCreate() => AgeMeterFill.Rect.Width = 0;

    /// <summary>Fills the meter when it shows, in case it was set while hidden.</summary>
    protected override void OnEnabled() => StartFilling();

    protected override void OnDestroyed() => _animation?.Complete();

    public void SetAgeMeter(AgingModule aging)
    {
        float current = aging.CurrentAge, adult = aging.AdultAge, peak = aging.PeakAge, retirement = aging.RetirementAge;
        bool isPastPeak = current > peak;
        LeftSideLabel.Value = WithDate("LEFTSIDEAGE", aging.CurrentAge);
        RightSideLabel.Value = UIUtils.AgeToShortDate(aging.PeakAge);
        float fraction;
        if (aging.IsFoal)
        {
            fraction = current / adult;
            SetInnerTexts(BkLoc.T("Foal"), WithDate("MATUREAT", aging.AdultAge));
        }
        else if (isPastPeak)
        {
            fraction = 1 - (current - peak) / (retirement - peak);
            SetInnerTexts(WithDate("RETIREAT", aging.RetirementAge), BkLoc.T("Peak"));
        }
        else
        {
            fraction = current / peak;
            SetInnerTexts(BkLoc.T("Mature"), "");
        }
        PeakWord?.SetActive(!isPastPeak || current > retirement);
        AgeMarkerRightArrows?.SetActive(aging.IsFoal || !isPastPeak);
        AgeMarkerLeftArrows?.SetActive(!aging.IsFoal && isPastPeak);
        AgeMarker.Node.SetActive(false);
        _animation?.Kill();
        _fraction = current > retirement ? null : fraction;
        AgeMeterFill.Enabled = _fraction != null;
        if (_fraction == null) ShowRetired();
        else if (Node.ActiveInHierarchy) StartFilling();
    }

    private void StartFilling()
    {
        if (_fraction != null) CallAfter(SecondsUntilMeasured, Fill);
    }

    private void ShowRetired()
    {
        SetInnerTexts("", BkLoc.T("RETIRED"));
        LeftSideLabel.Value = BkLoc.T("RETIRED");
    }

    private void Fill()
    {
        if (_fraction is not { } fraction) return;
        AgeMarker.Node.SetActive(true);
        _animation?.Kill();
        _animation = BkUtils.TweenNumber(AgeMeterFill.Rect.Width, AgeMeterBacking.Width * fraction, FillSeconds, width =>
        {
            if (!AgeMeterFill.IsAlive) return;
            AgeMeterFill.Rect.Width = (float)width;
            AgeMarker.AnchoredPosition = new((float)width, 0);
        });
    }

    private void SetInnerTexts(string left, string right) => (InnerMeterLeft.Value, InnerMeterRight.Value) = (left, right);

    private static string WithDate(LocalizationKey key, uint months) => BkLoc.T(key, new BkLocHash("short-month", UIUtils.AgeToShortDate(months)));
}
