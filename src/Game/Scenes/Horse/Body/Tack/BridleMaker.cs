/*
 * Adds bridle, reins, whip and stirrups to the sketch that also holds the saddle. AddTo is the way
 * in; it makes noseband and whip once and the rest for each side. Each part notes the sketch's
 * vertex count before it adds anything, then paints and binds from there to the end, so parts must
 * be added one after another. Bindings only go to the callback, and the caller applies them once
 * the sketch is complete.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Bridle, reins and stirrups. They hang between horse and rider, so they bind themselves to the bones.</summary>
internal sealed class BridleMaker(MeshSketch tack, SkinPath skin, int level, Action<int, int, float, int> bind)
{
    private const float Thickness = 0.0075f;

    /// <summary>The reins' distance from the neck.</summary>
    private const float OverMane = 0.062f;

    /// <summary>
    /// From the top of the head, on the middle line, down to just above the bit. Like the other two
    /// straps it describes the right side only; AddStrap mirrors it, and the halves meet where x is
    /// 0.
    /// </summary>
    private static readonly Vector3[] Cheekpiece =
    [
        HeadFrame.At(0.045f, 0.03f, 0), HeadFrame.At(0.050f, -0.010f, 0.06f), HeadFrame.At(0.085f, -0.05f, 0.09f), HeadFrame.At(0.15f, -0.088f, 0.09f),
        HeadFrame.At(0.24f, -0.095f, 0.08f), HeadFrame.At(0.34f, -0.09f, 0.06f), HeadFrame.At(0.43f, -0.088f, 0.055f), HeadFrame.At(0.50f, -0.096f, 0.056f),
    ];

    private static readonly Vector3[] Browband =
    [
        HeadFrame.At(0.10f, -0.055f, 0.09f), HeadFrame.At(0.085f, -0.015f, 0.075f), HeadFrame.At(0.08f, 0.01f, 0.045f), HeadFrame.At(0.08f, 0.02f, 0),
    ];

    private static readonly Vector3[] Throatlatch =
    [
        HeadFrame.At(0.06f, -0.04f, 0.08f), HeadFrame.At(0.075f, -0.12f, 0.09f), HeadFrame.At(0.085f, -0.20f, 0.08f), HeadFrame.At(0.09f, -0.25f, 0.03f),
        HeadFrame.At(0.09f, -0.26f, 0),
    ];

    /// <param name="bind">Binds a vertex between two bones: vertex, from, share of the second, to.</param>
    public static void AddTo(MeshSketch tack, SkinPath skin, int level, Action<int, int, float, int> bind)
    {
        var maker = new BridleMaker(tack, skin, level, bind);
        maker.AddNoseband();
        maker.AddWhip();
        foreach (int side in (int[])[1, -1])
        {
            maker.AddStrap(Cheekpiece, 0.017f, side);
            maker.AddStrap(Browband, 0.019f, side);
            maker.AddStrap(Throatlatch, 0.012f, side);
            maker.AddBitRing(side);
            maker.AddRein(side);
            maker.AddStirrup(side);
        }
    }

    /// <summary>
    /// Segments in a ring: 12 at level 0 and 8 at level 1. The coarsest shown level has no tack.
    /// </summary>
    private int Ring => 12 - level * 4;

    public static Vector3 Bit(int side) => HeadFrame.At(0.508f, -0.100f, 0.058f * side);

    /// <summary>
    /// Finds the noseband by probing the head from outside, all the way round.
    /// </summary>
    private void AddNoseband()
    {
        var loop = new List<Vector3>();
        var middle = HeadFrame.At(0.355f, -0.08f);
        int pieces = 32 >> level;
        // The last point repeats the first, which closes the loop.
        for (int i = 0; i <= pieces; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / pieces);
            var outwards = HeadFrame.Outwards * cos + Vector3.UnitX * sin;
            // Starts 0.22 away from the middle and looks back inwards; the point hit on the skin
            // is then raised by the strap's thickness.
            loop.Add(skin.Horse.Lift(skin.Horse.Hit(middle + outwards * 0.22f, -outwards, 0.22f), Thickness));
        }
        AddBand(loop, 0.021f, HorseBones.Head);
    }

    private void AddStrap(Vector3[] points, float width, int side) =>
        AddBand(skin.Over([.. points.Select(point => point * new Vector3(side, 1, 1))], Thickness, 3 - level * 2), width, HorseBones.Head);

    /// <summary>A strap with some thickness: a low arch across, so that light runs along its edge.</summary>
    private void AddBand(List<Vector3> line, float width, int bone)
    {
        int first = tack.Count;
        tack.AddRibbon(line, _ => width, i => skin.Horse.Normal(line[i]));
        TackColors.Paint(tack, first, TackColors.Leather);
        // The same bone twice with a share of 0 ties the strap firmly to it.
        for (int i = first; i < tack.Count; i++) bind(i, bone, 0, bone);
    }

    private void AddBitRing(int side)
    {
        int first = tack.Count;
        var ring = new List<Vector3>();
        // The direction along the head, so that the ring lies flat against the cheek.
        Vector3 forward = Vector3.Normalize(HeadFrame.At(1, 0) - HeadFrame.At(0, 0));
        for (int i = 0; i <= Ring; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / Ring);
            // A circle of radius 0.024, set 6 mm further out than the bit.
            ring.Add(Bit(side) + new Vector3(0.006f * side, 0, 0) + (forward * cos + HeadFrame.Outwards * sin) * 0.024f);
        }
        tack.AddRod(ring, _ => 0.0035f, 5 - level * 2);
        TackColors.Paint(tack, first, TackColors.Steel);
        for (int i = first; i < tack.Count; i++) bind(i, HorseBones.Head, 0, HorseBones.Head);
    }

    /// <summary>
    /// The rein runs from the bit to the fist, and its binding passes gradually from the horse's
    /// head to the rein bone, so it stretches between the two.
    /// </summary>
    private void AddRein(int side)
    {
        int pieces = 10 >> level;
        int first = tack.Count, hand = side > 0 ? HorseBones.ReinRight : HorseBones.ReinLeft;
        Vector3 bit = Bit(side), fist = RiderJoints.Grip * new Vector3(side, 1, 1);
        var line = new List<Vector3>();
        for (int i = 0; i <= pieces; i++)
        {
            // Slack is 0 at both ends and 1 in the middle, where the rein hangs 4 cm lower and
            // bows 5 cm outwards.
            float t = i / (float)pieces, slack = MathF.Sin(t * MathF.PI);
            var place = Vector3.Lerp(bit, fist, t) + new Vector3(0.05f * side * slack, -0.04f * slack, 0);
            float distance = skin.Horse.Distance(place);
            // A point too close to the horse is pushed out along the surface normal by what is
            // missing: at a distance of 0.04 it moves 0.022.
            line.Add(distance < OverMane ? place + skin.Horse.Normal(place, 0.01f) * (OverMane - distance) : place);
        }
        tack.AddRibbon(line, _ => 0.017f, _ => Vector3.Normalize(new Vector3(side, 0.2f, 0)));
        TackColors.Paint(tack, first, TackColors.Leather);
        // Counts on two vertices per point of the line; the integer division gives the point's
        // number. With 10 pieces, vertices 10 and 11 belong to point 5 and get a share of 0.5.
        for (int i = first; i < tack.Count; i++) bind(i, HorseBones.Head, (i - first) / 2 / (float)pieces, hand);
    }

    /// <summary>The whip in the right hand, carried down along the shoulder: a thick grip, a thin shaft and a flat end.</summary>
    private void AddWhip()
    {
        int first = tack.Count;
        Vector3 grip = RiderJoints.Grip, end = grip + new Vector3(0.27f, -0.41f, -0.04f);
        (float Along, float Radius)[] shaft = [(-0.16f, 0.007f), (-0.15f, 0.011f), (-0.05f, 0.0085f), (0.10f, 0.008f), (0.13f, 0.0055f), (0.82f, 0.004f)];
        // Lerp does not clamp, so negative values lie behind the fist: the whip is about 0.49 long
        // from grip to end, and -0.16 puts its butt 8 cm back.
        tack.AddRod([.. shaft.Select(point => Vector3.Lerp(grip, end, point.Along))], i => shaft[i].Radius, 7 - level * 2);
        // The flat end begins at 0.78, before the shaft stops at 0.82, so no gap shows between
        // them.
        tack.AddRibbon([.. ((float[])[0.78f, 0.82f, 0.98f, 1]).Select(along => Vector3.Lerp(grip, end, along))],
            i => i is 0 or 3 ? 0.012f : 0.024f, _ => Vector3.Normalize(new Vector3(1, 0.5f, 0)));
        TackColors.Paint(tack, first, TackColors.Black);
        for (int i = first; i < tack.Count; i++) bind(i, HorseBones.RiderHandRight, 0, HorseBones.RiderHandRight);
    }

    /// <summary>
    /// A leather from the saddle to the foot, then the iron round the sole. The two are painted and
    /// bound separately.
    /// </summary>
    private void AddStirrup(int side)
    {
        int foot = side > 0 ? HorseBones.RiderFootRight : HorseBones.RiderFootLeft, first = tack.Count;
        Vector3 mirror = new(side, 1, 1), sole = Vector3.Lerp(RiderJoints.Ankle, RiderJoints.Toe, 0.62f) * mirror, eye = sole + new Vector3(0, 0.065f, 0);
        var bar = skin.Around(0.19f, 30 * side, 0.03f);
        tack.AddRibbon([bar, Vector3.Lerp(bar, eye, 0.5f) + new Vector3(0.006f * side, 0, 0), eye],
            _ => 0.022f, _ => Vector3.Normalize(new Vector3(side, 0.1f, 0)));
        TackColors.Paint(tack, first, TackColors.Leather);
        // Three points give shares of 0, 0.5 and 1, so the leather hangs from the thorax above and
        // follows the foot below. This must run before the iron is added, as it goes to the end of
        // the sketch.
        for (int i = first; i < tack.Count; i++) bind(i, HorseBones.Thorax, (i - first) / 2 / 2f, foot);
        int iron = tack.Count;
        var arch = new List<Vector3>();
        for (int i = 0; i <= Ring; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / Ring);
            // An upright oval whose top is 0.070 above the sole, just over the leather's lower end
            // at 0.065, so the two stay joined.
            arch.Add(sole + new Vector3(sin * 0.050f, 0.014f + cos * 0.056f, 0));
        }
        tack.AddRod(arch, _ => 0.0055f, 5 - level * 2);
        TackColors.Paint(tack, iron, TackColors.Steel);
        for (int i = iron; i < tack.Count; i++) bind(i, foot, 0, foot);
    }
}
