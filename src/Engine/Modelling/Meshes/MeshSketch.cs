using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>A mesh under construction: pieces are added one after another, then it is bound to bones.</summary>
public sealed class MeshSketch
{
    public List<Vector3> Places { get; } = [];
    public List<Vector3> Normals { get; } = [];
    public List<Vector2> Uvs { get; } = [];
    public List<int> Corners { get; } = [];

    /// <summary>Occlusion, sway and the strand's random value, from 0 to 1.</summary>
    public List<Vector3> Tints { get; } = [];

    public int Count => Places.Count;

    /// <summary>The surface with its vertices split where charts meet, and the surface's vertex behind each of the sketch's.</summary>
    public static (MeshSketch Sketch, List<int> Sources) Unfold(Hull whole, TextureLayout? layout, DistanceField field)
    {
        var sketch = new MeshSketch();
        var sources = new List<int>();
        var known = new Dictionary<(int, int), int>();
        for (int i = 0; i < whole.Corners.Count; i++)
        {
            int vertex = whole.Corners[i], chart = layout is null ? 0 : whole.Charts[i / 3];
            if (!known.TryGetValue((vertex, chart), out int index))
            {
                known[(vertex, chart)] = index = sketch.Count;
                Vector3 place = whole.Places[vertex];
                sketch.Add(place, field.Normal(place, 0.004f), layout?.Locate(chart, place) ?? default);
                sources.Add(vertex);
            }
            sketch.Corners.Add(index);
        }
        return (sketch, sources);
    }

    public int Add(Vector3 place, Vector3 normal, Vector2 uv)
    {
        Places.Add(place);
        Normals.Add(normal);
        Uvs.Add(uv);
        Tints.Add(Vector3.UnitX);
        return Places.Count - 1;
    }

    /// <summary>A sheet of columns by rows; the function gives the place for u and v from 0 to 1.</summary>
    public void AddSheet(int columns, int rows, Func<float, float, Vector3> place)
    {
        int first = Count, firstCorner = Corners.Count;
        for (int row = 0; row <= rows; row++)
        {
            for (int column = 0; column <= columns; column++)
            {
                Vector2 uv = new(column / (float)columns, row / (float)rows);
                Add(place(uv.X, uv.Y), Vector3.UnitY, uv);
            }
        }
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int a = first + row * (columns + 1) + column, b = a + 1, c = a + columns + 1;
                Corners.AddRange([a, b, c, b, c + 1, c]);
            }
        }
        ComputeNormals(first, firstCorner);
    }

    /// <summary>A flat band along a line. The normal tells which way its broad side looks; v counts the points.</summary>
    public void AddRibbon(IReadOnlyList<Vector3> line, Func<int, float> width, Func<int, Vector3> normal)
    {
        int first = Count;
        for (int i = 0; i < line.Count; i++)
        {
            Vector3 along = line[Math.Min(i + 1, line.Count - 1)] - line[Math.Max(i - 1, 0)], outwards = normal(i);
            Vector3 side = Vector3.Normalize(Vector3.Cross(along, outwards)) * width(i) * 0.5f;
            Add(line[i] + side, outwards, new Vector2(0, i / (line.Count - 1f)));
            Add(line[i] - side, outwards, new Vector2(1, i / (line.Count - 1f)));
        }
        for (int i = first; i < Count - 2; i += 2)
            Corners.AddRange([i, i + 1, i + 2, i + 1, i + 3, i + 2]);
    }

    /// <summary>A round string along a line.</summary>
    public void AddRod(IReadOnlyList<Vector3> line, Func<int, float> radius, int sides = 6)
    {
        int first = Count;
        for (int i = 0; i < line.Count; i++)
        {
            Vector3 along = Vector3.Normalize(line[Math.Min(i + 1, line.Count - 1)] - line[Math.Max(i - 1, 0)]);
            Vector3 across = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX));
            Vector3 up = Vector3.Cross(across, along);
            for (int k = 0; k <= sides; k++)
            {
                (float sin, float cos) = MathF.SinCos(k * MathF.Tau / sides);
                Vector3 normal = across * cos + up * sin;
                Add(line[i] + normal * radius(i), normal, new Vector2(k / (float)sides, i / (line.Count - 1f)));
            }
        }
        for (int i = 0; i < line.Count - 1; i++)
        {
            for (int k = 0; k < sides; k++)
            {
                int a = first + i * (sides + 1) + k, b = a + sides + 1;
                Corners.AddRange([a, b, a + 1, a + 1, b, b + 1]);
            }
        }
    }

    /// <summary>Turns triangles added since the given corner so that they look the way their normals do.</summary>
    public void FaceOutwards(int firstCorner, Func<Vector3, Vector3> outwards)
    {
        for (int i = firstCorner; i < Corners.Count; i += 3)
        {
            Vector3 a = Places[Corners[i]], b = Places[Corners[i + 1]], c = Places[Corners[i + 2]];
            if (Vector3.Dot(Vector3.Cross(b - a, c - a), outwards((a + b + c) / 3)) < 0)
                (Corners[i + 1], Corners[i + 2]) = (Corners[i + 2], Corners[i + 1]);
        }
    }

    /// <summary>Smooth normals from the triangles, for everything added since.</summary>
    public void ComputeNormals(int firstVertex, int firstCorner)
    {
        for (int i = firstVertex; i < Count; i++)
            Normals[i] = Vector3.Zero;
        for (int i = firstCorner; i < Corners.Count; i += 3)
        {
            Vector3 a = Places[Corners[i]];
            Vector3 normal = Vector3.Cross(Places[Corners[i + 1]] - a, Places[Corners[i + 2]] - a);
            for (int k = 0; k < 3; k++)
                Normals[Corners[i + k]] += normal;
        }
        for (int i = firstVertex; i < Count; i++)
            Normals[i] = Normals[i].LengthSquared() > 0 ? Vector3.Normalize(Normals[i]) : Vector3.UnitY;
    }

    /// <summary>Darkens places that others cover: a strap's underside, the saddle below the rider.</summary>
    public void Occlude(DistanceField surroundings, float strength = 0.85f)
    {
        Parallel.For(0, Count, i =>
        {
            float openness = surroundings.Openness(Places[i], Normals[i], [0.03f, 0.07f, 0.14f, 0.25f]);
            Tints[i] = Tints[i] with { X = 1 - strength * (1 - openness) };
        });
    }

    /// <param name="sources">The row of <paramref name="weights"/> for every vertex, where they differ.</param>
    public SkinnedMeshData Finish(string name, SkinWeights weights, IReadOnlyList<int>? sources = null)
    {
        var indices = new byte[Count * 4];
        var strengths = new Vector4[Count];
        var colors = new byte[Count * 4];
        for (int i = 0; i < Count; i++)
        {
            (byte[] bones, strengths[i]) = weights.Strongest(sources?[i] ?? i);
            bones.CopyTo(indices, i * 4);
            colors[i * 4] = (byte)(Tints[i].X * 255);
            colors[i * 4 + 1] = (byte)(Tints[i].Y * 255);
            colors[i * 4 + 2] = (byte)(Tints[i].Z * 255);
            colors[i * 4 + 3] = 255;
        }
        return new SkinnedMeshData(name)
        {
            Positions = [.. Places],
            Normals = [.. Normals],
            Uvs = [.. Uvs],
            Colors = colors,
            BoneIndices = indices,
            BoneWeights = strengths,
            Indices = [.. Corners.Select(corner => checked((ushort)corner))],
        };
    }
}
