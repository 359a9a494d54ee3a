using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The build of a horse as far as its movements need it: adults and foals move by the same rules.</summary>
public sealed class Conformation
{
    /// <summary>Out of the neck for the right rein: aside, but also up and forwards, since the neck grows wider below and towards the shoulder.</summary>
    private static readonly Vector3 OffNeck = new(1, 0.5f, 0.5f);

    /// <summary>How far the middle of a rein moves out as its end in the hand turns by one radian.</summary>
    private const float ReachOfTurn = 0.22f;

    private const float MostTurn = 1;

    /// <summary>Of the right rein, as the model has it.</summary>
    private static readonly Vector3 MiddleOfRein = (BridleMaker.Bit(1) + RiderJoints.Grip) / 2 + new Vector3(0.05f, -0.04f, 0);

    private readonly Limb[] _limbs;

    public Conformation(Skeleton skeleton)
    {
        Skeleton = skeleton;
        Size = skeleton[HorseBones.ForeRight].Head.Y / HorseSkeleton.Adult[HorseBones.ForeRight].Head.Y;
        _limbs = [.. Enum.GetValues<Leg>().Select(leg => new Limb(skeleton, leg, Size))];
    }

    public Skeleton Skeleton { get; }

    /// <summary>Length of the legs against those of an adult.</summary>
    public float Size { get; }

    /// <summary>A standing horse sets its feet so that all four show from its right, or from its left.</summary>
    public bool IsSeenFromLeft { get; set; }

    public Limb this[Leg leg] => _limbs[(int)leg];

    /// <summary>Brings bones and hooves where the stance wants them.</summary>
    public void Apply(Stance stance, Pose pose)
    {
        pose.RootMove = stance.Move * Size;
        for (int bone = 0; bone < Skeleton.Count; bone++) pose.Rotations[bone] = Angles.FromEuler(stance[bone]);
        pose.Solve(0, HorseBones.ForeRight);
        foreach (var leg in Enum.GetValues<Leg>()) this[leg].Solve(pose, stance[leg]);
        pose.Solve(HorseBones.RiderPelvis, 1);
        pose.Joints[HorseBones.RiderPelvis] += Vector3.Transform(stance.RiderMove, pose.Turns[HorseBones.Thorax]);
        pose.Solve(HorseBones.RiderSpine, Skeleton.Count - HorseBones.RiderSpine);
        HoldReins(pose);
    }

    /// <summary>Places the reins in the rider's hands. A hand that goes up leaves its rein to the other one.</summary>
    private static void HoldReins(Pose pose)
    {
        var right = pose.Carry(HorseBones.RiderHandRight, RiderJoints.Grip);
        var left = pose.Carry(HorseBones.RiderHandLeft, RiderJoints.Grip * new Vector3(-1, 1, 1));
        float letsGo = Curves.Smooth(0.22f, 0.40f, Vector3.Distance(right, left));
        pose.Joints[HorseBones.ReinRight] = Vector3.Lerp(right, left + new Vector3(0.02f, 0, 0), letsGo);
        pose.Joints[HorseBones.ReinLeft] = left;
        LeadRoundNeck(pose, HorseBones.ReinRight, 1, letsGo);
        LeadRoundNeck(pose, HorseBones.ReinLeft, -1, 0);
    }

    /// <summary>Bows a rein outwards, so that it lies round the neck and not through it, however the horse holds its head.</summary>
    /// <param name="across">How far it runs over to the other hand, where being higher does not free it of the neck.</param>
    private static void LeadRoundNeck(Pose pose, int rein, int side, float across)
    {
        var mirror = new Vector3(side, 1, 1);
        var offNeck = OffNeck * (mirror with { Y = 1 - across });
        var middle = MiddleOfRein * mirror;
        var shift = (pose.Carry(HorseBones.Head, middle) + pose.Carry(rein, middle)) / 2 - pose.Carry(HorseBones.NeckHigh, middle);
        float missing = -Vector3.Dot(shift, Vector3.Transform(offNeck, pose.Turns[HorseBones.NeckHigh]));
        float turn = Math.Clamp(missing / ReachOfTurn, 0, MostTurn);
        pose.Turns[rein] = Quaternion.CreateFromAxisAngle(Vector3.UnitY, side * turn) * pose.Turns[rein];
    }
}
