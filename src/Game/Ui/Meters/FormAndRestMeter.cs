using Klavern.Engine;

namespace Klavern;

/// <summary>A meter that fills while its number counts up.</summary>
public sealed class FormAndRestMeter : Component
{
    private const double DELAY = 0;

    public Image Fill = null!;
    public Text ValueLabel = null!;

    public float Percentage { get; private set; }

    public void SetData(float value)
    {
        Node.KillTweens();
        ValueLabel.Node.KillTweens();
        Fill.Node.KillTweens();
        BkUtils.SetAlpha(ValueLabel, 0);
        Percentage = value;
        ValueLabel.AlphaTo(1, 0.5).Ease(Ease.InSine);
        Fill.FillAmount = 0;
        Fill.FillTo(value, 2).After(DELAY).Ease(Ease.OutSine).OnEnd(() => Node.Punch(new(0.25f), 0.33));
    }

    protected override void OnLateFrame() => ValueLabel.Value = Fill.FillAmount.ToPercent();
}
