/*
 * Scrapes with the right foreleg under one pulse, then shakes neck and head under a second, which
 * starts at 4.0, after the first has ended at 3.3.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>An idle animation: scrapes the ground with a foreleg and shakes its head.</summary>
public sealed class PawAndHeadShake() : Standing(9)
{
    protected override void Act(Stance stance, Conformation build, double time)
    {
        float paws = Pulse(time, 0.2f, 0.6f, 2.9f, 3.3f);
        if (paws > 0)
        {
            // Forward through the air, back along the ground.
            float beat = (float)(time - 0.2) / 0.9f, way = beat - MathF.Floor(beat);
            float forward = way < 0.5f ? Curves.Smooth(0, 0.5f, way) : 1 - Curves.Smooth(0.5f, 1, way);
            float lift = way < 0.5f ? MathF.Sin(MathF.PI * way * 2) : 0;
            // Everything here fades with paws: at 0 the hoof is back at its Placement with no lift
            // or knee bend, so it meets the goal Standing has planted without a jump.
            Raise(stance, build, Leg.ForeRight, float.Lerp(Placement(build, Leg.ForeRight), -0.12f + 0.42f * forward, paws),
                (0.03f + 0.20f * lift) * paws, (12 + 62 * lift) * paws);
            stance.Move += new Vector3(-0.03f, -0.01f, -0.04f) * paws;
            stance[HorseBones.NeckLow].X += 7 * paws;
            stance[HorseBones.Head].X -= 3 * paws;
        }
        float shakes = Pulse(time, 4.0f, 4.3f, 4.8f, 5.5f);
        stance[HorseBones.NeckHigh] += new Vector3(4, 7 * Wave(time, 3.2), 0) * shakes;
        stance[HorseBones.Head] += new Vector3(5, 6 * Wave(time, 3.2, -0.12), 20 * Wave(time, 3.2, -0.2)) * shakes;
    }
}
