using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// A joint at <paramref name="Head"/> that carries the flesh up to <paramref name="Tail"/>.
/// <paramref name="Reach"/> is the flesh's radius; <paramref name="Side"/> is 1 right (+X), -1 left, 0 middle.
/// </summary>
public sealed record Bone(string Name, int Parent, Vector3 Head, Vector3 Tail, float Reach = 0.05f, int Side = 0);

/// <summary>
/// Bones in an order where parents come before their children. Every rest frame is parallel to the world axes,
/// so a pose is one rotation per bone plus a movement of the root.
/// </summary>
public sealed class Skeleton(IReadOnlyList<Bone> bones)
{
    public IReadOnlyList<Bone> Bones { get; } = bones;

    public int Count => Bones.Count;

    public Bone this[int index] => Bones[index];

    /// <summary>Where the bone's head stands relative to its parent's head, or to the origin for the root.</summary>
    public Vector3 Offset(int index)
    {
        Bone bone = Bones[index];
        return bone.Parent < 0 ? bone.Head : bone.Head - Bones[bone.Parent].Head;
    }

    /// <summary>The same bones with their joints moved, for a body of other proportions.</summary>
    public Skeleton Warp(Func<Vector3, Vector3> place) =>
        new([.. Bones.Select(bone => bone with { Head = place(bone.Head), Tail = place(bone.Tail) })]);
}
