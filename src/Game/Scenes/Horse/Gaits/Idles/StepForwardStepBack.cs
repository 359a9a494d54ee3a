/*
 * Shifts the body forward and back under one long pulse while all four hooves step after it, each
 * with its own two start times inside that pulse.
 */
using System.Numerics;

namespace Klavern;

/// <summary>An idle animation: takes a step forward with one foreleg, then the other, and goes back.</summary>
public sealed class StepForwardStepBack() : Standing(9)
{
    private const float Step = 0.16f;

    protected override void Act(Stance stance, Conformation build, double time)
    {
        float gone = Pulse(time, 0.3f, 1.9f, 4.4f, 6.0f);
        stance.Move += new Vector3(0, -0.006f * gone, 0.55f * Step * gone);
        stance[HorseBones.NeckLow].X += 5 * gone;
        stance[HorseBones.Head].X -= 4 * gone;
        MoveHoof(stance, build, time, Leg.ForeRight, 0.3f, 4.6f);
        MoveHoof(stance, build, time, Leg.HindLeft, 0.7f, 5.0f);
        MoveHoof(stance, build, time, Leg.ForeLeft, 1.1f, 5.4f);
        MoveHoof(stance, build, time, Leg.HindRight, 1.5f, 4.2f);
    }

    private static void MoveHoof(Stance stance, Conformation build, double time, Leg leg, float forward, float back)
    {
        const float Duration = 0.55f;
        float ahead = Placement(build, leg) + Step * Pulse(time, forward, forward + Duration, back, back + Duration);
        // The forward swings are over by 2.05 and the first one back starts at 4.2, so the two
        // never add up to more than 1.
        float lift = Swing(time, forward, Duration) + Swing(time, back, Duration);
        if (lift <= 0) Plant(stance, build, leg, ahead);
        else Raise(stance, build, leg, ahead, 0.09f * lift, leg is Leg.ForeRight or Leg.ForeLeft ? 34 * lift : 0);
    }

    /// <summary>
    /// Half a sine wave over the duration. MathF.PI is rounded up, so its sine falls just below 0
    /// at the end; Max makes that 0, and MoveHoof plants the hoof.
    /// </summary>
    private static float Swing(double time, float begins, float duration) =>
        MathF.Max(0, MathF.Sin(MathF.PI * Math.Clamp(((float)time - begins) / duration, 0, 1)));
}
