using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// Mane, forelock and tail as layered cards. The picture on them shows single strands and lets the light through between them;
/// each card sways more towards its tip.
/// </summary>
internal static class HairMaker
{
    /// <summary>Columns of different strands on the hair picture.</summary>
    public const int Columns = 4;

    // By level of detail: the fewer cards, the wider each.
    private static readonly int[] ManeCards = [30, 20, 14];
    private static readonly int[] PiecesOfMane = [7, 5, 3];
    private static readonly float[] ManeWidths = [0.062f, 0.085f, 0.095f];
    private static readonly int[] TailCards = [44, 20, 9];
    private static readonly float[] TailWidths = [0.078f, 0.100f, 0.125f];

    /// <summary>How much closer a tail's points lie near its root, where it bends.</summary>
    private const float TailCrowding = 1.7f;

    /// <summary>Where the mane ends on the crest, just before the withers.</summary>
    private const float LastRoot = 0.88f;

    public static MeshSketch Mane(DistanceField horse, int level)
    {
        var mane = new MeshSketch();
        var random = new Random(5);
        int layers = 3 - level, cards = ManeCards[level];
        for (int layer = 0; layer < layers; layer++)
        {
            for (int i = 0; i < cards; i++)
            {
                float along = (i + layer / 3f) / cards;
                if (along < LastRoot) AddManeCard(mane, horse, random, along, layer, level, 1);
            }
        }
        for (int i = 0; i < cards && level == 0; i++) AddManeCard(mane, horse, random, (i + 0.5f) / cards * LastRoot, 0, level, -1);
        AddForelock(mane, horse, random, level);
        return mane;
    }

    public static MeshSketch Tail(int level)
    {
        var tail = new MeshSketch();
        var random = new Random(9);
        int cards = TailCards[level], pieces = 8 - level * 2;
        var dock = HorseSkeleton.Adult[HorseBones.TailDock].Head;
        for (int i = 0; i < cards; i++)
        {
            float angle = i * 2.39996f, ring = MathF.Sqrt((i + 0.5f) / cards),
                length = 0.84f + 0.30f * random.NextSingle() - 0.26f * ring * random.NextSingle();
            var stray = new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.55f) * 0.13f * ring;
            (float sin, float cos) = MathF.SinCos(angle);
            var line = new List<Vector3>();
            for (int k = 0; k <= pieces; k++)
            {
                float t = Along(k, pieces, TailCrowding), s = t * length;
                float spread = (0.018f + 0.082f * MathF.Sin(MathF.Min(1, t * 1.25f) * MathF.PI * 0.62f)) * Thinning(t);
                float y = dock.Y + 0.018f - s * (0.22f + 0.72f * MathF.Min(1, s * 1.9f)), z = dock.Z + 0.025f - 0.285f * (1 - MathF.Exp(-s * 5f));
                line.Add(new Vector3(cos * ring * spread * 1.1f, y - sin * ring * spread * 0.7f * (1 - t), z + sin * ring * spread) + stray * t * t * t);
            }
            Vector3 outwards = Vector3.Normalize(new Vector3(cos, 0.1f, sin - 0.3f));
            AddCard(tail, line, _ => outwards, random, Width, sway: 0.8f, TailCrowding);
        }
        return tail;

        float Width(float t) => TailWidths[level] * (0.45f + 0.85f * MathF.Min(1, t * 2.2f)) * Thinning(t);

