using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Finds places on the horse's skin to lay tack on.</summary>
internal sealed class SkinPath(DistanceField horse)
{
    /// <summary>Cloth and leather do not follow veins and grooves narrower than this.</summary>
    private const float Stiffness = 0.04f;

    private static readonly Vector3 BarrelAxis = new(0, 1.22f, 0);

    public DistanceField Horse { get; } = horse;

    /// <summary>A place round the trunk: 0 degrees is the spine, positive to the right, 180 the belly.</summary>
    public Vector3 Around(float z, float degrees, float height)
    {
        (float sin, float cos) = MathF.SinCos(degrees * MathF.PI / 180);
        Vector3 outwards = new(sin, cos, 0), origin = BarrelAxis with { Z = z };
        var skin = Horse.Hit(origin + outwards * 0.62f, -outwards);
        return skin + Horse.Normal(skin, Stiffness) * height;
    }

    /// <summary>A place at a distance from the spine measured along the skin, so that the rows of a cloth hang level.</summary>
    public Vector3 Down(float z, float length, float height)
    {
        const float step = 4;
        float side = MathF.Sign(length), wanted = MathF.Abs(length), walked = 0;
        var last = Around(z, 0, height);
        if (wanted == 0) return last;
        for (float angle = step; angle < 130; angle += step)
        {
            var next = Around(z, angle * side, height);
            float piece = (next - last).Length();
            if (walked + piece >= wanted) return Around(z, (angle - step + step * (wanted - walked) / piece) * side, height);
            walked += piece;
            last = next;
        }
        return last;
    }

    /// <summary>A smooth line through the points, lifted off the skin.</summary>
    public List<Vector3> Over(IReadOnlyList<Vector3> points, float height, int subdivisions = 3) =>
        Curves.Through(points, subdivisions).ConvertAll(point => Horse.Lift(point, height));
}
