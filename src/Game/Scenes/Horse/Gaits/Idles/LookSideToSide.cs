/*
 * Lays two opposed, overlapping pulses over the neck, head and ears that Standing has posed; the
 * second begins at 3.7, before the first ends at 3.9, so the head swings straight across.
 */
using System.Numerics;

namespace Klavern;

/// <summary>An idle animation: looks round, first to one side and then to the other.</summary>
public sealed class LookSideToSide() : Standing(10)
{
    protected override void Act(Stance stance, Conformation build, double time)
    {
        float side = Pulse(time, 0.4f, 1.4f, 2.9f, 3.9f) - 0.85f * Pulse(time, 3.7f, 4.8f, 6.2f, 7.3f);
        // The size without its sign makes pitch and ears move alike for both sides.
        float looking = MathF.Abs(side);
        stance[HorseBones.NeckLow] += new Vector3(-4 * looking, 17 * side, 0);
        stance[HorseBones.NeckHigh] += new Vector3(-3 * looking, 19 * side, 0);
        stance[HorseBones.Head] += new Vector3(2 * looking, 15 * side, -5 * side);
        stance[HorseBones.EarRight].X += 10 * looking;
        stance[HorseBones.EarLeft].X += 10 * looking;
    }
}
