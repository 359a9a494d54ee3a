using Klavern.Engine;

namespace Klavern;

/// <summary>One choice on a wheel. Away from the middle it shrinks, pales and loses its name.</summary>
public sealed class TrainingScroller : Component
{
    private const float SmallestScale = 0.6f, PalestAlpha = 0.45f;

    public TrainingIconComponent Icon = null!;
    public Text Label = null!;
    public CanvasGroup Look = null!;

    public TrainingType MyType { get; private set; }

    private Carousel Wheel => field ??= Node.GetComponentInParent<Carousel>()!;

    public void SetData(TrainingType type)
    {
        MyType = type;
        Label.Value = BkLoc.T(LocKeyBuilder.GenerateTrainingToggleKey(type));
        Icon.SetIcon(type);
    }

    protected override void OnLateFrame()
    {
        float away = Math.Min(1, MathF.Abs(Rect.WorldCenter.Y - Wheel.Rect.WorldCenter.Y) / Wheel.StepLength);
        BkUtils.SetLocalScale(Look.Node, float.Lerp(1, SmallestScale, away));
        Look.Alpha = float.Lerp(1, PalestAlpha, away);
        BkUtils.SetAlpha(Label, 1 - away);
    }
}
