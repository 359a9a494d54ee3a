using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Which strip of the painted materials a thing is made of.</summary>
internal enum Stuff { Wood, Painted, Hay, Plain }

/// <summary>The barn's mesh builder: collects boards, rods and plates, then bakes light into their vertices and makes one mesh of them.</summary>
/// <param name="longestPiece">Longer boards get corners between their ends: light changes more often inside than in the sun.</param>
internal sealed class Carpentry(int seed = 1, float longestPiece = 1.3f)
{
    private readonly Random _random = new(seed);
    private readonly List<Corner> _corners = [];
    private readonly List<ushort> _indices = [];

    /// <summary>The place and heading at which the next things are added.</summary>
    private Matrix4x4 _frame = Matrix4x4.Identity;

    /// <summary>A box spanned by three edges from one corner. Its grain runs along the first.</summary>
    public Carpentry Board(Vector3 corner, Vector3 length, Vector3 width, Vector3 depth, Vector3 tone, Stuff stuff = Stuff.Wood)
    {
        var strip = Strip.Pick(stuff, _random);
        var shade = Vary(tone);
        Side(corner + depth, length, width, depth, strip, shade);
        Side(corner, length, width, -depth, strip, shade);
        Edges(corner, length, width, depth, strip, shade);
        return this;
    }

    /// <summary>
    /// A fence's rail, whose ends are in the posts. It has no underside: from afar that is a dark line thinner than a pixel, which breaks up into dashes.
    /// </summary>
    public Carpentry Rail(Vector3 corner, Vector3 length, Vector3 height, Vector3 depth, Vector3 tone)
    {
        var strip = Strip.Pick(Stuff.Plain, _random);
        var shade = Vary(tone);
        Side(corner + depth, length, height, depth, strip, shade);
        Side(corner, length, height, -depth, strip, shade);
        Side(corner + height, length, depth, height, strip, shade);
        return this;
    }

    public Carpentry Box(Vector3 corner, Vector3 opposite, Vector3 tone, Stuff stuff = Stuff.Plain)
    {
        Vector3 min = Vector3.Min(corner, opposite), size = Vector3.Max(corner, opposite) - min;
        Vector3 x = new(size.X, 0, 0), y = new(0, size.Y, 0), z = new(0, 0, size.Z);
        return size.X >= size.Y && size.X >= size.Z ? Board(min, x, y, z, tone, stuff)
            : size.Y >= size.Z ? Board(min, y, z, x, tone, stuff) : Board(min, z, y, x, tone, stuff);
    }

    /// <summary>Boards side by side that fill a rectangle, each a little different.</summary>
    public Carpentry Boards(Vector3 corner, Vector3 length, Vector3 across, Vector3 depth, float width, Vector3 tone, Stuff stuff = Stuff.Painted)
    {
        int count = Math.Max(1, (int)MathF.Round(across.Length() / width));
        var step = across / count;
        for (int i = 0; i < count; i++)
        {
            // The joints are painted on: real gaps are thinner than a pixel and would flicker.
            var (strip, shade) = (Strip.Pick(stuff, _random), Vary(tone));
            Side(corner + step * i + depth, length, step, depth, strip, shade);
            Side(corner + step * i, length, step, -depth, strip, shade);
        }
        Edges(corner, length, across, depth, Strip.Pick(stuff, _random), tone);
        return this;
    }

    public Carpentry Rod(Vector3 from, Vector3 to, float radius, Vector3 tone, int sides = 7, Stuff stuff = Stuff.Plain) =>
        Cone(from, to, radius, radius, tone, sides, stuff);

    public Carpentry Cone(Vector3 from, Vector3 to, float fromRadius, float toRadius, Vector3 tone,
        int sides = 9, Stuff stuff = Stuff.Plain, bool isClosed = false)
    {
        var strip = Strip.Pick(stuff, _random);
        var along = Vector3.Normalize(to - from);
        var u = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var v = Vector3.Cross(along, u);
        int steps = Math.Max(1, (int)((to - from).Length() / (longestPiece * 2)));
        for (int step = 0; step <= steps; step++)
            for (int i = 0; i <= sides; i++)
            {
                float turn = MathF.Tau * i / sides, part = step / (float)steps;
                var normal = u * MathF.Cos(turn) + v * MathF.Sin(turn);
                var place = Vector3.Lerp(from, to, part) + normal * float.Lerp(fromRadius, toRadius, part);
                Put(place, normal, strip.Uv(i / (float)sides, part * (to - from).Length()), tone);
                if (step > 0 && i > 0) Tile(sides);
            }
        if (isClosed) Disc(to, along, u, v, toRadius, tone, sides, strip);
        return this;
    }

