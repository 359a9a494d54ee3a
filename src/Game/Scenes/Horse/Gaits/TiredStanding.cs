using System.Numerics;

namespace Klavern;

/// <summary>The idle animation of a horse that is worn out: the head hangs low, one hind leg rests on the tip of its hoof.</summary>
public sealed class TiredStanding() : Standing(8)
{
    public override bool Loops => true;

    protected override void Act(Stance stance, Conformation build, double time)
    {
        float breath = Wave(time, 0.5);
        stance[HorseBones.NeckLow] = Pitch(27 + breath);
        stance[HorseBones.NeckHigh] = Pitch(12);
        stance[HorseBones.Head] = Pitch(-9 - breath);
        stance[HorseBones.EarRight] = new Vector3(-14, 0, -22);
        stance[HorseBones.EarLeft] = new Vector3(-14, 0, 22);
        stance[HorseBones.Pelvis] = new Vector3(0, 0, 3);
        stance.Move += new Vector3(-0.02f, -0.012f, 0);
        var resting = build[Leg.HindRight];
        stance[Leg.HindRight] = resting.Stand(0.10f * resting.Size, pastern: 16, heel: 34);
    }
}
