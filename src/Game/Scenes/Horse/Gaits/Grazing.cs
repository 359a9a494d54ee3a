/*
 * One weight, down, drives neck, head, body and forelegs together, so that they rise and sink in
 * step.
 */
using System.Numerics;

namespace Klavern;

/// <summary>The grazing animation: crops the grass, and looks up now and then.</summary>
public sealed class Grazing() : Standing(14)
{
    public override bool Loops => true;

    protected override void Act(Stance stance, Conformation build, double time)
    {
        // Down is 1 until 9.5, 0.2 from 10.6 to 12.2 and 1 again from 13.6, so the clip begins and
        // ends with the head low.
        float down = 1 - 0.8f * Pulse(time, 9.5f, 10.6f, 12.2f, 13.6f), bite = down * Wave(time, 0.9);
        stance[HorseBones.NeckLow] = new Vector3(3 + 58 * down + 1.5f * bite, 5 * Wave(time, 0.14) * down, 0);
        stance[HorseBones.NeckHigh] = Pitch(32 * down);
        stance[HorseBones.Head] = Pitch(4 - 24 * down + 3 * bite);
        stance.Move += new Vector3(0, -0.02f, 0.03f) * down;
        Plant(stance, build, Leg.ForeRight, Placement(build, Leg.ForeRight) + 0.16f * down);
        Plant(stance, build, Leg.ForeLeft, Placement(build, Leg.ForeLeft) - 0.08f * down);
    }
}
