/*
 * Encloses points in a sphere, carries it into the world with a node, and merges spheres; a radius
 * of 0 counts as empty, so default can start a running union.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Klavern.Engine;

/// <summary>A bounding sphere: enough to cull something, to frame it, and to choose its level of detail.</summary>
public readonly record struct Ball(Vector3 Center, float Radius)
{
    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // millions of points at the start, before anything is optimised
    public static Ball Around(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty) return default;
        Vector3 min = points[0], max = points[0];
        foreach (var point in points)
        {
            min = Vector3.MinNative(min, point);
            max = Vector3.MaxNative(max, point);
        }
        var center = (min + max) / 2;
        float radius = 0;
        // Squared distances find the farthest point just as well, which leaves one root for the
        // end.
        foreach (var point in points) radius = MathF.Max(radius, Vector3.DistanceSquared(center, point));
        return new Ball(center, MathF.Sqrt(radius));
    }

    public Ball At(Node node)
    {
        var scale = Vector3.Abs(node.WorldScale);
        return new Ball(node.ToWorld(Center), Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }

    public Ball With(Ball other)
    {
        if (Radius <= 0) return other;
        float distance = Vector3.Distance(Center, other.Center);
        if (distance + other.Radius <= Radius) return this;
        if (distance + Radius <= other.Radius) return other;
        // Radii of 1 with centres 4 apart give radius 3 and a centre (3 - 1) / 4 = half way
        // across. Distance 0 never gets here, as one ball then holds the other.
        float radius = (distance + Radius + other.Radius) / 2;
        return new Ball(Vector3.Lerp(Center, other.Center, (radius - Radius) / distance), radius);
    }
}
