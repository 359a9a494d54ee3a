/*
 * Two pulses are added into one weight that lifts neck and head and draws the body back.
 */
using System.Numerics;

namespace Klavern;

/// <summary>An idle animation: throws its nose up, twice.</summary>
public sealed class HeadShakeNoseUp() : Standing(8)
{
    protected override void Act(Stance stance, Conformation build, double time)
    {
        // The first toss is over at 1.5, before the second begins at 1.6, so the sum peaks at 1
        // and then 0.8.
        float first = Pulse(time, 0.3f, 0.7f, 0.8f, 1.5f), second = 0.8f * Pulse(time, 1.6f, 1.95f, 2.05f, 2.9f);
        float tossed = first + second;
        stance[HorseBones.NeckLow].X -= 9 * tossed;
        stance[HorseBones.NeckHigh].X -= 8 * tossed;
        stance[HorseBones.Head] += new Vector3(-30, 3 * Wave(time, 2), 9 * Wave(time, 2.4)) * tossed;
        stance.Move += new Vector3(0, 0, -0.02f) * tossed;
    }
}
