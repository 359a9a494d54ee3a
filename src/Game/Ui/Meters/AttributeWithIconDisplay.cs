using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Form or energy as a ring with its percentage, or the weight as a needle with the pounds off the ideal; a badge warns of bad
/// values, unless they rise. With two values a second ring or needle shows the new one, and a label counts the difference.
/// </summary>
public sealed class AttributeWithIconDisplay : Component
{
    private const float minMaxWeightForNeedle = 50, Stop = 90, MeterOffset = Stop / minMaxWeightForNeedle;
    private const int WarningPounds = 20;
    private const float WarningShare = 0.5f, AlertShare = 0.1f, PunchSize = 0.1f;
    private const double MoveSeconds = 1, MoveDelay = 0.33, PunchSeconds = 0.2;

    public Node? ChangeHolder;
    public Text ChangeText = null!;
    public Text AttributeLabel = null!;
    public Text AttributeNameLabel = null!;
    /// <summary>The ring of form or energy, or the needle of the weight, whose parent turns.</summary>
    public Image? Meter;
    public Image? ChangeMeter;
    /// <summary>The ring of what is lost, above both others: the new value alone would hide behind the old one.</summary>
    public Image? LossMeter;
    public AlertIcon Alerter = null!;
    public Color PositiveColor = Color.White, NegativeColor = Color.White;

    private readonly MeterTweens _tweens = new();
    private float _prevWeightAngle;
    /// <summary>The number at which the label's last count ended, and the next one goes on.</summary>
    private int? _curWeightDiff;

    public void SetOneAttribute(HorseAttributes name, ClampedAttribute attribute, bool animate)
    {
        ChangeHolder?.SetActive(false);
        if (ChangeMeter != null) ChangeMeter.Enabled = false;
        LossMeter?.FillAmount = 0;
        Alerter.Reset();
        if (Meter == null) return;

        float amount = MeterAmount(name, attribute);
        ShowAlert(name, amount);
        if (name == HorseAttributes.WEIGHT)
        {
            AttributeLabel.Value = ToFormattedString(name, attribute);
            PointAt(Meter, AngleOf(amount));
        }
        else if (animate) AnimateRingMeter(Meter, amount, 0, isChangeMeter: false);
        else
        {
            _tweens.Stop(Meter.Node);
            ChangeMeter?.FillAmount = amount; // A later change counts from nothing, not from an empty ring.
            Meter.FillAmount = amount;
            ShowPercentage(amount);
        }
    }

    public void SetTwoAttributes(HorseAttributes name, ClampedAttribute before, ClampedAttribute after, double delay)
    {
        Alerter.Reset();
        ChangeHolder?.SetActive(true);
        if (ChangeMeter != null)
        {
            // From empty it would count a large loss down, whatever the change is.
            if (!ChangeMeter.Enabled && Meter != null && name != HorseAttributes.WEIGHT) ChangeMeter.FillAmount = Meter.FillAmount;
            ChangeMeter.Enabled = true;
            ChangeMeter.Color = before.Current < after.Current ? PositiveColor : NegativeColor;
        }
        if (Meter != null && name == HorseAttributes.WEIGHT) ShowWeights(Meter, before, after, delay);
        else if (Meter != null)
        {
            float share = MeterAmount(name, before), newShare = MeterAmount(name, after);
            AnimateRingMeter(Meter, share, delay, isChangeMeter: false);
            if (ChangeMeter != null) AnimateRingMeter(ChangeMeter, newShare, delay, isChangeMeter: true);
            if (newShare <= share) ShowAlert(name, share); // Nobody needs a warning of what gets better.
        }
        Node.KillTweens();
        BkUtils.SetLocalScale(Node, 1);
        Node.Punch(new(PunchSize), PunchSeconds).After(delay);
    }

    /// <summary>The value that the meter shows: for the weight the pounds below the ideal, else the share of the maximum.</summary>
    public static float MeterAmount(HorseAttributes name, ClampedAttribute attribute) =>
        name == HorseAttributes.WEIGHT ? -((VarianceAttribute)attribute).Offset : (float)attribute.Current / attribute.Maximum;

    /// <summary>Writes the weight as pounds off the ideal. The sign is ours: that of some languages would stand behind the unit.</summary>
    public static string ToFormattedString(HorseAttributes name, ClampedAttribute attribute)
    {
        int offset = ((VarianceAttribute)attribute).Offset;
        if (offset == 0) return BkLoc.T("IDEAL");
        return BkLoc.T("weightOffset", new BkLocHash("offset", (offset > 0 ? "+" : "-") + Math.Abs(offset).ToGrouped()));
    }

