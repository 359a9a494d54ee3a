using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// View and projection matrices for the left-handed world (x right, y up, z forward), in the row-vector form of System.Numerics and with the
/// library's depth range of -1..1.
/// </summary>
internal static class Projections
{
    public static Matrix4x4 View(Vector3 eye, Quaternion rotation)
    {
        var x = Vector3.Transform(Vector3.UnitX, rotation);
        var y = Vector3.Transform(Vector3.UnitY, rotation);
        var z = Vector3.Transform(Vector3.UnitZ, rotation);
        return new Matrix4x4(
            x.X, y.X, z.X, 0,
            x.Y, y.Y, z.Y, 0,
            x.Z, y.Z, z.Z, 0,
            -Vector3.Dot(x, eye), -Vector3.Dot(y, eye), -Vector3.Dot(z, eye), 1);
    }

    public static Matrix4x4 Perspective(float verticalDegrees, float aspect, float near, float far)
    {
        float height = 1 / MathF.Tan(verticalDegrees * MathF.PI / 360);
        return new Matrix4x4(
            height / aspect, 0, 0, 0,
            0, height, 0, 0,
            0, 0, (far + near) / (far - near), 1,
            0, 0, -2 * far * near / (far - near), 0);
    }

    public static Matrix4x4 Orthographic(float width, float height, float near, float far) => new(
        2 / width, 0, 0, 0,
        0, 2 / height, 0, 0,
        0, 0, 2 / (far - near), 0,
        0, 0, -(far + near) / (far - near), 1);
}
