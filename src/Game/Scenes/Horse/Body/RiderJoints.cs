/*
 * Holds the rider's joints in the rest pose and turns them into his bones at the end of the
 * skeleton's list. The right side is given, with x above 0, and the left one follows by negating
 * x. Tack and the outfit's picture are placed by the same joints, so moving one shifts stirrups,
 * reins, whip or boot colours along with the bones.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The rider's joints in the racing crouch, right side.</summary>
public static class RiderJoints
{
    public static readonly Vector3 Hip = new(0.085f, 1.775f, -0.005f);
    public static readonly Vector3 Knee = new(0.215f, 1.520f, 0.290f);
    public static readonly Vector3 Ankle = new(0.300f, 1.215f, 0.085f);
    public static readonly Vector3 Toe = new(0.305f, 1.165f, 0.235f);
    public static readonly Vector3 Shoulder = new(0.160f, 1.945f, 0.395f);
    public static readonly Vector3 Elbow = new(0.235f, 1.715f, 0.435f);
    /// <summary>
    /// Grip is computed from this and must stay below it, as static fields are set in the order of
    /// their text.
    /// </summary>
    public static readonly Vector3 Wrist = new(0.065f, 1.665f, 0.665f);
    public static readonly Vector3 Neck = new(0, 1.975f, 0.430f);
    /// <summary>
    /// Nape is derived from this, at (0, 2.023, 0.485), and likewise has to follow it.
    /// </summary>
    public static readonly Vector3 Head = new(0, 2.085f, 0.525f);

    /// <summary>Where the head nods on the neck.</summary>
    public static readonly Vector3 Nape = Head + new Vector3(0, -0.062f, -0.040f);

    /// <summary>Where the right hand holds its rein.</summary>
    public static readonly Vector3 Grip = Wrist + new Vector3(0, -0.005f, 0.055f);

    /// <summary>
    /// Expects the horse's bones to be in the list already. The order of the calls fixes the
    /// numbers that HorseBones names.
    /// </summary>
    internal static void AddBones(List<Bone> bones)
    {
        Vector3 seat = new(0, 1.775f, -0.01f), waist = new(0, 1.87f, 0.12f), chest = new(0, 1.935f, 0.27f);
        // The whole rider hangs on the horse's thorax through this bone.
        bones.Add(new Bone("RiderPelvis", HorseBones.Thorax, seat, waist, 0.13f));
        bones.Add(new Bone("RiderSpine", HorseBones.RiderPelvis, waist, chest, 0.13f));
        bones.Add(new Bone("RiderChest", HorseBones.RiderSpine, chest, Neck, 0.15f));
        bones.Add(new Bone("RiderHead", HorseBones.RiderChest, Nape, Head + new Vector3(0, 0.05f, 0.02f), 0.10f));
        AddPair(bones, ("RiderUpperArm", Shoulder, 0.055f), ("RiderForearm", Elbow, 0.045f), Wrist, HorseBones.RiderChest);
        // The forearm's number is that of the upper arm plus one, because AddPair adds the lower
        // bone right after the upper one.
        AddEnds(bones, "RiderHand", Wrist, Wrist + new Vector3(-0.01f, -0.02f, 0.07f), 0.035f, HorseBones.RiderArmRight + 1, HorseBones.RiderArmLeft + 1);
        AddPair(bones, ("RiderThigh", Hip, 0.085f), ("RiderShin", Knee, 0.055f), Ankle, HorseBones.RiderPelvis);
        AddEnds(bones, "RiderFoot", Ankle, Toe, 0.045f, HorseBones.RiderThighRight + 1, HorseBones.RiderThighLeft + 1);
        // The rein bones start at the fists but are children of the horse's head, so the head
        // carries them along unless they are moved themselves.
        AddEnds(bones, "Rein", Grip, Grip + new Vector3(0, 0, 0.02f), 0.01f, HorseBones.Head, HorseBones.Head);
    }

    /// <summary>
    /// Adds upper right, lower right, upper left, lower left. Starting at 37, the arms get 37 and
    /// 38 on the right, 39 and 40 on the left.
    /// </summary>
    private static void AddPair(List<Bone> bones,
        (string Name, Vector3 At, float Reach) upper, (string Name, Vector3 At, float Reach) lower, Vector3 end, int parent)
    {
        foreach (int side in (int[])[1, -1])
        {
            var mirror = new Vector3(side, 1, 1);
            bones.Add(new Bone(HorseSkeleton.SideName(upper.Name, side), parent, upper.At * mirror, lower.At * mirror, upper.Reach, side));
            // Count - 1 is the upper bone that was added just before.
            bones.Add(new Bone(HorseSkeleton.SideName(lower.Name, side), bones.Count - 1, lower.At * mirror, end * mirror, lower.Reach, side));
        }
    }

    /// <summary>
    /// Adds a single bone per side, right first. The parents are passed separately because their
    /// numbers differ by side, while the places are mirrored.
    /// </summary>
    private static void AddEnds(List<Bone> bones, string name, Vector3 from, Vector3 to, float reach, int rightParent, int leftParent)
    {
        bones.Add(new Bone(HorseSkeleton.SideName(name, 1), rightParent, from, to, reach, 1));
        var mirror = new Vector3(-1, 1, 1);
        bones.Add(new Bone(HorseSkeleton.SideName(name, -1), leftParent, from * mirror, to * mirror, reach, -1));
    }
}
