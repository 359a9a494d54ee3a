using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>A triangle on the texture, with what rasterising it needs.</summary>
internal readonly record struct FlatTriangle(Vector2 A, Vector2 B, Vector2 C)
{
    private readonly float _area = (B.Y - C.Y) * (A.X - C.X) + (C.X - B.X) * (A.Y - C.Y);

    public bool IsEmpty => MathF.Abs(_area) < 1e-6f;

    public Vector2 Low => Vector2.Min(A, Vector2.Min(B, C));

    public Vector2 High => Vector2.Max(A, Vector2.Max(B, C));

    /// <summary>The shares of the three corners in a point; one is negative outside.</summary>
    public Vector3 Shares(Vector2 point)
    {
        float a = ((B.Y - C.Y) * (point.X - C.X) + (C.X - B.X) * (point.Y - C.Y)) / _area;
        float b = ((C.Y - A.Y) * (point.X - C.X) + (A.X - C.X) * (point.Y - C.Y)) / _area;
        return new Vector3(a, b, 1 - a - b);
    }

    /// <summary>0 inside, else the distance to the nearest edge.</summary>
    public float Distance(Vector2 point)
    {
        Vector3 shares = Shares(point);
        if (shares is { X: >= 0, Y: >= 0, Z: >= 0 })
            return 0;
        return MathF.Min(ToEdge(point, A, B), MathF.Min(ToEdge(point, B, C), ToEdge(point, C, A)));
    }

    private static float ToEdge(Vector2 point, Vector2 from, Vector2 to)
    {
        Vector2 edge = to - from;
        float t = Math.Clamp(Vector2.Dot(point - from, edge) / MathF.Max(1e-9f, edge.LengthSquared()), 0, 1);
        return (point - from - edge * t).Length();
    }
}
