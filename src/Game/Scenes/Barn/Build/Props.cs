using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The props of a stable, each built around the origin for <see cref="Carpentry.At"/>. What hangs on a wall has that wall at +X.</summary>
internal static class Props
{
    public static void Bucket(Carpentry things, Vector3 color)
    {
        const float height = 0.95f, top = 0.50f;
        things.Sheet(18, 10, new(0, 0.5f, 0), (u, v) => Round(u, float.Lerp(0.37f, top, v), height * v),
            (u, v) => color * (0.45f + 0.55f * v) * (0.75f + 0.55f * MathF.Pow(MathF.Max(0, MathF.Cos(MathF.Tau * (u - 0.42f))), 6)));
        things.Cone(new(0, height - 0.1f, 0), new(0, height - 0.06f, 0), 0.46f, 0.47f, new(0.10f, 0.14f, 0.16f), 18, isClosed: true);
        things.Cord(18, t => Round(t, top, height), 0.035f, color * 1.3f);
        things.Cord(18, t => Round(t, 0.47f, height * 0.72f), 0.018f, color * 0.6f, 4);
        things.Cord(12, t => new Vector3(-0.56f * MathF.Sin(t * MathF.PI), height - 0.05f - 0.36f * MathF.Sin(t * MathF.PI), 0.53f * MathF.Cos(t * MathF.PI)),
            0.018f, Tones.Zinc, 4);
    }

    /// <summary>Hangs from its hook at the origin; the hay bulges between the cords and sticks out of them.</summary>
    public static void HayNet(Carpentry things)
    {
        const int cords = 7;
        var random = new Random(5);
        things.Rod(Vector3.Zero, new(0.75f, 0, 0), 0.04f, Tones.Iron, 5).Rod(Vector3.Zero, new(0, -0.4f, 0), 0.035f, Tones.Claret, 5);
        things.Sheet(24, 16, new(0, -1.2f, 0), (u, v) => Hay(u, v, 0), (u, v) => Tones.Hay * (1.1f - 0.6f * v * v) * (0.6f + 0.7f * Lump(u, v)), Stuff.Hay);
        for (int i = 0; i < cords * 2; i++)
        {
            float start = i / 2 / (float)cords, twist = i % 2 - 0.5f;
            things.Cord(12, t => Hay(start + twist * t, t * 0.98f, 0.012f), 0.013f, Tones.Claret * 0.6f, 3);
        }
        for (int i = 0; i < 420; i++)
        {
            float u = random.NextSingle(), v = 0.1f + 0.89f * random.NextSingle();
            var lean = new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.85f, random.NextSingle() - 0.5f) * 0.42f;
            things.Blade(Hay(u, v, 0), Hay(u, v, 0.1f) + lean, new(0, 0.009f, 0.009f), -Vector3.UnitX, Tones.Hay * (0.6f + 0.8f * random.NextSingle()));
        }

        static float Lump(float u, float v) => Noise.Value(Round(u, 1.8f, v * 5));

