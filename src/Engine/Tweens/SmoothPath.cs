/*
 * Finds the stretch between two points by straight distance, then evaluates the cubic curve there.
 * With stretches of 3 and 1, a share of 0.875 lies halfway along the second.
 */
using System.Numerics;

namespace Klavern.Engine;

/// <summary>A Catmull-Rom curve through points, walked at a nearly even pace.</summary>
internal sealed class SmoothPath(Vector3[] points)
{
    private readonly float[] _stretches = [.. points.Zip(points.Skip(1), Vector3.Distance)];

    public Vector3 At(float share)
    {
        float way = Math.Max(0, share) * _stretches.Sum();
        // A stretch of length zero is passed over, so the division is never by zero.
        for (int i = 0; share < 1 && i < _stretches.Length; way -= _stretches[i++])
            if (way < _stretches[i]) return Between(i, way / _stretches[i]);
        return points[^1];
    }

    private Vector3 Between(int i, float t)
    {
        // At either end the end point stands in for the missing neighbour.
        var (before, from, to, after) = (points[Math.Max(0, i - 1)], points[i], points[i + 1], points[Math.Min(points.Length - 1, i + 2)]);
        return from + 0.5f * t * (to - before + t * (2 * before - 5 * from + 4 * to - after + t * (3 * (from - to) + after - before)));
    }
}