    /// <summary>A thin triangle that tapers to its tip: hay that sticks out of its net.</summary>
    public Carpentry Blade(Vector3 root, Vector3 tip, Vector3 aside, Vector3 normal, Vector3 tone)
    {
        int first = _corners.Count;
        var strip = new Strip(Strip.Plain, 0);
        Put(root - aside, normal, strip.Uv(0.4f, 0), tone * 0.75f);
        Put(root + aside, normal, strip.Uv(0.6f, 0), tone * 0.75f);
        Put(tip, normal, strip.Uv(0.5f, 0.5f), tone * 1.2f);
        Triangle(first, first + 1, first + 2);
        return this;
    }

    /// <summary>Straw or grass as a mere line: the shader for stalks gives it its thickness.</summary>
    public Carpentry Stalk(Vector3 root, Vector3 tip, Vector3 tone)
    {
        int first = _corners.Count;
        var along = Vector3.Normalize(tip - root);
        foreach (var (place, width, light) in ((Vector3, float, float)[])[(root, 1, 0.75f), (tip, 0.2f, 1.2f)])
            foreach (float side in (float[])[-width, width])
                _corners.Add(new Corner(place, Vector3.UnitY, default, tone * light) { Along = along, Side = side });
        _indices.AddRange([(ushort)first, (ushort)(first + 1), (ushort)(first + 2), (ushort)(first + 1), (ushort)(first + 3), (ushort)(first + 2)]);
        return this;
    }

    /// <summary>A rectangle divided finely enough to carry light and shade; its texture repeats by size.</summary>
    /// <param name="toneAt">Takes the place of <paramref name="tone"/> where that changes.</param>
    public Carpentry Plane(Vector3 corner, Vector3 u, Vector3 v, Vector3 normal, Vector3 tone, float pieceSize, float textureSize,
        Func<Vector3, Vector3>? shape = null, Func<Vector3, Vector3>? toneAt = null)
    {
        int across = Math.Max(1, (int)(u.Length() / pieceSize)), along = Math.Max(1, (int)(v.Length() / pieceSize));
        for (int j = 0; j <= along; j++)
            for (int i = 0; i <= across; i++)
            {
                var flat = corner + u * (i / (float)across) + v * (j / (float)along);
                var uv = new Vector2(Vector3.Dot(flat, Vector3.Normalize(u)), Vector3.Dot(flat, Vector3.Normalize(v))) / textureSize;
                Put(shape?.Invoke(flat) ?? flat, normal, uv, toneAt?.Invoke(flat) ?? tone);
                if (i > 0 && j > 0) Tile(across);
            }
        return this;
    }

    /// <summary>A bent surface: cloth, a bale, a pail. Functions of u and v, each from 0 to 1, give its places and tones; the grain runs along v.</summary>
    /// <param name="inside">A place that the surface turns its back on.</param>
    public Carpentry Sheet(int columns, int rows, Vector3 inside, Func<float, float, Vector3> place,
        Func<float, float, Vector3> tone, Stuff stuff = Stuff.Plain)
    {
        const float step = 0.004f;
        var strip = Strip.Pick(stuff, _random);
        float length = Enumerable.Range(0, rows).Sum(j => Vector3.Distance(place(0.5f, j / (float)rows), place(0.5f, (j + 1f) / rows)));
        float side = MathF.Sign(Vector3.Dot(Normal(0.5f, 0.5f), place(0.5f, 0.5f) - inside));
        for (int j = 0; j <= rows; j++)
            for (int i = 0; i <= columns; i++)
            {
                float u = i / (float)columns, v = j / (float)rows;
                Put(place(u, v), Normal(u, v) * side, strip.Uv(MathF.Abs(i % 8 - 4) / 4f, v * length), tone(u, v));
                if (i > 0 && j > 0) Tile(columns);
            }
        return this;

        Vector3 Normal(float u, float v)
        {
            (u, v) = (Math.Clamp(u, 2 * step, 1 - 2 * step), Math.Clamp(v, 2 * step, 1 - 2 * step));
            return Vector3.Normalize(Vector3.Cross(place(u + step, v) - place(u - step, v), place(u, v + step) - place(u, v - step)));
        }
    }

    /// <summary>
    /// A number plate, spanned from its lower left corner. It has the first stall's number until <see cref="StallFront.Numbered"/> changes it.
    /// </summary>
    public Carpentry Plate(Vector3 corner, Vector3 along, Vector3 up, Vector3 normal, Vector3 tone)
    {
        var strip = new Strip(Strip.NamePlate, 0);
        foreach (int right in (int[])[0, 1])
            foreach (int top in (int[])[0, 1]) Put(corner + along * right + up * top, normal, strip.Uv(top, right * Strip.Length / Strip.Plates), tone);
        Tile(1);
        return this;
    }

