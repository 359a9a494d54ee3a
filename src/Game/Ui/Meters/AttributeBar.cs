using Klavern.Engine;

namespace Klavern;

/// <summary>
/// A graded attribute as a bar, which shows how far it is into its letter, or as a ring, which shows how far it is into
/// its grade. With two values the gain stands behind the present one, in another colour.
/// </summary>
public sealed class AttributeBar : Component
{
    private const double ShortestFill = 0.2, LongestFill = 0.5, RingDelay = 0.33, PunchSeconds = 0.25;
    private const float PunchSize = 0.4f;
    private const int GainOfAnArrow = 1000;

    /// <summary>What stays open at the end of a bar until it is full, or a nearly full one seems to withhold its letter. A gain shows all the same.</summary>
    private const float SmallestGap = 7;

    /// <summary>What a full bar is longer than an empty one, at least: where there is next to nothing to gain, it would be no more than a dot.</summary>
    private const float SmallestRoom = 18;

    /// <summary>Raised when a bar has filled. True when its value has reached a new grade, on bars that look out for one.</summary>
    public static BkEvent<bool> OnBarAnimComplete = new();

    public Text AttribLabel = null!;
    public UiRect FillFront = null!;
    public UiRect FillBehind = null!;
    /// <summary>What there is to fill: it ends where the attribute can grow no further.</summary>
    public UiRect? Track;
    public GradeIcon? GradeIcon;
    /// <summary>
    /// What a full bar leads to, at its end: without it a nearly full bar looks like a nearly perfect horse. Empty where the attribute can never get there.
    /// </summary>
    public Text? NextLetter;
    /// <summary>The attribute's exact value, which is never shown, for whoever looks for a fault.</summary>
    public Text DebugDisplayLabel = null!;
    public AttributeBarArrow BarArrow = null!;
    /// <summary>The gain of a training, or the note that there is no more to gain.</summary>
    public Text? ChangeText;
    public bool ShowGradeRollover;
    public bool isRingMeter;
    /// <summary>The bar's length at the lower and at the upper end of a letter's range.</summary>
    public float MIN_BAR_WIDTH = 35, MAX_BAR_WIDTH = 153;
    /// <summary>The part that jumps at a change, when it is not the whole bar.</summary>
    public Node? Jumping;

    private readonly MeterTweens _tweens = new();
    private GradedAttribute? _before;

    /// <summary>The part of a ring that shows how far the attribute could grow within its grade.</summary>
    public Image? RingFillBackground => BkUtils.FindRecursive(Node, "BarContainer")?.GetComponent<Image>();
    public Image? RingFillFront => FillFront.Node.GetComponent<Image>();
    public Image? RingFillBehind => FillBehind.Node.GetComponent<Image>();

    public void SetOneAttribute(HorseAttributes name, GradedAttribute attribute)
    {
        _before = null;
        SetDefaultAttribDisplay(name, attribute);
        SetBarWidth(name, attribute, FillFront, 0);
        FillBehind.Node.SetActive(false);
    }

    public void SetTwoAttributes(HorseAttributes name, GradedAttribute before, GradedAttribute after, double delay)
    {
        _before = before;
        ShowChange("");
        FillBehind.Node.SetActive(true);
        SetDefaultAttribDisplay(name, before);
        if (before.LetterGrade.Letter != after.LetterGrade.Letter) NextLetter?.Value = ""; // The badge has it already.
        SetBarWidth(name, before, FillFront, delay);
        if (!IsOutgrown(before, after)) SetBarWidth(name, after, FillBehind, delay);
        else if (ShowGradeRollover && !isRingMeter && after.Current > before.Current) RollOver(name, before, after, delay);
        else FillWhole(FillBehind);

        int gain = after.Current - before.Current;
        BarArrow.Initialize((int)Math.Ceiling((double)gain / GainOfAnArrow));
        DebugDisplayLabel.Value = before.Current.ToDigits();
        if (gain == 0) return;

        DebugDisplayLabel.Value += $" (+{Math.Abs(gain).ToDigits()})";
        GradeIcon!.SetGrade(after.LetterGrade);
        if (!isRingMeter) ShowGain(gain);
        var jumping = Jumping ?? Node;
        jumping.KillTweens();
        BkUtils.SetLocalScale(jumping, 1);
        jumping.Punch(new(PunchSize), PunchSeconds).After(delay);
    }

    /// <summary>Shows everything but the fills: name, grade and limits.</summary>
    public void SetDefaultAttribDisplay(HorseAttributes name, GradedAttribute attribute)
    {
        if (RingFillBackground is { } shell) shell.FillAmount = GetMaxBarShell(attribute);
        Track?.Width = LengthAt(attribute.Maximum, attribute);
        AttribLabel.Value = BkLoc.T(name.ToString());
        DebugDisplayLabel.Value = attribute.Current.ToDigits();
        BarArrow.Initialize(0);
        if (IsAtMaximum(attribute))
        {
            DebugDisplayLabel.Value += " (MAX)";
            ShowChange(BkLoc.T("MAXLABEL"));
            if (ChangeText != null) ChangeText.Color = ThemeColor("text-soft");
        }
        GradeIcon?.SetGrade(attribute.LetterGrade);
        NextLetter?.Value = attribute.Maximum > attribute.LetterGrade.RangeForLetter.MaxValue ? attribute.LetterGrade.NextLetter : "";
    }

