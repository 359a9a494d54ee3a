using System.Numerics;

namespace Klavern.Engine;

public enum Axis { Horizontal, Vertical }

internal static class AxisExtensions
{
    /// <summary>The same vector with another length on one axis.</summary>
    public static Vector2 With(this Vector2 vector, Axis axis, float length) =>
        axis == Axis.Horizontal ? vector with { X = length } : vector with { Y = length };
}
