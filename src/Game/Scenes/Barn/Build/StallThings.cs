using System.Numerics;

namespace Klavern;

/// <summary>What hangs and stands along the back wall: three kinds of stall, so that neighbours do not look alike.</summary>
internal static class StallThings
{
    private const float Wall = BarnPlan.StallDepth - 0.27f;
    private static readonly Vector3 Corner = new(BarnPlan.StallDepth - 1.0f, 0.3f, 3.3f);

    /// <summary>A horseshoe for luck, and the ribbons of earlier days.</summary>
    public static Carpentry Lucky()
    {
        var things = new Carpentry(61);
        AddBucket(things, Tones.Trim * 1.6f);
        for (int i = 0; i < 10; i++) things.Rod(Shoe(i), Shoe(i + 1), 0.075f, Tones.Iron * 2.6f, 6);
        AddRibbon(things, new(Wall, 4.15f, 1.25f), new Vector3(0.05f, 0.12f, 0.40f));
        AddRibbon(things, new(Wall, 4.15f, 2.05f), new Vector3(0.52f, 0.05f, 0.05f));
        return things;

        Vector3 Shoe(int step)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (-0.28f + 1.56f * step / 10 + 1));
            return new Vector3(Wall, 5.6f + 0.42f * sin, 1.55f + 0.36f * cos);
        }
    }

    /// <summary>A net of hay, and the fork it came with.</summary>
    public static Carpentry Hungry()
    {
        var things = new Carpentry(62);
        AddBucket(things, Tones.Zinc);
        var hook = new Vector3(Wall - 0.75f, 6.1f, 1.55f);
        things.Rod(hook, hook with { X = Wall + 0.2f }, 0.06f, Tones.Iron, 6);
        things.Rod(hook, hook - new Vector3(0, 0.5f, 0), 0.05f, Tones.Rope, 5, Stuff.Rope);
        AddHayNet(things, hook);

        Vector3 foot = new(Wall - 0.9f, 0.3f, 2.55f), head = new(Wall - 0.05f, 5.0f, 2.85f), along = Vector3.Normalize(head - foot);
        things.Rod(foot, head, 0.06f, Tones.Wall * 1.2f, 6, Stuff.Wood);
        foreach (float aside in (float[])[-0.24f, 0, 0.24f])
        {
            var tine = head + new Vector3(0, 0, aside);
            things.Rod(tine, tine + along * 0.85f, 0.028f, Tones.Iron * 2, 5);
        }
        things.Rod(head - new Vector3(0, 0, 0.26f), head + new Vector3(0, 0, 0.26f), 0.035f, Tones.Iron * 2, 5);
        return things;
    }

    private static void AddHayNet(Carpentry things, Vector3 hook)
    {
        (float Down, float Radius)[] rings = [(0.5f, 0.08f), (0.72f, 0.36f), (1.0f, 0.56f), (1.35f, 0.69f), (1.7f, 0.68f), (2.0f, 0.52f), (2.22f, 0.26f), (2.3f, 0.02f)];
        const int meshes = 9;
        var random = new Random(5);
        for (int i = 1; i < rings.Length; i++)
        {
            things.Cone(Middle(i - 1), Middle(i), rings[i - 1].Radius, rings[i].Radius, Tones.Straw * (0.42f + 0.12f * random.NextSingle()), 14);
            for (int j = 0; j < meshes; j++)
            {
                things.Rod(Knot(i - 1, j), Knot(i, j + 0.5f), 0.022f, Tones.Rope * 0.8f, 4);
                things.Rod(Knot(i - 1, j), Knot(i, j - 0.5f), 0.022f, Tones.Rope * 0.8f, 4);
            }
        }
        for (int i = 0; i < 160; i++)
        {
            int ring = random.Next(1, rings.Length - 1);
            var root = Knot(ring, random.NextSingle() * meshes);
            var lean = new Vector3(random.NextSingle() - 0.7f, random.NextSingle() - 0.8f, random.NextSingle() - 0.5f);
            var (tip, tone) = (root + (root - Middle(ring)) * 0.15f + lean * 0.45f, Tones.Straw * (0.5f + 0.4f * random.NextSingle()));
            things.Blade(root, tip, new Vector3(0, 0.012f, 0.012f), -Vector3.UnitX, tone, new Strip(Strip.WoodCount + 1, 0));
        }

        Vector3 Middle(int ring) => hook - new Vector3(0, rings[ring].Down, 0);

        // Every second row of knots sits between those above.
        Vector3 Knot(int ring, float column)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (column + ring * 0.5f) / meshes);
            return Middle(ring) + new Vector3(cos, 0, sin) * (rings[ring].Radius + 0.02f);
        }
    }

    /// <summary>A rug over its rail, and a bridle.</summary>
    public static Carpentry Tidy()
    {
        var things = new Carpentry(63);
        AddBucket(things, new Vector3(0.30f, 0.05f, 0.04f));
        const float rail = 5.9f, left = 2.35f, right = 0.75f;
        things.Rod(new(Wall - 0.3f, rail, left + 0.25f), new(Wall - 0.3f, rail, right - 0.25f), 0.07f, Tones.Timber * 1.5f, 7, Stuff.Wood);
        foreach (float end in (float[])[left + 0.2f, right - 0.2f]) things.Rod(new(Wall - 0.3f, rail, end), new(Wall + 0.1f, rail, end), 0.06f, Tones.Iron, 5);
        Cloth(left, right, 1.75f, 0, Tones.Trim * 1.8f);
        Cloth(left, right, 0.16f, -1.59f, Tones.Cream);
        Cloth(left, left - 0.13f, 1.75f, 0, Tones.Cream);
        Cloth(right + 0.13f, right, 1.75f, 0, Tones.Cream);

        var peg = new Vector3(Wall - 0.15f, 6.3f, 3.35f);
        things.Rod(peg, peg with { X = Wall + 0.1f }, 0.05f, Tones.Iron, 5);
        for (int i = 0; i < 12; i++) things.Rod(Loop(i), Loop(i + 1), 0.05f, Tones.Leather, 5);
        return things;

        void Cloth(float from, float to, float length, float down, Vector3 color)
        {
            // Narrow stripes lie on top of the rug.
            float thick = length < 1 || from - to < 1 ? 0.13f : 0.10f;
            things.Board(new(Wall - 0.32f, rail + 0.1f + down - length, to), new(0, length, 0), new(0, 0, from - to), new(-thick, 0, 0), color, Stuff.Plain);
        }

        Vector3 Loop(int step)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * step / 12);
            return peg + new Vector3(0, -0.85f + 0.85f * cos, 0.32f * sin * (1.2f - 0.4f * cos));
        }
    }

    private static void AddBucket(Carpentry things, Vector3 color)
    {
        things.Cone(Corner, Corner + new Vector3(0, 1.15f, 0), 0.42f, 0.58f, color, 16);
        things.Cone(Corner + new Vector3(0, 0.8f, 0), Corner + new Vector3(0, 0.95f, 0), 0.5f, 0.52f, new Vector3(0.06f, 0.09f, 0.10f), 14, isClosed: true);
        foreach (float hoop in (float[])[0.3f, 0.85f])
            things.Cone(Corner + new Vector3(0, hoop, 0), Corner + new Vector3(0, hoop + 0.07f, 0), 0.47f + hoop * 0.14f, 0.48f + hoop * 0.14f, Tones.Zinc, 16);
        things.Rod(Corner + new Vector3(0, 1.15f, -0.6f), Corner + new Vector3(0, 1.15f, 0.6f), 0.06f, Tones.Zinc * 1.3f, 6);
    }

    private static void AddRibbon(Carpentry things, Vector3 at, Vector3 color)
    {
        foreach (float side in (float[])[-0.13f, 0.13f])
            things.Board(at + new Vector3(0, 0, side - 0.09f), new(0, -0.85f, side * 0.8f), new(0, 0, 0.18f), new(-0.02f, 0, 0), color, Stuff.Plain);
        things.Cone(at, at - new Vector3(0.08f, 0, 0), 0.30f, 0.26f, color, 14, isClosed: true);
        things.Cone(at - new Vector3(0.08f, 0, 0), at - new Vector3(0.12f, 0, 0), 0.16f, 0.14f, Tones.Cream, 12, isClosed: true);
    }
}
