/*
 * Turns a tween's even progress into eased progress, one formula per curve. Each curve runs from 0
 * at t = 0 to 1 at t = 1, apart from float rounding; OutBack exceeds 1 on the way.
 */
namespace Klavern.Engine;

/// <summary>
/// OutQuad comes first, so it is the enum's default value; in At it takes the fallback arm.
/// </summary>
public enum Ease { OutQuad, Linear, InSine, OutSine, InOutSine, OutQuint, OutBack, OutBounce }

public static class Eases
{
    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.OutSine => MathF.Sin(t * MathF.PI / 2),
        Ease.InOutSine => (1 - MathF.Cos(t * MathF.PI)) / 2,
        Ease.OutQuint => 1 - MathF.Pow(1 - t, 5),
        Ease.OutBack => OutBack(t),
        Ease.OutBounce => OutBounce(t),
        _ => 1 - (1 - t) * (1 - t),
    };

    private static float OutBack(float t)
    {
        const float overshoot = 1.70158f;
        float left = t - 1;
        // At t = 0.5, left is -0.5 and the result about 1.09, already past the goal.
        return 1 + (overshoot + 1) * left * left * left + overshoot * left * left;
    }

    private static float OutBounce(float t)
    {
        const float steepness = 7.5625f, span = 2.75f;
        return t switch
        {
            < 1 / span => steepness * t * t,
            < 2 / span => steepness * (t -= 1.5f / span) * t + 0.75f,
            < 2.5f / span => steepness * (t -= 2.25f / span) * t + 0.9375f,
            _ => steepness * (t -= 2.625f / span) * t + 0.984375f,
        };
    }
}