        static float Thinning(float t) => 1 - 0.35f * Curves.Smooth(0.55f, 1, t);
    }

    /// <param name="side">Hair falls to the right; a few short ones lie on the left and hide its roots.</param>
    private static void AddManeCard(MeshSketch mane, DistanceField horse, Random random, float along, int layer, int level, int side)
    {
        int pieces = side < 0 ? 3 : PiecesOfMane[level];
        float hang = 0.72f + 0.28f * MathF.Sin(MathF.PI * MathF.Min(1, 0.15f + along * 0.92f));
        // Neighbours lean together and end alike, so the mane falls in locks.
        var tress = new Vector3(along * 13, side, 0);
        float length = (0.56f - 0.07f * layer) * hang * (1 - 0.72f * Curves.Smooth(0.55f, 0.92f, along)) * (0.5f + 0.5f * Curves.Smooth(0, 0.22f, along))
            * (0.58f + 0.5f * Noise.Value(tress) + 0.2f * random.NextSingle());
        float slant = (Noise.Value(tress + new Vector3(0.5f, 7, 0)) - 0.5f) * 0.5f + (random.NextSingle() - 0.5f) * 0.2f - 0.08f;
        // The first and the last hair of a mane lies as it likes, or it would end like a wig.
        float edge = MathF.Max(Curves.Smooth(0.12f, 0, along), Curves.Smooth(0.7f, 0.9f, along));
        slant += 0.7f * edge * (random.NextSingle() - 0.5f);
        length *= 1 - 0.45f * edge * random.NextSingle();
        if (side < 0) length *= 0.3f;
        float wave = Noise.Value(tress + new Vector3(3, 0, 9)) * MathF.Tau;
        float lift = (0.006f + 0.0035f * layer) * (1 - 0.5f * edge);
        var place = Crest(horse, along) + new Vector3((-0.010f + 0.005f * layer) * side, -0.004f, 0);
        var line = new List<Vector3>();
        for (int k = 0; k <= pieces; k++)
        {
            line.Add(place);
            float lean = k == 0 ? 0 : slant + 0.24f * MathF.Sin(wave + 5f * k / pieces);
            place += Fall(horse.Normal(place, 0.01f), lean, side) * length / pieces * (k == 0 ? 0.8f : 1.05f);
            var normal = horse.Normal(place, 0.01f);
            float tooDeep = lift + 0.004f + 0.010f * k / pieces - horse.Distance(place);
            if (tooDeep > 0 || normal.Y > 0) place += normal * tooDeep;
        }
        float sway = side > 0 ? 0.9f - 0.6f * Curves.Smooth(0.55f, 0.85f, along) : 0.1f;
        AddCard(mane, line, Outwards, random, t => ManeWidths[level] * (1 - 0.7f * edge * (1 - MathF.Min(1, 2 * t))), sway);

        // Strands that hang clear of the neck don't turn with its underside.
        Vector3 Outwards(int point)
        {
            var normal = horse.Normal(line[point], 0.01f);
            return Vector3.Normalize(normal with { Y = MathF.Max(normal.Y, 0) });
        }
    }

    /// <summary>
    /// The direction in which the mane falls: round the neck to its widest place, then straight down. Hair that slides down the slope of the crest looks combed
    /// to the withers.
    /// </summary>
    private static Vector3 Fall(Vector3 normal, float slant, int side)
    {
        if (normal.Y <= 0) return Vector3.Normalize(new Vector3(0, -1, slant));
        var direction = new Vector3(normal.Y, -normal.X, 0) * side + new Vector3(0, 0, slant);
        return Vector3.Normalize(direction - normal * Vector3.Dot(direction, normal));
    }

    private static void AddForelock(MeshSketch mane, DistanceField horse, Random random, int level)
    {
        int cards = 8 - level * 3;
        for (int i = 0; i < cards; i++)
        {
            float side = cards == 1 ? 0 : i / (cards - 1f) * 2 - 1;
            var line = new List<Vector3>();
            for (int k = 0; k <= 5; k++)
            {
                float t = k / 5f;
                var place = HeadFrame.At(-0.012f + t * (0.185f - 0.03f * MathF.Abs(side)), 0.02f, side * 0.024f * (1 + t) + 0.012f * t);
                line.Add(place + horse.Normal(place) * (0.007f + 0.004f * (i & 1) + 0.012f * t * (1 - t) - horse.Distance(place)));
            }
            AddCard(mane, line, _ => horse.Normal(line[2]), random, _ => 0.038f + 0.011f * level, sway: 0.8f);
        }
    }

    /// <summary>The line on top of the neck, from the poll at 0 to the withers at 1.</summary>
    private static Vector3 Crest(DistanceField horse, float along)
    {
        var above = Vector3.Lerp(new Vector3(0, 2.06f, 1.075f), new Vector3(0, 1.66f, 0.47f), along) + new Vector3(0, 0.20f, 0);
        return horse.Hit(above, Vector3.Normalize(new Vector3(0, -0.8f, -0.15f)));
    }

    /// <summary>Where point i of a strand lies, from its root at 0 to its tip at 1.</summary>
    /// <param name="crowding">Above 1 the points lie closer near the root.</param>
    private static float Along(int i, int pieces, float crowding) => MathF.Pow(i / (float)pieces, crowding);

    /// <summary>Three vertices across, bent like a lock, so that a card never looks flat.</summary>
    /// <param name="outwards">Which way the card looks at a point of its line.</param>
    private static void AddCard(
        MeshSketch hair, List<Vector3> line, Func<int, Vector3> outwards, Random random, Func<float, float> width, float sway, float crowding = 1)
    {
        int first = hair.Count, column = random.Next(Columns);
        float shade = random.NextSingle();
        bool flip = random.Next(2) == 0;
        for (int i = 0; i < line.Count; i++)
        {
            float t = Along(i, line.Count - 1, crowding);
            var along = line[Math.Min(i + 1, line.Count - 1)] - line[Math.Max(i - 1, 0)];
            Vector3 side = Vector3.Normalize(Vector3.Cross(along, outwards(i))), normal = Vector3.Normalize(Vector3.Cross(side, along));
            for (int k = -1; k <= 1; k++)
            {
                float across = (k * (flip ? -1 : 1) + 1) / 2f;
                float bulge = k == 0 ? 0.10f * MathF.Min(1, t * 4) : 0;
                int vertex = hair.Add(line[i] + (side * (k * 0.5f) + normal * bulge) * width(t), Vector3.Normalize(normal + side * k * 0.6f),
                    new Vector2((column + 0.02f + across * 0.96f) / Columns, t));
                hair.Tints[vertex] = new Vector3(1, sway * t * t, shade);
            }
        }
        for (int i = first; i < hair.Count - 3; i += 3) hair.Corners.AddRange([i, i + 1, i + 3, i + 1, i + 4, i + 3, i + 1, i + 2, i + 4, i + 2, i + 5, i + 4]);
    }
}
