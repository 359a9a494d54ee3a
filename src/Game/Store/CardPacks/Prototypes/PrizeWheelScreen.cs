using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A prototype that only the gallery shows: the space bar spins a wheel, which awards nothing.</summary>
public sealed class PrizeWheelScreen : Component
{
    private const float FullTurns = 1080;

    /// <summary>The angles at which the wheel rests on each sector, in degrees.</summary>
    private static readonly float[] Sectors = [3, 337, 311, 285, 258, 233, 208, 183, 157, 132, 107, 80, 54, 29];

    public Node FreeWheel = null!;
    public Node PremiumWheel = null!;
    public float SpinDuration = 3;
    public bool IsSpinPremium;

    protected override void OnFrame()
    {
        if (Keys.WasReleased(Key.Space)) Spin();
    }

    private void Spin()
    {
        var (wheel, side) = IsSpinPremium ? (PremiumWheel, 180) : (FreeWheel, 0);
        wheel.KillTweens();
        wheel.LocalEulerAngles = new Vector3(0, side, 0);
        wheel.RotateBy(new Vector3(0, 0, FullTurns + BkUtils.RandomItem(Sectors)), SpinDuration).Ease(Ease.OutSine);
    }
}
