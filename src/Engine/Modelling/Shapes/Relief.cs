using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// A line drawn in the side view (X = depth Z, Y = height) that sinks or raises the surface by a few millimetres and fades out at both ends.
/// Muscles drawn this way look like muscles; carved tubes look like finger marks.
/// </summary>
public sealed class Relief
{
    private readonly Vector2[] _line;
    private readonly Vector2 _low;
    private readonly Vector2 _high;

    public Relief(params ReadOnlySpan<Vector2> points)
    {
        var through = new List<Vector3>();
        foreach (Vector2 point in points)
            through.Add(new Vector3(point, 0));
        _line = [.. Curves.Through(through, 5).Select(point => new Vector2(point.X, point.Y))];
        _low = _line.Aggregate(Vector2.Min);
        _high = _line.Aggregate(Vector2.Max);
    }

    /// <summary>How far to both sides of the line the surface moves.</summary>
    public required float Width { get; init; }

    /// <summary>How deep the groove is; negative for a ridge such as a vein.</summary>
    public float Depth { get; init; }

    /// <summary>Swells the side on the line's right and hollows the left one, as at the border of a muscle.</summary>
    public float Step { get; init; }

    /// <summary>Only places at least this far from the middle are touched.</summary>
    public float Outside { get; init; }

    /// <summary>What to add to the distance of a place.</summary>
    public float Offset(Vector3 place)
    {
        float margin = 3 * Width;
        if (place.X < Outside || place.Z < _low.X - margin || place.Z > _high.X + margin || place.Y < _low.Y - margin || place.Y > _high.Y + margin)
            return 0;
        (float distance, float side, float along) = Nearest(new Vector2(place.Z, place.Y));
        float s = distance / Width;
        if (s > 3)
            return 0;
        float fade = Curves.Smooth(0, 1, MathF.Min(1, MathF.Sin(MathF.PI * along) * 1.7f)) * Math.Clamp((place.X - Outside) / 0.03f, 0, 1);
        return fade * (Depth * MathF.Exp(-s * s) - Step * MathF.Sign(side) * s * MathF.Exp(-s * s * 0.6f));
    }

    private (float Distance, float Side, float Along) Nearest(Vector2 place)
    {
        float nearest = float.MaxValue, side = 0, along = 0;
        for (int i = 0; i < _line.Length - 1; i++)
        {
            Vector2 piece = _line[i + 1] - _line[i];
            float t = Math.Clamp(Vector2.Dot(place - _line[i], piece) / piece.LengthSquared(), 0, 1);
            Vector2 away = place - _line[i] - piece * t;
            if (away.LengthSquared() >= nearest)
                continue;
            nearest = away.LengthSquared();
            side = piece.X * away.Y - piece.Y * away.X;
            along = (i + t) / (_line.Length - 1);
        }
        return (MathF.Sqrt(nearest), side, along);
    }
}
