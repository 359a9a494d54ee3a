using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A needle for the pounds by which a horse misses its ideal weight. It swings to its stop first, then settles.</summary>
public sealed class WeightMeter : Component
{
    private const double DELAY = 0;
    private const float Stop = 90, SecondsPerDegree = 0.005f;

    public Node NeedleHolder = null!;
    public Text WeightValue = null!;
    public Text? WeightLabel;

    public int Offset { get; private set; }

    public static float GetNeedleSpeed(float startAngle, float endAngle) => MathF.Abs(startAngle - endAngle) * SecondsPerDegree;

    public void SetData(int weightOffset)
    {
        Node.KillTweens();
        NeedleHolder.KillTweens();
        BkUtils.SetAlpha(WeightValue, 0);
        Offset = weightOffset;
        NeedleHolder.LocalRotation = Quaternion.Identity;
        TurnTo(Offset >= 0 ? -Stop : Stop, GetNeedleSpeed(0, Stop)).After(DELAY).OnEnd(Settle);
    }

    /// <summary>Turns the needle back from its stop. The speed goes by the node's own angle, where what lies right of the top counts from 270.</summary>
    private void Settle()
    {
        NeedleHolder.KillTweens();
        ShowText();
        float angle = (NeedleHolder.LocalEulerAngles.Z + 360) % 360;
        TurnTo(-Offset, GetNeedleSpeed(angle, -Offset));
    }

    private void ShowText()
    {
        WeightValue.Value = Offset == 0 ? BkLoc.T("IDEAL") : BkLoc.T("weightOnScales", new BkLocHash("offset", (Offset > 0 ? "+" : "") + Offset.ToDigits()));
        WeightLabel?.Node.KillTweens();
        WeightValue.AlphaTo(1, 0.5).Ease(Ease.InSine).OnEnd(() => Node.Punch(new(0.1f), 0.33));
        WeightValue.Node.Punch(new(0.2f), 1);
    }

    private Tween TurnTo(float degrees, double seconds) => NeedleHolder.RotateTo(new Vector3(0, 0, degrees), seconds).Ease(Ease.OutBack);
}
