/*
 * Builds the one skeleton to which all meshes of horse and rider are bound. A bone's number is its
 * position in the list, so the order in which Build adds bones must agree with the constants in
 * HorseBones. Trunk, head, ears and tail come first, then the legs from tables of the right side
 * that are mirrored for the left, and at the end RiderJoints adds the rider and the reins.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// Joints of the horse and its rider in metres: it faces +Z, its right side is +X, its hooves stand on y = 0.
/// The rider's rest pose is the racing crouch.
/// </summary>
public static class HorseSkeleton
{
    /// <summary>The joints of the right foreleg, from the top of the shoulder blade to the ground.</summary>
    private static readonly Vector3[] ForeJoints =
    [
        new(0.085f, 1.46f, 0.42f), new(0.145f, 1.12f, 0.640f), new(0.150f, 0.955f, 0.450f), new(0.135f, 0.500f, 0.495f),
        new(0.132f, 0.225f, 0.488f), new(0.132f, 0.075f, 0.556f), new(0.132f, 0, 0.60f),
    ];

    /// <summary>The joints of the right hind leg, from the hip to the ground.</summary>
    private static readonly Vector3[] HindJoints =
    [
        new(0.130f, 1.235f, -0.510f), new(0.155f, 0.985f, -0.390f), new(0.132f, 0.600f, -0.742f), new(0.130f, 0.240f, -0.750f),
        new(0.130f, 0.075f, -0.675f), new(0.130f, 0, -0.63f),
    ];

    /// <summary>
    /// Names and reaches run in step, one per bone. The table of joints has one entry more, since
    /// each bone spans two neighbouring joints: six bones, seven joints.
    /// </summary>
    private static readonly string[] ForeNames = ["Scapula", "Humerus", "Radius", "ForeCannon", "ForePastern", "ForeHoof"];
    private static readonly float[] ForeReach = [0.085f, 0.100f, 0.060f, 0.036f, 0.036f, 0.045f];
    private static readonly string[] HindNames = ["Femur", "Tibia", "HindCannon", "HindPastern", "HindHoof"];
    private static readonly float[] HindReach = [0.135f, 0.082f, 0.036f, 0.036f, 0.045f];

    /// <summary>
    /// Has to stay below the tables: static initializers run from top to bottom, and Build would
    /// find them null.
    /// </summary>
    public static Skeleton Adult { get; } = Build();

    private static Skeleton Build()
    {
        // These are bones 0 to 10, and a parent always stands before its children. A bone inserted
        // here shifts all numbers after it.
        List<Bone> bones =
        [
            new("Root", -1, new(0, 1.25f, -0.05f), new(0, 1.25f, 0), 0.01f),
            new("Thorax", HorseBones.Root, new(0, 1.26f, -0.02f), new(0, 1.24f, 0.52f), 0.27f),
            new("Pelvis", HorseBones.Root, new(0, 1.30f, -0.14f), new(0, 1.30f, -0.66f), 0.25f),
            new("NeckLow", HorseBones.Thorax, new(0, 1.37f, 0.56f), new(0, 1.60f, 0.81f), 0.17f),
            new("NeckHigh", HorseBones.NeckLow, new(0, 1.60f, 0.81f), new(0, 1.87f, 1.02f), 0.115f),
            new("Head", HorseBones.NeckHigh, new(0, 1.90f, 1.065f), HeadFrame.At(0.52f, -0.07f), 0.095f),
            Ear(1), Ear(-1),
            new("TailDock", HorseBones.Pelvis, new(0, 1.395f, -0.715f), new(0, 1.32f, -0.89f)),
            new("TailMiddle", HorseBones.TailDock, new(0, 1.32f, -0.89f), new(0, 1.05f, -0.96f)),
            new("TailEnd", HorseBones.TailMiddle, new(0, 1.05f, -0.96f), new(0, 0.55f, -0.98f)),
        ];
        // Right before left, and forelegs before hind legs: the right foreleg takes 11 to 16, the
        // left one 17 to 22. The hind legs end at 32, so the rider starts at 33.
        AddLimb(bones, HorseBones.Thorax, ForeNames, ForeJoints, ForeReach, 1);
        AddLimb(bones, HorseBones.Thorax, ForeNames, ForeJoints, ForeReach, -1);
        AddLimb(bones, HorseBones.Pelvis, HindNames, HindJoints, HindReach, 1);
        AddLimb(bones, HorseBones.Pelvis, HindNames, HindJoints, HindReach, -1);
        RiderJoints.AddBones(bones);
        return new Skeleton(bones);
    }

    /// <summary>
    /// The ear points 17 cm up and leans 2 cm outwards; side is 1 for right and -1 for left.
    /// </summary>
    private static Bone Ear(int side)
    {
        var root = HeadFrame.At(0.015f, -0.005f, 0.045f * side);
        return new Bone(SideName("Ear", side), HorseBones.Head, root, root + new Vector3(0.02f * side, 0.17f, 0), 0.02f, side);
    }

    /// <summary>
    /// Adds a leg as a chain from the body downwards, with side -1 turning the right leg's joints
    /// into the left one's.
    /// </summary>
    private static void AddLimb(List<Bone> bones, int body, string[] names, Vector3[] joints, float[] reach, int side)
    {
        var mirror = new Vector3(side, 1, 1);
        for (int i = 0; i < names.Length; i++)
        {
            // Count is read before the bone is added, so it points to the previous bone of the
            // chain. In the right foreleg Scapula is 11 and hangs on the thorax, and Humerus is 12
            // with parent 11.
            int parent = i == 0 ? body : bones.Count - 1;
            bones.Add(new Bone(SideName(names[i], side), parent, joints[i] * mirror, joints[i + 1] * mirror, reach[i], side));
        }
    }

    internal static string SideName(string name, int side) => name + (side > 0 ? "Right" : "Left");
}
