using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>What lies around the barn: meadows with white fences, trees, and hills on the horizon.</summary>
internal static class Outdoors
{
    private const float NearHalf = 130, HillsAt = 330;

    public static readonly Vector3 TowardsSun = Vector3.Normalize(new Vector3(-0.62f, 0.62f, -0.40f));
    public static readonly Vector3 SunLight = new(2.5f, 2.1f, 1.5f);

    /// <summary>The light in the open, far from trees and walls.</summary>
    public static RoomLight OpenLight() => new RoomLight { Beyond = Sky, TowardsSun = TowardsSun, SunLight = SunLight }
        .Block(new(-600, -2, -600), new(600, -0.6f, 600), new Vector3(0.30f, 0.36f, 0.14f));

    public static RoomLight Light()
    {
        var (light, wall) = (OpenLight(), new Vector3(0.5f, 0.48f, 0.42f));
        light.Block(new(-BarnPlan.HalfWidth - 0.3f, 0, -BarnPlan.HallEnd), new(BarnPlan.HalfWidth + 0.3f, BarnPlan.LoftHeight, BarnPlan.HallEnd), wall);
        light.Block(new(-12, BarnPlan.LoftHeight, -BarnPlan.HallEnd - 1), new(12, 15, BarnPlan.HallEnd + 1), wall);
        foreach (var (_, foot, height) in NearTrees)
            light.Block(foot + new Vector3(-0.25f, 0.3f, -0.25f) * height, foot + new Vector3(0.25f, 0.85f, 0.25f) * height, new Vector3(0.1f, 0.15f, 0.05f));
        return light;
    }

    /// <summary>The trees at the edges of the meadows, none near the spots of horses; those close to the east wall fill the stalls' windows.</summary>
    private static IReadOnlyList<Tree> NearTrees { get; } =
    [
        Grow(TreeKind.Oak, -34, 84, 26), Grow(TreeKind.Lime, -56, 90, 29), Grow(TreeKind.Chestnut, -92, 70, 25), Grow(TreeKind.Oak, -114, 30, 24),
        Grow(TreeKind.Willow, -124, -14, 23), Grow(TreeKind.Poplar, -76, 104, 36), Grow(TreeKind.Poplar, -84, 110, 32), Grow(TreeKind.Chestnut, 38, 78, 25),
        Grow(TreeKind.Maple, 50, 104, 27), Grow(TreeKind.Oak, 58, -22, 22), Grow(TreeKind.Lime, 62, -2, 23), Grow(TreeKind.Chestnut, 57, 16, 21),
        Grow(TreeKind.Oak, 60, 36, 23), Grow(TreeKind.Lime, 42, -66, 26), Grow(TreeKind.Oak, -16, -96, 27), Grow(TreeKind.Chestnut, -70, -92, 27),
        Grow(TreeKind.Oak, 10, 152, 30), Grow(TreeKind.Lime, -44, 150, 27),
    ];

    /// <summary>The near trees, a hedge behind the far fences, and woods up the hills.</summary>
    public static IEnumerable<Tree> AllTrees()
    {
        var random = new Random(14);
        foreach (var tree in NearTrees) yield return tree;
        for (int i = 0; i < 130; i++) yield return OnRing(i / 130f, NearHalf + 8 + 6 * random.NextSingle(), TreeKind.Shrub, 5 + 3 * random.NextSingle());
        for (int i = 0; i < 330; i++)
        {
            var kind = (TreeKind)random.Next((int)TreeKind.Maple);
            var tree = OnRing(i / 330f, float.Lerp(185, HillsAt, random.NextSingle()), kind, 15 + 10 * random.NextSingle());
            if (Noise.Clouds(tree.Foot * 0.022f + new Vector3(9, 4, 0), 3) > 0.47f) yield return tree;
        }

        static Tree OnRing(float turn, float distance, TreeKind kind, float height) =>
            new(kind, Rise(new Vector3(MathF.Sin(turn * MathF.Tau), 0, MathF.Cos(turn * MathF.Tau)) * distance) - Vector3.UnitY * 0.5f, height);
    }

    private static Tree Grow(TreeKind kind, float x, float z, float height) => new(kind, new Vector3(x, -0.2f, z), height);

    /// <summary>Paving before both doors, with a walk along each wall and a drive from the south.</summary>
    public static Carpentry Yard()
    {
        const float side = BarnPlan.HalfWidth + 5, end = BarnPlan.HallEnd, court = 20;
        var yard = new Carpentry();
        Pave(-side, end, 2 * side, court);
        Pave(-side, -end - court, 2 * side, court);
        Pave(-side, -end, 5, 2 * end);
        Pave(side - 5, -end, 5, 2 * end);
        Pave(-5, -NearHalf, 10, NearHalf - end - court);
        return yard;

        void Pave(float x, float z, float width, float length) =>
            yard.Plane(new(x, 0.04f, z), new(width, 0, 0), new(0, 0, length), Vector3.UnitY, Vector3.One, 2, HallMaker.PavingSize,
                toneAt: place => new Vector3(0.50f, 0.47f, 0.42f) * (0.7f + 0.6f * Noise.Clouds(place * 0.15f, 2)));
    }

