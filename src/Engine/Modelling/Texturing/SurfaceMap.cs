using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// What lies under every texel of a <see cref="TextureLayout"/>'s right half. Pictures painted as functions of the place
/// cross the seams between charts without any matching.
/// </summary>
public sealed class SurfaceMap
{
    private const float Bleed = 2.5f;

    private static readonly float[] OpennessHeights = [0.02f, 0.05f, 0.10f, 0.18f, 0.30f];

    private readonly SurfaceTexel[] _texels;

    private SurfaceMap(int size, SurfaceTexel[] texels)
    {
        Size = size;
        _texels = texels;
    }

    /// <summary>The texture's width and height; the map itself is only half as high.</summary>
    public int Size { get; }

    private int Rows => Size / 2;

    public static SurfaceMap Bake(Hull right, TextureLayout layout, DistanceField field, int size, Action<float>? onDone = null)
    {
        var map = new SurfaceMap(size, new SurfaceTexel[size * size / 2]);
        map.Rasterise(right, layout);
        map.Refine(field, onDone);
        map.FillGaps();
        return map;
    }

    /// <summary>Paints the whole texture, left side included, on all cores.</summary>
    /// <param name="every">2 paints at half the size, and so on.</param>
    public Bitmap Paint(Func<SurfaceTexel, Vector4> color, int every = 1) =>
        Bitmap.Paint(Size / every, Size / every, (x, y) => color(At(x * every, y * every)));

    /// <summary>Like <see cref="Paint"/>, with one value from 0 to 1 per texel.</summary>
    public byte[] PaintMask(Func<SurfaceTexel, float> value)
    {
        var mask = new byte[Size * Size];
        Parallel.For(0, Size, y =>
        {
            for (int x = 0; x < Size; x++)
            {
                SurfaceTexel texel = At(x, y);
                if (texel.IsCovered)
                    mask[y * Size + x] = (byte)(Math.Clamp(value(texel), 0, 1) * 255 + 0.5f);
            }
        });
        return mask;
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Size);
        writer.WriteArray<SurfaceTexel>(_texels);
    }

    public static SurfaceMap Read(BinaryReader reader) => new(reader.ReadInt32(), reader.ReadArray<SurfaceTexel>());

    private SurfaceTexel At(int x, int y)
    {
        if (y < Rows)
            return _texels[y * Size + x];
        SurfaceTexel right = _texels[(y - Rows) * Size + x];
        return right.IsCovered ? right.Mirrored : right;
    }

    private void Rasterise(Hull right, TextureLayout layout)
    {
        var nearest = new float[_texels.Length];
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
                    _texels[at] = new SurfaceTexel(a * shares.X + b * shares.Y + c * shares.Z, normal);
                }
            }
        }
    }

    private void Refine(DistanceField field, Action<float>? onDone) => Parallel.For(0, Rows, y =>
    {
        for (int i = y * Size; i < (y + 1) * Size; i++)
        {
            if (_texels[i].IsCovered)
                _texels[i] = Refine(_texels[i], field);
        }
        onDone?.Invoke(1f / Rows);
    });

    private static SurfaceTexel Refine(SurfaceTexel rough, DistanceField field)
    {
        bool isSole = rough.Place.Y < field.Ground + 0.004f && rough.Normal.Y < -0.6f;
        Vector3 place = rough.Place;
        // The triangle lies so close to the surface that its own normal leads there.
        for (int i = 0; i < 2 && !isSole; i++)
            place -= rough.Normal * field.Distance(place);
        Vector3 normal = isSole ? -Vector3.UnitY : field.Normal(place, 0.0022f);
        if (Vector3.Dot(normal, rough.Normal) < 0)
            normal = rough.Normal;
        float ridge = (field.Distance(place + normal * 0.02f) + field.Distance(place - normal * 0.02f)) / 0.02f;
        return new SurfaceTexel(place, normal, field.Openness(place, normal, OpennessHeights), ridge);
    }

    /// <summary>
    /// Texels between the charts take over a neighbour, so that neither filtering nor the corner of a coarse triangle
    /// ever meets an empty one.
    /// </summary>
    private void FillGaps()
    {
        var before = new SurfaceTexel[_texels.Length];
        while (!Array.TrueForAll(_texels, texel => texel.IsCovered))
        {
            _texels.CopyTo(before, 0);
            Parallel.For(0, Rows, y =>
            {
                for (int x = 0; x < Size; x++)
                {
                    if (!before[y * Size + x].IsCovered)
                        _texels[y * Size + x] = CoveredNeighbour(before, x, y);
                }
            });
        }
    }

    private SurfaceTexel CoveredNeighbour(SurfaceTexel[] from, int x, int y)
    {
        for (int v = Math.Max(0, y - 1); v <= Math.Min(Rows - 1, y + 1); v++)
        {
            for (int u = Math.Max(0, x - 1); u <= Math.Min(Size - 1, x + 1); u++)
            {
                if (from[v * Size + u].IsCovered)
                    return from[v * Size + u];
            }
        }
        return default;
    }
}
