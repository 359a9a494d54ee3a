using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The build of a horse as far as its movements need it: adults and foals move by the same rules.</summary>
public sealed class Conformation
{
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
    }
}
