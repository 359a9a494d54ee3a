using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// Paints every kind of tree into one picture. A crown is a heap of boughs in space, each a ball of dabbed leaves that the other
/// boughs shade. A tree is 1 high, with its foot at the origin; the viewer stands at -Z.
/// </summary>
internal sealed class TreePicture
{
    private const int Cell = 512, Columns = 4, Rows = 2;

    private static readonly Vector3 TowardsLight = Vector3.Normalize(new Vector3(-0.5f, 0.72f, -0.5f));

    private static readonly Dictionary<TreeKind, Growth> Kinds = new()
    {
        [TreeKind.Oak] = new(0.47f, 0.17f, Dome, new(0.11f, 0.19f, 0.11f), new(0.50f, 0.58f, 0.24f)),
        [TreeKind.Chestnut] = new(0.42f, 0.13f, Egg, new(0.09f, 0.18f, 0.12f), new(0.38f, 0.52f, 0.24f)),
        [TreeKind.Lime] = new(0.35f, 0.15f, Egg, new(0.15f, 0.23f, 0.11f), new(0.62f, 0.66f, 0.27f)),
        [TreeKind.Poplar] = new(0.14f, 0.07f, Egg, new(0.12f, 0.20f, 0.12f), new(0.50f, 0.60f, 0.28f)) { Bough = 0.04f, Boughs = 110 },
        [TreeKind.Fir] = new(0.27f, 0.06f, up => 1.02f - up, new(0.06f, 0.13f, 0.11f), new(0.27f, 0.42f, 0.26f)) { Bough = 0.04f, Boughs = 260, Droop = 0.5f },
        [TreeKind.Maple] = new(0.41f, 0.18f, Dome, new(0.25f, 0.17f, 0.09f), new(0.72f, 0.53f, 0.23f)),
        [TreeKind.Willow] = new(0.46f, 0.08f, Dome, new(0.16f, 0.24f, 0.14f), new(0.60f, 0.67f, 0.36f)) { Droop = 1.5f },
        [TreeKind.Shrub] = new(0.47f, -0.08f, Dome, new(0.08f, 0.17f, 0.10f), new(0.40f, 0.53f, 0.23f)) { Bough = 0.11f, Boughs = 60, Leaf = 0.011f },
    };

    private readonly Growth _growth;
    private readonly Random _random;
    private readonly (Vector3 Middle, float Radius)[] _boughs;
    private readonly Vector4[] _pixels = new Vector4[Cell * Cell];
    private readonly float[] _depths = new float[Cell * Cell];

    private TreePicture(TreeKind kind)
    {
        (_growth, _random) = (Kinds[kind], new Random(11 + (int)kind));
        // Smaller versions of the picture mix in the colour of what is cut away.
        Array.Fill(_pixels, new Vector4(Vector3.Lerp(_growth.Shade, _growth.Light, 0.45f), 0));
        Array.Fill(_depths, float.MaxValue);
        _boughs = [.. Enumerable.Range(0, _growth.Boughs).Select(GrowBough)];
        PaintWood();
        foreach (var (middle, radius) in _boughs) PaintLeaves(middle, radius);
    }

    public static Bitmap Paint()
    {
        var trees = Enum.GetValues<TreeKind>().AsParallel().AsOrdered().Select(kind => new TreePicture(kind)).ToArray();
        return Bitmap.Paint(Cell * Columns, Cell * Rows, (x, y) => trees[y / Cell * Columns + x / Cell]._pixels[y % Cell * Cell + x % Cell]);
    }

    /// <summary>The share of its cell's width that a kind fills.</summary>
    public static float WidthOf(TreeKind kind) => MathF.Min(0.99f, 2 * Kinds[kind].Radius + 0.08f);

    /// <param name="side">From -1 at the left of the tree to 1.</param>
    public static Vector2 Uv(TreeKind kind, float side, float up) =>
        new(((int)kind % Columns + 0.5f + side * WidthOf(kind) / 2) / Columns, ((int)kind / Columns + 0.995f - 0.98f * up) / Rows);

