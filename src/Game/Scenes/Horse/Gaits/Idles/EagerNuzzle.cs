/*
 * A single pulse, reach, stretches neck and head, turns the ears and shifts the body; the nudging
 * wave is multiplied by it and so fades in and out with the stretch.
 */
using System.Numerics;

namespace Klavern;

/// <summary>An idle animation: reaches out with its nose and nuzzles whoever is there.</summary>
public sealed class EagerNuzzle() : Standing(9)
{
    protected override void Act(Stance stance, Conformation build, double time)
    {
        // Reach is full from 1.5 to 4.2 and gone at 5.4.
        float reach = Pulse(time, 0.4f, 1.5f, 4.2f, 5.4f), nudge = reach * Wave(time, 1.3);
        stance[HorseBones.NeckLow] += new Vector3(24 * reach + 2 * nudge, 4 * nudge, 0);
        stance[HorseBones.NeckHigh] += new Vector3(13 * reach, 3 * nudge, 0);
        stance[HorseBones.Head] += new Vector3(-26 * reach + 5 * nudge, 4 * Wave(time, 0.65) * reach, 5 * nudge);
        stance[HorseBones.EarRight].X += 12 * reach;
        stance[HorseBones.EarLeft].X += 12 * reach;
        stance.Move += new Vector3(0, -0.008f, 0.03f) * reach;
    }
}
