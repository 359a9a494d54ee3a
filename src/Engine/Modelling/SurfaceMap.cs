using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// What lies under every texel of a <see cref="TextureLayout"/>'s right half: the place on the body, the fine normal, how open it is.
/// Pictures painted as functions of the place cross the seams between charts without any matching.
/// </summary>
public sealed class SurfaceMap(int size)
{
    const float Bleed = 2.5f;

    static readonly float[] OpennessHeights = [0.02f, 0.05f, 0.10f, 0.18f, 0.30f];

    /// <summary>The texture's width and height; the map itself is only half as high.</summary>
    public int Size { get; } = size;

    public int Rows => Size / 2;

    public Vector3[] Places { get; init; } = new Vector3[size * size / 2];
    public Vector3[] Normals { get; init; } = new Vector3[size * size / 2];

    /// <summary>1 under a free sky, towards 0 in folds.</summary>
    public float[] Openness { get; init; } = new float[size * size / 2];

    /// <summary>Above 0 on ridges, below in grooves.</summary>
    public float[] Ridges { get; init; } = new float[size * size / 2];

    /// <summary>Texels that show the body or its nearest surroundings; all others are never seen.</summary>
    public bool[] Covered { get; init; } = new bool[size * size / 2];

    public static SurfaceMap Bake(Surface right, TextureLayout layout, DistanceField field, int size)
    {
        var map = new SurfaceMap(size);
        map.Rasterise(right, layout);
        map.Refine(field);
        map.FillGaps(12);
        return map;
    }

    void Rasterise(Surface right, TextureLayout layout)
    {
        var nearest = new float[Places.Length];
        Array.Fill(nearest, float.MaxValue);
        for (int i = 0; i < right.TriangleCount; i++)
        {
            Vector3 a = right.Places[right.Corners[i * 3]], b = right.Places[right.Corners[i * 3 + 1]], c = right.Places[right.Corners[i * 3 + 2]];
            int chart = right.Charts[i];
            var triangle = new FlatTriangle(layout.Locate(chart, a) * Size, layout.Locate(chart, b) * Size, layout.Locate(chart, c) * Size);
            if (triangle.IsEmpty)
                continue;
            Vector3 normal = right.FaceNormal(i);
            for (int y = Math.Max(0, (int)(triangle.Low.Y - Bleed)); y < Math.Min(Rows, triangle.High.Y + Bleed); y++)
            {
                for (int x = Math.Max(0, (int)(triangle.Low.X - Bleed)); x < Math.Min(Size, triangle.High.X + Bleed); x++)
                {
                    var texel = new Vector2(x + 0.5f, y + 0.5f);
                    float distance = triangle.Distance(texel);
                    int at = y * Size + x;
                    if (distance > Bleed || distance >= nearest[at])
                        continue;
                    nearest[at] = distance;
                    Vector3 shares = triangle.Shares(texel);
                    Places[at] = a * shares.X + b * shares.Y + c * shares.Z;
                    Normals[at] = normal;
                    Covered[at] = true;
                }
            }
        }
    }

    void Refine(DistanceField field) => Parallel.For(0, Places.Length, i =>
    {
        if (!Covered[i])
            return;
        bool isSole = Places[i].Y < field.Ground + 0.004f && Normals[i].Y < -0.6f;
        Vector3 place = isSole ? Places[i] : field.Project(Places[i], 2);
        Vector3 normal = isSole ? -Vector3.UnitY : field.Normal(place, 0.0022f);
        if (Vector3.Dot(normal, Normals[i]) < 0)
            normal = Normals[i];
        Places[i] = place;
        Normals[i] = normal;
        Openness[i] = field.Openness(place, normal, OpennessHeights);
        Ridges[i] = (field.Distance(place + normal * 0.02f) + field.Distance(place - normal * 0.02f)) / 0.02f;
    });

    /// <summary>Texels between the charts take over a neighbour, so that filtering never meets an empty one.</summary>
    void FillGaps(int rounds)
    {
        for (int round = 0; round < rounds; round++)
        {
            var before = (bool[])Covered.Clone();
            Parallel.For(0, Rows, y =>
            {
                for (int x = 0; x < Size; x++)
                {
                    int at = y * Size + x;
                    if (before[at] || CoveredNeighbour(before, x, y) is not { } from)
                        continue;
                    Places[at] = Places[from];
                    Normals[at] = Normals[from];
                    Openness[at] = Openness[from];
                    Ridges[at] = Ridges[from];
                    Covered[at] = true;
                }
            });
        }
    }

    int? CoveredNeighbour(bool[] covered, int x, int y)
    {
        for (int v = Math.Max(0, y - 1); v <= Math.Min(Rows - 1, y + 1); v++)
        {
            for (int u = Math.Max(0, x - 1); u <= Math.Min(Size - 1, x + 1); u++)
            {
                if (covered[v * Size + u])
                    return v * Size + u;
            }
        }
        return null;
    }
}
