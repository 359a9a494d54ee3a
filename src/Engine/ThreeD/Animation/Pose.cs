using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern.Engine;

/// <summary>
/// A skeleton's pose: one rotation per bone and a movement of the root; a bone at rest has the identity. <see cref="Solve()"/> turns them into the
/// bones' places in the model's space.
/// </summary>
public sealed class Pose
{
    private readonly Vector3[] _offsets;

    public Pose(Skeleton skeleton)
    {
        Skeleton = skeleton;
        Rotations = new Quaternion[skeleton.Count];
        Turns = new Quaternion[skeleton.Count];
        Joints = new Vector3[skeleton.Count];
        _offsets = new Vector3[skeleton.Count];
        for (int i = 0; i < skeleton.Count; i++) _offsets[i] = skeleton.Offset(i);
        Reset();
        Solve();
    }

    public Skeleton Skeleton { get; }

    /// <summary>The bones' rotations, each seen from its parent.</summary>
    public Quaternion[] Rotations { get; }

    public Vector3 RootMove;

    /// <summary>Solved: how each bone is turned against its rest.</summary>
    public Quaternion[] Turns { get; }

    /// <summary>Solved: where each bone's joint stands.</summary>
    public Vector3[] Joints { get; }

    public void Reset()
    {
        Array.Fill(Rotations, Quaternion.Identity);
        RootMove = Vector3.Zero;
    }

    public void Solve() => Solve(0, Skeleton.Count);

    /// <summary>Solves only a run of bones, after their parents were solved: a limb that was aimed at its goal.</summary>
    public void Solve(int first, int count)
    {
        for (int i = first; i < first + count; i++)
        {
            int parent = Skeleton[i].Parent;
            if (parent < 0)
            {
                Turns[i] = Rotations[i];
                Joints[i] = _offsets[i] + RootMove;
                continue;
            }
            var turn = Turns[parent] * Rotations[i];
            // One turn has two quaternions; shaders blend neighbours, which must be of the same kind.
            Turns[i] = Quaternion.Dot(turn, Turns[parent]) < 0 ? -turn : turn;
            Joints[i] = Joints[parent] + Vector3.Transform(_offsets[i], Turns[parent]);
        }
    }

    /// <summary>Where a place on the resting body has moved with a bone.</summary>
    public Vector3 Carry(int bone, Vector3 restPlace) => Joints[bone] + Vector3.Transform(restPlace - Skeleton[bone].Head, Turns[bone]);
}