    private static float Dome(float up) => MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow((up - 0.33f) / (up < 0.33f ? 0.45f : 0.67f), 2)));

    private static float Egg(float up) => MathF.Sin(MathF.PI * MathF.Pow(0.04f + 0.94f * up, 0.68f)) * 0.85f + 0.15f * (1 - up);

    private (Vector3, float) GrowBough(int index)
    {
        float up = (index + 0.5f) / _growth.Boughs, turn = index * 2.4f + Any(0.7f);
        float radius = _growth.Bough * (1 + Any(0.35f)) * MathF.Min(1, 0.35f + _growth.Outline(up) * 1.5f);
        float away = MathF.Max(0, _growth.Radius * _growth.Outline(up) - radius) * (index % 4 == 0 ? 0.35f : 0.86f + Any(0.16f));
        return (new Vector3(MathF.Cos(turn) * away, float.Lerp(_growth.Lowest + _growth.Bough, 0.96f - _growth.Bough * 1.2f, up), MathF.Sin(turn) * away),
            radius);
    }

    private void PaintWood()
    {
        float girth = 0.008f + _growth.Radius * 0.045f;
        PaintLimb(Vector3.Zero, new Vector3(0.01f, 0.7f, 0), girth);
        foreach (var (middle, _) in _boughs.Where((_, i) => i % 3 == 0))
            PaintLimb(new Vector3(0, MathF.Max(_growth.Lowest * 0.8f, middle.Y * 0.45f), 0), middle, girth * 0.45f);
    }

    private void PaintLimb(Vector3 from, Vector3 to, float girth)
    {
        for (float t = 0; t < 1; t += 0.004f)
        {
            var place = Vector3.Lerp(from, to, t) + Vector3.UnitX * 0.02f * (Noise.Value(to * 40 + new Vector3(t * 5)) - 0.5f);
            float radius = girth * (1 - 0.7f * t + 0.6f * Curves.Smooth(0.04f, 0, place.Y));
            var bark = new Vector3(0.27f, 0.22f, 0.17f) * (0.55f + 0.5f * Curves.Smooth(0.16f, 0, place.Y));
            Dab(place, new Vector2(radius), bark * 0.75f);
            Dab(place + new Vector3(-0.4f, 0, -1) * radius, new Vector2(radius * 0.5f), bark * (1.15f + Any(0.2f)));
        }
    }

    private void PaintLeaves(Vector3 middle, float radius)
    {
        int count = (int)(4.2f * radius * radius / (_growth.Leaf * _growth.Leaf));
        float hue = Any(0.07f);
        for (int i = 0; i < count; i++)
        {
            var outwards = Vector3.Normalize(new Vector3(Any(1), Any(1) + 0.15f, Any(1)));
            var offset = outwards * radius * (0.45f + 0.75f * Noise.Value(outwards * 2.6f + middle * 50) + Any(0.2f)) * new Vector3(1.15f, 0.78f, 1.15f);
            var place = middle + offset - Vector3.UnitY * _growth.Droop * radius * MathF.Pow(_random.NextSingle(), 2) * (1 - MathF.Abs(outwards.Y));
            float sun = Curves.Smooth(-0.35f, 0.9f, Vector3.Dot(outwards, TowardsLight)) * SunAt(place, middle);
            float open = Math.Clamp(0.25f + new Vector2(place.X, place.Z).Length() / _growth.Radius * 0.5f + place.Y * 0.45f, 0, 1);
            var color = Vector3.Lerp(_growth.Shade * (0.6f + 0.6f * open), _growth.Light,
                Math.Clamp(0.72f * sun + open * (0.2f + 0.14f * outwards.Y) + Any(0.13f), 0, 1));
            Dab(place, new Vector2(1 + Any(0.4f), 0.8f + Any(0.3f) + _growth.Droop * 0.5f) * _growth.Leaf, Faded(color) * new Vector3(1 + hue, 1, 1 - hue));
        }
    }

    /// <summary>Mixes a little of the sky into a leaf's colour, as leaves mirror it.</summary>
    private static Vector3 Faded(Vector3 leaf) => Vector3.Lerp(leaf, new Vector3(0.88f, 0.9f, 0.92f) * leaf.Y, 0.22f) * 0.9f;

    private float SunAt(Vector3 place, Vector3 ownBough)
    {
        float light = 1;
        foreach (var (middle, radius) in _boughs)
        {
            float along = Vector3.Dot(middle - place, TowardsLight);
            if (along > 0 && middle != ownBough)
                light *= 1 - 0.6f * Curves.Smooth(radius * 1.05f, radius * 0.55f, (middle - place - TowardsLight * along).Length());
        }
        return light;
    }

    private void Dab(Vector3 place, Vector2 radii, Vector3 color)
    {
        Vector2 middle = new Vector2(place.X + 0.5f, 1 - place.Y) * Cell, reach = radii * Cell;
        for (int y = Math.Max(12, (int)(middle.Y - reach.Y)); y <= Math.Min(Cell - 1, middle.Y + reach.Y); y++)
            for (int x = Math.Max(3, (int)(middle.X - reach.X)); x <= Math.Min(Cell - 4, middle.X + reach.X); x++)
            {
                if (((new Vector2(x, y) - middle) / reach).LengthSquared() > 1 || _depths[y * Cell + x] < place.Z) continue;
                (_pixels[y * Cell + x], _depths[y * Cell + x]) = (new Vector4(color, 1), place.Z);
            }
    }

    private float Any(float most) => (_random.NextSingle() * 2 - 1) * most;

    /// <param name="Lowest">Where the crown begins.</param>
    /// <param name="Outline">The share of its radius that the crown has at each share of its height.</param>
    private sealed record Growth(float Radius, float Lowest, Func<float, float> Outline, Vector3 Shade, Vector3 Light)
    {
        public int Boughs { get; init; } = 120;
        public float Bough { get; init; } = 0.068f;
        public float Leaf { get; init; } = 0.0052f;

        /// <summary>How far leaves hang below their bough, in its radii.</summary>
        public float Droop { get; init; }
    }
}