    /// <summary>A bent rod, rope or strap. A function gives its place for each share of its length.</summary>
    public Carpentry Cord(int pieces, Func<float, Vector3> place, float radius, Vector3 tone, int sides = 5)
    {
        for (int i = 0; i < pieces; i++) Rod(place(i / (float)pieces), place((i + 1f) / pieces), radius, tone, sides);
        return this;
    }

    /// <summary>Builds something around the origin, then stands it in its place.</summary>
    public Carpentry At(Vector3 place, float heading, Action<Carpentry> build)
    {
        var outer = _frame;
        _frame = Matrix4x4.CreateRotationY(heading * MathF.PI / 180) * Matrix4x4.CreateTranslation(place) * outer;
        build(this);
        _frame = outer;
        return this;
    }

    /// <summary>Bakes the light into the vertices and makes the mesh. May run on any thread.</summary>
    public BakedMesh Light(RoomLight light)
    {
        var vertices = new MeshVertex[_corners.Count];
        Parallel.For(0, vertices.Length, i =>
        {
            var corner = _corners[i];
            var seen = Vector3.Min(light.At(corner.Place, corner.Normal) * corner.Tone / 4, Vector3.One);
            var paint = new Color(MathF.Sqrt(seen.X), MathF.Sqrt(seen.Y), MathF.Sqrt(seen.Z));
            vertices[i] = new MeshVertex(corner.Place, corner.Along ?? corner.Normal, corner.Uv, paint) { Side = corner.Side };
        });
        return new BakedMesh(vertices, [.. _indices]);
    }

    private Vector3 Vary(Vector3 tone) => tone * (1 + 0.16f * (_random.NextSingle() - 0.5f));

    private void Edges(Vector3 corner, Vector3 length, Vector3 width, Vector3 depth, Strip strip, Vector3 tone)
    {
        Side(corner, length, depth, -width, strip, tone);
        Side(corner + width, length, depth, width, strip, tone);
        Side(corner, width, depth, -length, strip, tone * 0.8f);
        Side(corner + length, width, depth, length, strip, tone * 0.8f);
    }

    private void Put(Vector3 place, Vector3 normal, Vector2 uv, Vector3 tone) =>
        _corners.Add(new Corner(Vector3.Transform(place, _frame), Vector3.TransformNormal(normal, _frame), uv, tone));

    private void Side(Vector3 corner, Vector3 length, Vector3 width, Vector3 outwards, Strip strip, Vector3 tone)
    {
        var normal = Vector3.Normalize(outwards);
        int steps = Math.Max(1, (int)MathF.Ceiling(length.Length() / longestPiece));
        int first = _corners.Count;
        for (int i = 0; i <= steps; i++)
        {
            var place = corner + length * (i / (float)steps);
            float along = length.Length() * i / steps;
            Put(place, normal, strip.Uv(0, along), tone);
            Put(place + width, normal, strip.Uv(1, along), tone);
            if (i == 0) continue;
            int last = first + i * 2;
            Triangle(last - 2, last - 1, last + 1);
            Triangle(last - 2, last + 1, last);
        }
    }

    private void Disc(Vector3 center, Vector3 normal, Vector3 u, Vector3 v, float radius, Vector3 tone, int sides, Strip strip)
    {
        int first = _corners.Count;
        Put(center, normal, strip.Uv(0.5f, 0.5f), tone);
        for (int i = 0; i <= sides; i++)
        {
            float turn = MathF.Tau * i / sides;
            Put(center + (u * MathF.Cos(turn) + v * MathF.Sin(turn)) * radius, normal, strip.Uv(0.5f, 0.5f), tone);
            if (i > 0) Triangle(first, first + i, first + i + 1);
        }
    }

    /// <summary>Adds the two triangles of a grid's square, as soon as its last corner has been put down.</summary>
    private void Tile(int squaresInRow)
    {
        int last = _corners.Count - 1, opposite = last - squaresInRow - 2;
        Triangle(last, last - 1, opposite);
        Triangle(last, opposite, opposite + 1);
    }

    /// <summary>Adds a triangle that is visible from the side to which its normal points.</summary>
    private void Triangle(int a, int b, int c)
    {
        var face = Vector3.Cross(_corners[b].Place - _corners[a].Place, _corners[c].Place - _corners[a].Place);
        if (Vector3.Dot(face, _corners[a].Normal) < 0) (b, c) = (c, b);
        _indices.Add((ushort)a);
        _indices.Add((ushort)b);
        _indices.Add((ushort)c);
    }

    private readonly record struct Corner(Vector3 Place, Vector3 Normal, Vector2 Uv, Vector3 Tone)
    {
        /// <summary>The direction of a stalk, for its corners only, with the side that the corner is on.</summary>
        public Vector3? Along { get; init; }
        public float Side { get; init; }
    }
}
