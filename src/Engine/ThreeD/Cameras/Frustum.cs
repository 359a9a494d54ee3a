/*
 * Cuts six inward-facing planes out of a view-projection matrix, against which bounding balls are
 * then tested.
 */
using System.Numerics;

namespace Klavern.Engine;

/// <summary>The view frustum: the six planes around what a camera sees.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 _left, _right, _bottom, _top, _near, _far;

    public Frustum(Matrix4x4 viewProjection)
    {
        var m = viewProjection;
        // Row vectors make clip x a product with the first column; -w < x < w gives both side
        // planes.
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        // Depth starts at -1, hence w + z for near.
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        (_left, _right) = (Plane(w + x), Plane(w - x));
        (_bottom, _top) = (Plane(w + y), Plane(w - y));
        (_near, _far) = (Plane(w + z), Plane(w - z));
    }

    /// <summary>
    /// Near corners, a ball out of sight may still pass.
    /// </summary>
    public bool Sees(Ball ball) =>
        IsInside(_left, ball) && IsInside(_right, ball) && IsInside(_bottom, ball)
        && IsInside(_top, ball) && IsInside(_near, ball) && IsInside(_far, ball);

    private static bool IsInside(Vector4 plane, Ball ball) => Vector4.Dot(plane, new Vector4(ball.Center, 1)) > -ball.Radius;

    /// <summary>
    /// Unit normals make the dot product a distance, comparable with a radius.
    /// </summary>
    private static Vector4 Plane(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