    public void SetBarWidth(HorseAttributes name, GradedAttribute attribute, UiRect fill, double delay)
    {
        if (isRingMeter)
        {
            SetRingMeterWidth(name, attribute, fill, delay);
            return;
        }
        var letter = attribute.LetterGrade.RangeForLetter;
        float width = LengthAt(attribute.Current, attribute);
        _tweens.Run(fill.Node, fill.Width, width, SecondsFor(width), value => fill.Width = (float)value, () => Complete(name, attribute, letter));
    }

    /// <summary>The bar ends with the letter, or before it where the attribute can grow no further. Only there it is full.</summary>
    private float LengthAt(int value, GradedAttribute attribute)
    {
        var letter = attribute.LetterGrade.RangeForLetter;
        int last = Math.Min(attribute.Maximum, letter.MaxValue);
        float end = MathF.Max(MIN_BAR_WIDTH + SmallestRoom, BkUtils.MapRange(last, letter.MinValue, letter.MaxValue, MIN_BAR_WIDTH, MAX_BAR_WIDTH));
        return value >= last ? end : BkUtils.MapRange(value, letter.MinValue, last, MIN_BAR_WIDTH, end - SmallestGap);
    }

    public void SetRingMeterWidth(HorseAttributes name, GradedAttribute attribute, UiRect fill, double delay)
    {
        var grade = attribute.LetterGrade.RangeForCompoundLetter;
        var ring = fill.Node.GetComponent<Image>()!;
        float amount = ShareOf(grade, attribute.Current);
        _tweens.Run(fill.Node, ring.FillAmount, amount, SecondsFor(amount), value =>
        {
            ring.FillAmount = (float)value;
            ShowGapBetweenRings(attribute);
        }, () => Complete(name, attribute, grade), delay + RingDelay);
    }

    /// <summary>How much of a ring the attribute can ever fill, from 0 to 1: all of it while it can still reach another grade.</summary>
    public static float GetMaxBarShell(GradedAttribute attribute)
    {
        var best = new Grade(attribute.Maximum);
        return attribute.LetterGrade.CompoundLetter != best.CompoundLetter ? 1 : ShareOf(best.RangeForCompoundLetter, attribute.Maximum);
    }

    /// <summary>Whether an attribute has a better grade than before, be it only a plus.</summary>
    public static bool HasRisen(GradedAttribute before, GradedAttribute after) =>
        after.Current > before.Current && after.LetterGrade.CompoundLetter != before.LetterGrade.CompoundLetter;

    public void KillActiveTweens() => _tweens.StopAll();

    private void Complete(HorseAttributes name, GradedAttribute attribute, Range drawnFor)
    {
        bool hasOutgrown = ShowGradeRollover && drawnFor.MaxValue < attribute.Current;
        bool isNewGrade = hasOutgrown || ShowGradeRollover && _before != null && HasRisen(_before, attribute);
        if (hasOutgrown)
        {
            ShowGradeRollover = false;
            SetOneAttribute(name, attribute);
        }
        OnBarAnimComplete.RaiseFrom(this, isNewGrade);
    }

    /// <summary>Whether the new value lies beyond the end of what the bar can show.</summary>
    private bool IsOutgrown(GradedAttribute before, GradedAttribute after) => isRingMeter
        ? before.LetterGrade.CompoundLetter != after.LetterGrade.CompoundLetter
        : before.LetterGrade.Letter != after.LetterGrade.Letter;

    /// <summary>Fills the bar to its end, and begins anew in the next letter.</summary>
    private void RollOver(HorseAttributes name, GradedAttribute before, GradedAttribute after, double delay) =>
        _tweens.Run(FillBehind.Node, FillFront.Width, MAX_BAR_WIDTH, LongestFill, value => FillBehind.Width = (float)value,
            () => Complete(name, after, before.LetterGrade.RangeForLetter), delay);

    private void FillWhole(UiRect fill)
    {
        _tweens.Stop(fill.Node);
        if (isRingMeter) RingFillBehind!.FillAmount = 1;
        else fill.Width = MAX_BAR_WIDTH;
    }

    private void ShowGapBetweenRings(GradedAttribute attribute)
    {
        float front = RingFillFront!.FillAmount, behind = RingFillBehind!.FillAmount;
        if (behind < front) return;
        int gap = (int)MathF.Ceiling(behind * 100 - front * 100);
        if (gap >= 1) ShowChange("+" + gap.ToDigits());
        else if (!IsAtMaximum(attribute)) ShowChange("");
    }

    private void ShowGain(int gain)
    {
        if (ChangeText == null) return;
        ChangeText.Value = gain > 0 ? "+" + gain.ToDigits() : "−" + (-gain).ToDigits();
        ChangeText.Color = ThemeColor(gain > 0 ? "good" : "bad");
    }

    private Color ThemeColor(string name) => Theme.Current.Color(name, Panel.Around(Node)?.IsInk ?? true);

    private void ShowChange(string text)
    {
        if (ChangeText != null) ChangeText.Value = text;
    }

    private double SecondsFor(float length) => BkUtils.MapRange(length, MIN_BAR_WIDTH, MAX_BAR_WIDTH, ShortestFill, LongestFill);

    private static bool IsAtMaximum(GradedAttribute attribute) => attribute.Current == attribute.Maximum;

    /// <summary>Where a value lies within a range, as a share in whole percent.</summary>
    internal static float ShareOf(Range range, int value) => (int)BkUtils.MapRange(value, range.MinValue, range.MaxValue, 0f, 100f) / 100f;
}
