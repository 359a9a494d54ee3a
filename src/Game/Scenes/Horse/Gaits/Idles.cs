/*
 * Five idle animations that differ only in their Act, which bends the stance it is handed. Pulses
 * give each movement its beginning and end, and waves multiplied by a pulse make the shaking and
 * nudging. Every pulse is back at 0 before the number of seconds passed to Standing, so the added
 * movement has faded out by then.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Takes a step forward with one foreleg, then the other, and goes back.</summary>
public sealed class StepForwardStepBack() : Standing(9)
{
    private const float Step = 0.16f;

    protected override void Act(Stance stance, Conformation build, double time)
    {
        // The body goes 0.55 of a step, about 0.09, while the hooves go the whole 0.16.
        float gone = Pulse(time, 0.3f, 1.9f, 4.4f, 6.0f);
        stance.Move += new Vector3(0, -0.006f * gone, 0.55f * Step * gone);
        stance[HorseBones.NeckLow].X += 5 * gone;
        stance[HorseBones.Head].X -= 4 * gone;
        // The hooves leave 0.4 seconds apart, each a foreleg and then the hind leg across from it.
        // On the way back the last to leave, the right hind, goes first. Swings last 0.55 seconds,
        // so neighbouring ones overlap a little.
        MoveHoof(stance, build, time, Leg.ForeRight, 0.3f, 4.6f);
        MoveHoof(stance, build, time, Leg.HindLeft, 0.7f, 5.0f);
        MoveHoof(stance, build, time, Leg.ForeLeft, 1.1f, 5.4f);
        MoveHoof(stance, build, time, Leg.HindRight, 1.5f, 4.2f);
    }

    private static void MoveHoof(Stance stance, Conformation build, double time, Leg leg, float forward, float back)
    {
        const float Duration = 0.55f;
        // The right foreleg, for example, moves forward from 0.3 to 0.85, stands until 4.6 and is
        // back at 5.15. The time for going back must lie after the forward swing; otherwise the
        // two swings would add up in the lift below.
        float ahead = Placement(leg) + Step * Pulse(time, forward, forward + Duration, back, back + Duration);
        float lift = Swing(time, forward, Duration) + Swing(time, back, Duration);
        if (lift <= 0) Plant(stance, build, leg, ahead);
        else Raise(stance, build, leg, ahead, 0.09f * lift, leg is Leg.ForeRight or Leg.ForeLeft ? 34 * lift : 0);
    }

    /// <summary>
    /// A half sine, 0 outside the swing. The sine of the rounded pi falls just below zero at the
    /// end, and Max makes it a plain 0, so that the hoof counts as planted.
    /// </summary>
    private static float Swing(double time, float begins, float duration) =>
        MathF.Max(0, MathF.Sin(MathF.PI * Math.Clamp(((float)time - begins) / duration, 0, 1)));
}

/// <summary>Scrapes the ground with a foreleg and shakes its head.</summary>
public sealed class PawAndHeadShake() : Standing(9)
{
    protected override void Act(Stance stance, Conformation build, double time)
    {
        float paws = Pulse(time, 0.2f, 0.6f, 2.9f, 3.3f);
        // Outside the pawing the foreleg keeps the place it already has.
        if (paws > 0)
        {
            // Forward through the air, back along the ground.
            float beat = (float)(time - 0.2) / 0.9f, way = beat - MathF.Floor(beat);
            // One scrape takes 0.9 seconds. In its first half the hoof goes from -0.12 to 0.30, in
            // its second half back again.
            float forward = way < 0.5f ? Curves.Smooth(0, 0.5f, way) : 1 - Curves.Smooth(0.5f, 1, way);
            float lift = way < 0.5f ? MathF.Sin(MathF.PI * way * 2) : 0;
            // The weight draws the hoof from its standing place into the scrape and out again, so
            // it does not jump when pawing starts or stops. At full weight the hoof is 0.23 high
            // at the top of its swing and still 0.03 on the way back.
            Raise(stance, build, Leg.ForeRight, float.Lerp(Placement(Leg.ForeRight), -0.12f + 0.42f * forward, paws), (0.03f + 0.20f * lift) * paws, (12 + 62 * lift) * paws);
            stance.Move += new Vector3(-0.03f, -0.01f, -0.04f) * paws;
            stance[HorseBones.NeckLow].X += 7 * paws;
            stance[HorseBones.Head].X -= 3 * paws;
        }
        float shakes = Pulse(time, 4.0f, 4.3f, 4.8f, 5.5f);
        // The head's waves run 0.12 and 0.2 of a cycle behind the neck's, so the shake travels
        // from the neck to the nose.
        stance[HorseBones.NeckHigh] += new Vector3(4, 7 * Wave(time, 3.2), 0) * shakes;
        stance[HorseBones.Head] += new Vector3(5, 6 * Wave(time, 3.2, -0.12), 20 * Wave(time, 3.2, -0.2)) * shakes;
    }
}

/// <summary>Throws its nose up, twice.</summary>
public sealed class HeadShakeNoseUp() : Standing(8)
{
    protected override void Act(Stance stance, Conformation build, double time)
    {
        // The second toss starts at 1.6, after the first has ended at 1.5, so their sum never
        // exceeds 1.
        float first = Pulse(time, 0.3f, 0.7f, 0.8f, 1.5f), second = 0.8f * Pulse(time, 1.6f, 1.95f, 2.05f, 2.9f);
        float tossed = first + second;
        stance[HorseBones.NeckLow].X -= 9 * tossed;
        stance[HorseBones.NeckHigh].X -= 8 * tossed;
        stance[HorseBones.Head] += new Vector3(-30, 3 * Wave(time, 2), 9 * Wave(time, 2.4)) * tossed;
        stance.Move += new Vector3(0, 0, -0.02f) * tossed;
    }
}

/// <summary>Looks round, first to one side and then to the other.</summary>
public sealed class LookSideToSide() : Standing(10)
{
    protected override void Act(Stance stance, Conformation build, double time)
    {
        // Runs from 1 on one side to -0.85 on the other. The pulses overlap from 3.7 to 3.9, so
        // the head swings through the middle without stopping there.
        float side = Pulse(time, 0.4f, 1.4f, 2.9f, 3.9f) - 0.85f * Pulse(time, 3.7f, 4.8f, 6.2f, 7.3f);
        // Without its sign, so that pitch and ears are alike on both sides.
        float looking = MathF.Abs(side);
        stance[HorseBones.NeckLow] += new Vector3(-4 * looking, 17 * side, 0);
        stance[HorseBones.NeckHigh] += new Vector3(-3 * looking, 19 * side, 0);
        stance[HorseBones.Head] += new Vector3(2 * looking, 15 * side, -5 * side);
        stance[HorseBones.EarRight].X += 10 * looking;
        stance[HorseBones.EarLeft].X += 10 * looking;
    }
}

/// <summary>Reaches out with its nose and nuzzles whoever is there.</summary>
public sealed class EagerNuzzle() : Standing(9)
{
    protected override void Act(Stance stance, Conformation build, double time)
    {
        float reach = Pulse(time, 0.4f, 1.5f, 4.2f, 5.4f), nudge = reach * Wave(time, 1.3);
        stance[HorseBones.NeckLow] += new Vector3(24 * reach + 2 * nudge, 4 * nudge, 0);
        stance[HorseBones.NeckHigh] += new Vector3(13 * reach, 3 * nudge, 0);
        // The head pitches back against the neck's 24 + 13 degrees. Its sideways wave has half the
        // rate of the nudges, so it swings once in two of them.
        stance[HorseBones.Head] += new Vector3(-26 * reach + 5 * nudge, 4 * Wave(time, 0.65) * reach, 5 * nudge);
        stance[HorseBones.EarRight].X += 12 * reach;
        stance[HorseBones.EarLeft].X += 12 * reach;
        stance.Move += new Vector3(0, -0.008f, 0.03f) * reach;
    }
}
