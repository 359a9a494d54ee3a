/*
 * Approximates the signed distance to a turned ellipsoid by moving a place into the ellipsoid's
 * own axes and scaling it there to a unit sphere.
 */
using System.Numerics;

namespace Klavern.Engine.Modelling;

public sealed class Ellipsoid : Shape
{
    private readonly Vector3 _centre;
    private readonly Vector3 _radii;
    private readonly Matrix4x4 _toLocal;

    /// <param name="pitch">Degrees about X: its far Z end sinks for positive values.</param>
    /// <param name="roll">Degrees about Z.</param>
    public Ellipsoid(Vector3 centre, Vector3 radii, float pitch = 0, float roll = 0)
    {
        _centre = centre;
        _radii = radii;
        // The transpose of a pure rotation is its inverse, so this turns world directions back
        // into the ellipsoid's axes.
        _toLocal = Matrix4x4.Transpose(Matrix4x4.CreateRotationZ(roll * MathF.PI / 180) * Matrix4x4.CreateRotationX(pitch * MathF.PI / 180));
        // A cube of the largest radius holds the body at whatever pitch and roll.
        var largest = new Vector3(MathF.Max(radii.X, MathF.Max(radii.Y, radii.Z)));
        Low = centre - largest;
        High = centre + largest;
    }

    public override float Distance(Vector3 place)
    {
        Vector3 scaled = Vector3.TransformNormal(place - _centre, _toLocal) / _radii;
        float steepness = (scaled / _radii).Length();
        if (steepness < 1e-6f)
            return -MathF.Min(_radii.X, MathF.Min(_radii.Y, _radii.Z));
        float length = scaled.Length();
        // Dividing by the steepness turns the scaled value back into metres: radii of 2 and a
        // place 3 away give 1.5 * 0.5 / 0.75 = 1.
        return length * (length - 1) / steepness;
    }
}
