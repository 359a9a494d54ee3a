using System.Numerics;

namespace Klavern.Engine;

/// <summary>Geometry helpers for colliders.</summary>
public static class PhysicsExtensions
{
    /// <summary>The centres of both round ends and their radius. A capsule no longer than it is wide is a ball.</summary>
    public static void ToWorldSpaceCapsule(this Capsule capsule, out Vector3 point0, out Vector3 point1, out float radius)
    {
        var node = capsule.Node;
        var scale = node.WorldScale.AbsVec3();
        var (across, along, axis) = capsule.Direction switch
        {
            0 => (Math.Max(scale.Y, scale.Z), scale.X, node.Right),
            1 => (Math.Max(scale.X, scale.Z), scale.Y, node.Up),
            2 => (Math.Max(scale.X, scale.Y), scale.Z, node.Forward),
            _ => (0, 0, Vector3.Zero),
        };
        radius = across * capsule.Radius;
        float toEnd = Math.Max(0, along * capsule.Height / 2 - radius);
        var center = node.ToWorld(capsule.Center);
        (point0, point1) = (center + axis * toEnd, center - axis * toEnd);
    }

    public static Vector3 AbsVec3(this Vector3 vector) => Vector3.Abs(vector);
}