    public static Carpentry Meadow() => new Carpentry().Plane(
        new(-NearHalf, 0, -NearHalf), new(2 * NearHalf, 0, 0), new(0, 0, 2 * NearHalf), Vector3.UnitY, Vector3.One, 5, 9,
        toneAt: place => Vector3.Lerp(new(0.36f, 0.43f, 0.34f), new(0.58f, 0.56f, 0.42f), Noise.Clouds(place * 0.045f, 3)));

    /// <summary>The hills, from the meadow's edge up to the horizon.</summary>
    public static Carpentry Hills()
    {
        var hills = new Carpentry();
        for (int side = 0; side < 4; side++)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.PI / 2);
            var outwards = new Vector3(sin, 0, cos);
            var along = new Vector3(cos, 0, -sin);
            var corner = outwards * (NearHalf - 2) - along * HillsAt * 1.3f;
            hills.Plane(corner, along * HillsAt * 2.6f, outwards * (HillsAt - NearHalf + 60), Vector3.UnitY, Vector3.One, 20, 26, Rise, Hue);
        }
        return hills;
    }

    public static Carpentry Timber()
    {
        var wood = new Carpentry(41, longestPiece: 8);
        wood.At(new(-15, 0, 46.5f), 90, Props.Bale).At(new(-17.4f, 0, 46.6f), 84, Props.Bale)
            .At(new(-16.1f, 0.88f, 46.5f), 95, Props.Bale).At(new(14, 0, 48), 60, Props.Barrow);
        Fence(wood, new(-30, 0, -70), new(-30, 0, 52));
        // Far enough out for the camera to stand within it also before the last horse of the pasture.
        Fence(wood, new(-30, 0, 52), new(-118, 0, 52));
        Fence(wood, new(-118, 0, 52), new(-118, 0, -70));
        Fence(wood, new(24, 0, 66), new(24, 0, 126));
        Fence(wood, new(-24, 0, 66), new(-24, 0, 126));
        Fence(wood, new(30, 0, -70), new(30, 0, 46));
        return wood;
    }

    /// <summary>Grass that stands up around a horse in the pasture.</summary>
    public static Carpentry Tufts()
    {
        var (grass, random) = (new Carpentry(51), new Random(17));
        for (int i = 0; i < 4500; i++)
        {
            float away = 11 * MathF.Sqrt(random.NextSingle()), turn = random.NextSingle() * MathF.Tau, lean = random.NextSingle() * MathF.Tau;
            var root = new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn)) * away;
            float height = (0.10f + 0.26f * MathF.Pow(random.NextSingle(), 2)) * (0.6f + 0.8f * Noise.Clouds(root * 0.5f, 2));
            var tone = Vector3.Lerp(new(0.10f, 0.15f, 0.04f), new(0.22f, 0.26f, 0.08f), random.NextSingle());
            grass.Stalk(root, root + new Vector3(MathF.Cos(lean) * 0.12f, height, MathF.Sin(lean) * 0.12f), tone);
        }
        return grass;
    }

    private static void Fence(Carpentry wood, Vector3 from, Vector3 to)
    {
        int posts = (int)((to - from).Length() / 5.5f);
        var step = (to - from) / posts;
        var thick = Vector3.Normalize(new Vector3(-step.Z, 0, step.X)) * 0.12f;
        for (int i = 0; i <= posts; i++)
        {
            var at = from + step * i;
            wood.Box(at - new Vector3(0.2f, 0, 0.2f), at + new Vector3(0.2f, 3.0f, 0.2f), Tones.White);
            if (i == posts) break;
            foreach (float height in (float[])[0.9f, 1.75f, 2.55f])
                wood.Rail(at + new Vector3(0, height, 0), step, new(0, 0.34f, 0), thick, Tones.White);
        }
    }

    private static Vector3 Sky(Vector3 direction) =>
        direction.Y > 0 ? Vector3.Lerp(new(1.15f, 1.12f, 1.05f), new(0.55f, 0.75f, 1.05f), direction.Y) : new Vector3(0.30f, 0.36f, 0.14f);

    private static Vector3 Rise(Vector3 place)
    {
        float distance = MathF.Sqrt(place.X * place.X + place.Z * place.Z);
        float height = Curves.Smooth(NearHalf, HillsAt, distance) * (4 + 34 * Noise.Clouds(place * 0.011f + new Vector3(5, 0, 3), 3));
        return place with { Y = height - 0.3f };
    }

    /// <summary>The colour of the ground: fields and woods.</summary>
    private static Vector3 Hue(Vector3 place)
    {
        float wood = Curves.Smooth(0.50f, 0.56f, Noise.Clouds(place * 0.022f + new Vector3(9, 4, 0), 3)) * Curves.Smooth(170, 230, place.Length());
        var field = Vector3.Lerp(new(0.36f, 0.46f, 0.32f), new(0.70f, 0.64f, 0.36f), Noise.Clouds(place * 0.02f, 2));
        return Vector3.Lerp(field, new Vector3(0.14f, 0.22f, 0.15f), wood);
    }
}