    public void AnimateRingMeter(Image meter, float value, double delay, bool isChangeMeter) =>
        _tweens.Run(meter.Node, meter.FillAmount, value, MoveSeconds, share =>
        {
            meter.FillAmount = (float)share;
            if (isChangeMeter) AnimateRingChangeText((float)share);
            else ShowPercentage(share);
        }, delay: delay + MoveDelay);

    /// <summary>Updates the label of the difference while both rings move.</summary>
    public void AnimateRingChangeText(float value)
    {
        if (ChangeHolder == null) return;
        ChangeHolder.SetActive(true);
        float gain = value - Meter!.FillAmount;
        int percent = (int)MathF.Round(MathF.Abs(gain) * 100);
        ChangeText.Value = percent == 0 ? "" : (gain < 0 ? "-" : "+") + percent;
        if (percent > 0) PaintChange(isGain: gain >= 0);
        if (LossMeter == null) return;
        LossMeter.FillAmount = Math.Max(0, -gain);
        LossMeter.Node.LocalEulerAngles = new(0, 0, -360 * value);
    }

    public void AnimateWeightChangeMeter(Image meter, float angle, double delay)
    {
        var needle = meter.Node.Parent!;
        _tweens.Run(needle, Angles.Turn(0, needle.LocalEulerAngles.Z), angle, MoveSeconds, value => SetAngle(meter, (float)value), delay: delay + MoveDelay);
        _prevWeightAngle = angle;
    }

    public void AnimateWeightChangeText(float start, float end, double delay)
    {
        if (ChangeHolder == null) return;
        if (MathF.Round(start) == MathF.Round(end))
        {
            _tweens.Stop(ChangeText.Node);
            ChangeText.Value = "+0";
            ChangeText.Color = PositiveColor;
            _curWeightDiff = (int)MathF.Round(start);
            return;
        }
        ChangeHolder.SetActive(true);
        bool isGain = end > start; // For sign and colour alike: on its way from the last change the count can pass the start.
        _tweens.Run(ChangeText.Node, _curWeightDiff ?? start, end, MoveSeconds, value =>
        {
            ChangeText.Value = (isGain ? "+" : "-") + Math.Round(Math.Abs(value - start));
            PaintChange(isGain);
        }, () => _curWeightDiff = (int)MathF.Round(end), delay + MoveDelay);
    }

    public void KillActiveTweens() => _tweens.StopAll();

    private void ShowWeights(Image needle, ClampedAttribute before, ClampedAttribute after, double delay)
    {
        AttributeLabel.Value = ToFormattedString(HorseAttributes.WEIGHT, before);
        float angle = AngleOf(MeterAmount(HorseAttributes.WEIGHT, before));
        PointAt(needle, angle);
        if (ChangeMeter != null)
        {
            if (MathF.Round(_prevWeightAngle) == 0) PointAt(ChangeMeter, angle);
            AnimateWeightChangeMeter(ChangeMeter, AngleOf(MeterAmount(HorseAttributes.WEIGHT, after)), delay);
        }
        AnimateWeightChangeText(before.Current, after.Current, delay);
        ShowAlert(HorseAttributes.WEIGHT, MeterAmount(HorseAttributes.WEIGHT, after));
    }

    private void ShowAlert(HorseAttributes name, float amount)
    {
        bool isWeight = name == HorseAttributes.WEIGHT;
        if (isWeight ? MathF.Abs(amount) > minMaxWeightForNeedle : amount < AlertShare) Alerter.SetData(AlertStyle.ALERT);
        else if (isWeight ? MathF.Abs(amount) > WarningPounds : amount < WarningShare) Alerter.SetData(AlertStyle.WARNING);
    }

    private void ShowPercentage(double share) => AttributeLabel.Value = share.ToPercent();

    private void PaintChange(bool isGain)
    {
        ChangeText.Color = isGain ? PositiveColor : NegativeColor;
        if (ChangeMeter != null) ChangeMeter.Color = ChangeText.Color;
    }

    private void PointAt(Image needle, float angle)
    {
        _tweens.Stop(needle.Node.Parent!);
        SetAngle(needle, angle);
    }

    private static float AngleOf(float amount) => Math.Clamp(amount * MeterOffset, -Stop, Stop);

    private static void SetAngle(Image needle, float angle) => needle.Node.Parent!.LocalEulerAngles = new(0, 0, angle);
}
