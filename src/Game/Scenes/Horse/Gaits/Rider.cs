using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The rider's pose. The model itself has him in a crouch, a little too upright for a race.</summary>
public static class Rider
{
    /// <summary>The racing crouch: hips high, the back nearly level, and it stays so while the horse rocks; the hands lie on the neck and follow it.</summary>
    public static void Crouch(Stance stance, float phase)
    {
        float rock = MathF.Sin(MathF.Tau * (phase - 0.42f)), nod = MathF.Cos(MathF.Tau * (phase - 0.48f));
        stance.RiderMove = new Vector3(0, 0.05f, -0.03f);
        stance[HorseBones.RiderPelvis].X = 12 - 2.6f * rock + 3 * nod;
        stance[HorseBones.RiderSpine].X = 4;
        stance[HorseBones.RiderChest].X = 2 - 3 * nod;
        stance[HorseBones.RiderHead].X = -20 - 2 * nod;
        BothArms(stance, upper: -29 - 9 * nod, lower: 5 * nod);
        BothThighs(stance, -8 + 2.5f * rock - 3 * nod);
        stance[HorseBones.RiderThighRight + 1].X = stance[HorseBones.RiderThighLeft + 1].X = -13;
        stance[HorseBones.RiderFootRight].X = stance[HorseBones.RiderFootLeft].X = 9;
    }

    /// <summary>The rider at ease, with a straight back and the irons let down: waiting, trotting.</summary>
    public static void Sit(Stance stance)
    {
        stance.RiderMove = new Vector3(0, -0.135f, 0.065f);
        stance[HorseBones.RiderPelvis].X = -48;
        stance[HorseBones.RiderSpine].X = -9;
        stance[HorseBones.RiderChest].X = -1;
        stance[HorseBones.RiderHead].X = 52;
        BothArms(stance, upper: 46, lower: 30);
        stance[HorseBones.RiderHandRight].X = stance[HorseBones.RiderHandLeft].X = -26;
        BothSides(stance, HorseBones.RiderThighRight, HorseBones.RiderThighLeft, new Vector3(46, 6, 4));
        BothSides(stance, HorseBones.RiderThighRight + 1, HorseBones.RiderThighLeft + 1, new Vector3(-4, 0, -4));
        stance[HorseBones.RiderFootRight].X = stance[HorseBones.RiderFootLeft].X = -12;
    }

    /// <summary>Past the post: standing in the irons, with the right arm in the air.</summary>
    public static void Cheer(Stance stance, float phase)
    {
        stance[HorseBones.RiderPelvis].X = -12;
        stance[HorseBones.RiderSpine].X = -24;
        stance[HorseBones.RiderChest].X = -18;
        stance[HorseBones.RiderHead].X = 40;
        BothArms(stance, upper: 22, lower: 46);
        BothThighs(stance, 12);
        stance[HorseBones.RiderArmRight] = new Vector3(-126 + 8 * MathF.Sin(MathF.Tau * phase), 0, 8);
        stance[HorseBones.RiderArmRight + 1].X = 40;
        stance[HorseBones.RiderHandRight].X = -30;
    }

    /// <summary>The right arm alone: it swings up behind the shoulder and comes down on the quarter, once a stride.</summary>
    public static void Whip(Stance stance, float phase)
    {
        phase -= MathF.Floor(phase);
        float raised = Curves.Smooth(0, 0.38f, phase) * (1 - Curves.Smooth(0.42f, 0.62f, phase));
        float struck = Curves.Smooth(0.42f, 0.62f, phase) * (1 - Curves.Smooth(0.70f, 1, phase));
        stance[HorseBones.RiderArmRight] += new Vector3(-80 * raised + 70 * struck, 0, 68 * raised + 28 * struck);
        stance[HorseBones.RiderArmRight + 1] += new Vector3(-10 * raised + 20 * struck, 0, 0);
        stance[HorseBones.RiderHandRight] += new Vector3(-45 * raised - 12 * struck, 0, 0);
    }

    private static void BothArms(Stance stance, float upper, float lower)
    {
        stance[HorseBones.RiderArmRight].X = stance[HorseBones.RiderArmLeft].X = upper;
        stance[HorseBones.RiderArmRight + 1].X = stance[HorseBones.RiderArmLeft + 1].X = lower;
    }

    private static void BothSides(Stance stance, int right, int left, Vector3 turn) =>
        (stance[right], stance[left]) = (turn, turn * new Vector3(1, -1, -1));

    private static void BothThighs(Stance stance, float degrees) =>
        stance[HorseBones.RiderThighRight].X = stance[HorseBones.RiderThighLeft].X = degrees;
}
