using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>A signed distance field: shapes blended in their order into one smooth body.</summary>
public sealed class DistanceField
{
    /// <summary>Beyond this distance a shape's bounding box is a good enough answer.</summary>
    private const float Far = 0.25f;

    /// <summary>The distance before there is any shape.</summary>
    private const float Nothing = 1000;

    public List<Shape> Shapes { get; } = [];

    /// <summary>Fine changes of the surface; each gives what to add to the distance of a place.</summary>
    public List<Func<Vector3, float>> Details { get; } = [];

    /// <summary>The body is cut off below this height.</summary>
    public float Ground { get; init; } = float.MinValue;

    /// <summary>Both sides are alike: shapes describe only the side with positive X.</summary>
    public bool Symmetric { get; init; } = true;

    public Vector3 Low => Shapes.Where(shape => !shape.Carves).Select(shape => shape.Low).Aggregate(Vector3.Min);

    public Vector3 High => Shapes.Where(shape => !shape.Carves).Select(shape => shape.High).Aggregate(Vector3.Max);

    public float Distance(Vector3 place)
    {
        float distance = RoughDistance(place);
        if (MathF.Abs(distance) >= 0.05f)
            return distance;
        if (Symmetric)
            place.X = MathF.Abs(place.X);
        foreach (Func<Vector3, float> detail in Details)
            distance += detail(place);
        return MathF.Max(distance, Ground - place.Y);
    }

    /// <summary>Without the fine details: good enough some way off the surface, and several times faster.</summary>
    private float RoughDistance(Vector3 place)
    {
        if (Symmetric)
            place.X = MathF.Abs(place.X);
        float distance = Nothing;
        foreach (Shape shape in Shapes)
            distance = shape.Carves ? Carve(distance, shape, place) : Add(distance, shape, place);
        return MathF.Max(distance, Ground - place.Y);
    }

    /// <summary>The outward direction at a place, from samples <paramref name="step"/> away.</summary>
    public Vector3 Normal(Vector3 place, float step = 0.003f)
    {
        Vector3 a = new(1, -1, -1), b = new(-1, -1, 1), c = new(-1, 1, -1), d = Vector3.One;
        Vector3 slope = a * Distance(place + a * step) + b * Distance(place + b * step) + c * Distance(place + c * step) + d * Distance(place + d * step);
        float length = slope.Length();
        return length > 1e-9f ? slope / length : Vector3.UnitY;
    }

    /// <summary>The place on the surface next to the given one.</summary>
    public Vector3 Project(Vector3 place, int steps = 4)
    {
        for (int i = 0; i < steps; i++)
        {
            float distance = Distance(place);
            if (MathF.Abs(distance) < 1e-4f)
                break;
            place -= Normal(place) * distance * 0.9f;
        }
        return place;
    }

    /// <summary>A place at a height over the surface.</summary>
    public Vector3 Lift(Vector3 place, float height)
    {
        Vector3 surface = Project(place, 8);
        return surface + Normal(surface) * height;
    }

    /// <summary>Where a ray from outside first meets the surface.</summary>
    public Vector3 Hit(Vector3 origin, Vector3 direction, float reach = 2)
    {
        float travelled = 0;
        for (int i = 0; i < 90 && travelled < reach; i++)
        {
            float distance = Distance(origin + direction * travelled);
            if (distance < 4e-4f)
                break;
            travelled += distance * 0.7f;
        }
        return origin + direction * travelled;
    }

    /// <summary>How open a place is: 1 under a free sky, towards 0 in folds.</summary>
    public float Openness(Vector3 place, Vector3 normal, ReadOnlySpan<float> heights)
    {
        float hidden = 0, weight = 1, total = 0;
        foreach (float height in heights)
        {
            hidden += weight * Math.Clamp((height - RoughDistance(place + normal * height)) / height, 0, 1);
            total += weight;
            weight *= 0.8f;
        }
        return 1 - hidden / total;
    }

    private static float Add(float distance, Shape shape, Vector3 place)
    {
        float toBounds = DistanceToBounds(shape, place);
        if (toBounds > distance + shape.Blend)
            return distance;
        if (toBounds > Far)
            return MathF.Min(distance, toBounds);
        float other = shape.Distance(place);
        float overlap = MathF.Max(shape.Blend - MathF.Abs(distance - other), 0) / shape.Blend;
        return MathF.Min(distance, other) - overlap * overlap * shape.Blend * 0.25f;
    }

    private static float Carve(float distance, Shape shape, Vector3 place)
    {
        if (DistanceToBounds(shape, place) > shape.Blend)
            return distance;
        float other = -shape.Distance(place);
        float overlap = MathF.Max(shape.Blend - MathF.Abs(distance - other), 0) / shape.Blend;
        return MathF.Max(distance, other) + overlap * overlap * shape.Blend * 0.25f;
    }

    private static float DistanceToBounds(Shape shape, Vector3 place) =>
        Vector3.Max(Vector3.Max(shape.Low - place, place - shape.High), Vector3.Zero).Length();
}
