/*
 * Gives an approximate signed distance to an ellipsoid, negative inside, by turning the place into
 * the ellipsoid's own axes and scaling it to a unit sphere.
 */
using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>An ellipsoid, turned about X by <paramref name="pitch"/> degrees: its far Z end sinks for positive values.</summary>
public sealed class Ellipsoid : Shape
{
    private readonly Vector3 centre;
    private readonly Vector3 radii;
    private readonly Matrix4x4 toLocal;

    public Ellipsoid(Vector3 centre, Vector3 radii, float pitch = 0, float roll = 0)
    {
        this.centre = centre;
        this.radii = radii;
        // The transpose of a rotation is its inverse, so this undoes the turn.
        toLocal = Matrix4x4.Transpose(Matrix4x4.CreateRotationZ(roll * MathF.PI / 180) * Matrix4x4.CreateRotationX(pitch * MathF.PI / 180));
        // The largest radius on all axes gives a box that holds the body at any turn.
        var largest = new Vector3(MathF.Max(radii.X, MathF.Max(radii.Y, radii.Z)));
        Low = centre - largest;
        High = centre + largest;
    }

    public override float Distance(Vector3 place)
    {
        Vector3 scaled = Vector3.TransformNormal(place - centre, toLocal) / radii;
        float steepness = (scaled / radii).Length();
        // At the centre the formula below would divide zero by zero.
        if (steepness < 1e-6f)
            return -MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z));
        float length = scaled.Length();
        // Exact for a sphere: radius 2 at distance 3 gives 1.5 * 0.5 / 0.75 = 1.
        return length * (length - 1) / steepness;
    }
}