        static Vector3 Hay(float u, float v, float above) =>
            Round(u, above + 0.02f + 0.6f * MathF.Pow(MathF.Abs(MathF.Sin(MathF.PI * MathF.Pow(v, 1.35f))), 0.7f)
                * (0.8f + 0.36f * Lump(u, v)), -0.35f - 1.55f * v);
    }

    /// <summary>A woollen rug with stripes above its hem, in folds over a rail at the origin.</summary>
    public static void Rug(Carpentry things)
    {
        const float half = 0.78f;
        things.Rod(new(0, 0, -half - 0.22f), new(0, 0, half + 0.22f), 0.05f, Tones.Brass, 7);
        foreach (float end in (float[])[-half - 0.16f, half + 0.16f]) things.Rod(new(0, 0, end), new(0.5f, 0, end), 0.04f, Tones.Brass, 5);
        Drape(length: 1.75f, thickness: 0.02f, seed: 3);
        Drape(length: 1.40f, thickness: 0.15f, seed: 0);

        void Drape(float length, float thickness, float seed) => things.Sheet(30, 44, new(3, -0.7f, 0), (u, v) =>
        {
            float over = MathF.Min(1, v / 0.12f) * MathF.PI * 0.8f, fall = MathF.Max(0, v - 0.12f) / 0.88f;
            return new Vector3(thickness * MathF.Cos(over + 0.2f * MathF.PI) - 0.13f * fall * Fold(u, v, seed),
                thickness * MathF.Sin(over + 0.2f * MathF.PI) - fall * (length + 0.09f * Fold(u, 1, seed) + 0.12f * u),
                (u * 2 - 1) * half * (1 - 0.07f * fall));
        }, (u, v) => (v is > 0.72f and < 0.78f or > 0.87f and < 0.92f ? Tones.Brass * 0.7f : v is > 0.79f and < 0.86f ? Tones.Navy : Tones.Claret)
            * (seed > 0 ? 0.6f : 1) * float.Lerp(1.1f, 0.5f + 0.8f * Fold(u, v, seed), MathF.Min(1, v * 2)));

        static float Fold(float u, float v, float seed) => 0.5f + 0.5f * MathF.Sin(u * 19 + seed + 2.2f * MathF.Sin(u * 7 + v * 1.3f));
    }

    /// <summary>A rosette: two rings of pleats round a button, and two tails.</summary>
    public static void Rosette(Carpentry things, Vector3 color)
    {
        foreach (int side in (int[])[-1, 1])
            things.Sheet(2, 8, Vector3.UnitX,
                (u, v) => new(-0.03f - 0.02f * MathF.Sin(v * 7 + side), -v * (0.62f - 0.12f * (1 - MathF.Abs(2 * u - 1))),
                    side * 0.11f * v + (u - 0.5f) * 0.11f),
                (_, v) => color * (0.5f + 0.6f * v + 0.2f * MathF.Sin(v * 7 + side)));
        Pleats(0.21f, -0.06f, color);
        Pleats(0.145f, -0.09f, Tones.Cream * 0.7f);
        things.Cone(new(-0.1f, 0, 0), new(-0.13f, 0, 0), 0.08f, 0.07f, color, 12, isClosed: true);

        void Pleats(float radius, float x, Vector3 tone) => things.Sheet(40, 2, Vector3.UnitX, (u, v) =>
        {
            var rim = Round(u, radius * (0.3f + 0.7f * v) * (1 + 0.04f * Pleat(u)), 0);
            return new Vector3(x + 0.012f * Pleat(u), rim.X, rim.Z);
        }, (u, v) => tone * (0.45f + 0.6f * v) * (1 + 0.35f * Pleat(u)));

        static float Pleat(float u) => MathF.Cos(u * 20 * MathF.Tau);
    }

    /// <summary>A halter on a peg at the origin, with its coiled rope.</summary>
    public static void Halter(Carpentry things)
    {
        things.Rod(new(-0.15f, 0, 0), new(0.15f, 0, 0), 0.04f, Tones.Brass, 5);
        things.Cord(12, t => Loop(t, 0.16f, 0.95f, -0.03f), 0.03f, Tones.Leather, 4);
        things.Cord(10, t => Round(t, 0.17f, -0.92f + 0.08f * MathF.Cos(t * MathF.Tau)), 0.03f, Tones.Leather, 4);
        things.Cord(14, t => Loop(t, 0.22f, 1.5f, -0.1f), 0.025f, Tones.Rope, 4);

        static Vector3 Loop(float t, float half, float length, float x) =>
            new(x, -length * (0.5f - 0.5f * MathF.Cos(t * MathF.Tau)), half * MathF.Sin(t * MathF.Tau) * (1 - 0.4f * MathF.Cos(t * MathF.Tau)));
    }

    /// <summary>A bale along Z, bulging between its two strings.</summary>
    public static void Bale(Carpentry things)
    {
        var random = new Random(3);
        things.Sheet(24, 14, new(0, 0.45f, 0), (u, v) => Skin(u, v, 0),
            (u, v) => Tones.Straw * (0.35f + 0.65f * Skin(u, v, 0).Y) * (0.7f + 0.5f * Noise.Value(Skin(u, v, 0) * 4)), Stuff.Hay);
        foreach (float v in (float[])[0.36f, 0.64f]) things.Cord(16, t => Skin(t, v, 0.015f), 0.016f, Tones.Leather, 3);
        for (int i = 0; i < 90; i++)
        {
            float u = random.NextSingle(), v = random.NextSingle();
            things.Blade(Skin(u, v, 0), Skin(u + 0.03f, Math.Clamp(v + 0.2f * random.NextSingle() - 0.1f, 0, 1), 0.16f),
                new(0.008f, 0.008f, 0), Vector3.UnitY, Tones.Straw);
        }

        static Vector3 Skin(float u, float v, float above)
        {
            var round = Round(u, 1, 0);
            float end = MathF.Min(1, 0.02f + MathF.Min(v, 1 - v) * 8), square = MathF.Pow(MathF.Pow(round.X, 6) + MathF.Pow(round.Z, 6), -1 / 6f);
            var across = new Vector3(round.X * 0.56f, round.Z * 0.46f, 0) * square * end
                * (1 + above * 2 + 0.08f * Noise.Value(round * 2 + new Vector3(0, v * 9, 0)));
            return across + new Vector3(0, 0.45f, 1.1f * Math.Clamp((v - 0.5f) * 2.5f, -1, 1) + 0.1f * (v - 0.5f));
        }
    }

    /// <summary>A wheelbarrow loaded with straw. Its wheel points to +Z.</summary>
    public static void Barrow(Carpentry things)
    {
        things.Sheet(20, 4, new(0, 1.3f, 0), (u, v) => Tray(u, 0.6f + 0.4f * v, 0.75f + 0.75f * v), (_, v) => Tones.Zinc * (0.4f + 0.6f * v));
        things.Cord(20, t => Tray(t, 1, 1.5f), 0.04f, Tones.Zinc);
        things.Sheet(18, 5, new(0, 1, 0),
            (u, v) => Tray(u, 0.98f - 0.96f * v, 1.45f + 0.5f * MathF.Sqrt(v) * (0.7f + 0.5f * Noise.Value(Round(u, 2 - 2 * v, 0)))),
            (_, _) => Tones.Straw * 0.8f, Stuff.Hay);
        things.Cord(14, t => new Vector3(0, 0.44f + 0.36f * MathF.Sin(t * MathF.Tau), 1.4f + 0.36f * MathF.Cos(t * MathF.Tau)), 0.09f, Tones.Iron);
        things.Rod(new(0, 0.44f, 1.05f), new(0, 0.44f, 1.75f), 0.04f, Tones.Claret).Rod(new(0, 0.1f, 1.4f), new(0, 0.8f, 1.4f), 0.04f, Tones.Claret);
        foreach (int side in (int[])[-1, 1])
        {
            things.Rod(new(side * 0.14f, 0.44f, 1.4f), new(side * 0.65f, 1.25f, -2.2f), 0.055f, Tones.Oak);
            things.Rod(new(side * 0.42f, 0.9f, -0.6f), new(side * 0.5f, 0, -0.8f), 0.04f, Tones.Iron);
        }

        static Vector3 Tray(float u, float size, float y) => Round(u, size, 0) * new Vector3(0.78f, 0, 1.15f) + new Vector3(0, y, 0.1f);
    }

    /// <summary>A saddle on its pad, over a rack along the wall.</summary>
    public static void Saddle(Carpentry things)
    {
        things.Rod(new(0, -0.12f, -0.95f), new(0, -0.12f, 0.95f), 0.08f, Tones.Timber);
        foreach (float end in (float[])[-0.85f, 0.85f]) things.Rod(new(0, -0.12f, end), new(0.7f, -0.12f, end), 0.05f, Tones.Iron);
        things.Rod(new(-0.5f, -0.1f, 0.05f), new(-0.56f, -1.05f, 0.05f), 0.03f, Tones.Leather * 0.5f, 4);
        things.Cord(10, t => new Vector3(-0.56f, -1.17f + 0.12f * MathF.Cos(t * MathF.Tau), 0.05f + 0.11f * MathF.Sin(t * MathF.Tau)), 0.02f, Tones.Zinc, 4);
        Layer(0.66f, 0.90f, 0, Tones.Navy * 1.4f);
        Layer(0.50f, 0.74f, 0.06f, Tones.Leather * 1.2f);
        Layer(0.54f, 0.22f, 0.13f, Tones.Leather * 0.7f);

        void Layer(float half, float drop, float lift, Vector3 tone) => things.Sheet(10, 16, new(0, -0.6f, 0), (u, v) =>
        {
            float down = v * 2 - 1, along = (u * 2 - 1) * half * (1 - 0.35f * MathF.Pow(down, 6));
            return new Vector3((0.2f + 0.2f * drop + 2 * lift) * MathF.Sin(down * 1.5f),
                lift * (1 + 5 * along * along) - drop * MathF.Pow(MathF.Abs(down), 1.7f), along);
        }, (_, v) => tone * (1.2f - MathF.Abs(v - 0.5f)));
    }

    /// <summary>A tack box with brass corners, along Z.</summary>
    public static void Trunk(Carpentry things)
    {
        things.Box(new(-0.6f, 0, -1.1f), new(0.6f, 1.0f, 1.1f), Tones.Navy).Box(new(-0.64f, 1.03f, -1.14f), new(0.64f, 1.3f, 1.14f), Tones.Navy * 1.2f);
        foreach (float z in (float[])[-1.16f, 1.04f]) things.Box(new(-0.66f, 0, z), new(0.66f, 1.32f, z + 0.12f), Tones.Brass * 0.7f);
        things.Box(new(-0.68f, 0.82f, -0.1f), new(0.68f, 1.14f, 0.1f), Tones.Brass);
    }

    private static Vector3 Round(float turn, float radius, float y) => new(MathF.Cos(turn * MathF.Tau) * radius, y, MathF.Sin(turn * MathF.Tau) * radius);
}
