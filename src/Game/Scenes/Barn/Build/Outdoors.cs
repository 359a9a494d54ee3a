using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>What lies around the barn: meadows with white fences, trees, and hills on the horizon.</summary>
internal static class Outdoors
{
    private const float NearHalf = 130, HillsAt = 330;

    public static readonly Vector3 TowardsSun = Vector3.Normalize(new Vector3(-0.62f, 0.62f, -0.40f));
    public static readonly Vector3 SunLight = new(2.5f, 2.1f, 1.5f);

    /// <summary>Far from trees and walls.</summary>
    public static RoomLight OpenLight() => new RoomLight { Beyond = Sky, TowardsSun = TowardsSun, SunLight = SunLight }
        .Block(new(-600, -2, -600), new(600, -0.6f, 600), new Vector3(0.30f, 0.36f, 0.14f));

    public static RoomLight Light()
    {
        var (light, wall) = (OpenLight(), new Vector3(0.5f, 0.48f, 0.42f));
        light.Block(new(-BarnPlan.HalfWidth - 0.3f, 0, -BarnPlan.HallEnd), new(BarnPlan.HalfWidth + 0.3f, BarnPlan.LoftHeight, BarnPlan.HallEnd), wall);
        light.Block(new(-12, BarnPlan.LoftHeight, -BarnPlan.HallEnd - 1), new(12, 15, BarnPlan.HallEnd + 1), wall);
        foreach (var (place, size) in Trees)
            light.Block(place + new Vector3(-4, 6, -4) * size, place + new Vector3(4, 13, 4) * size, new Vector3(0.1f, 0.15f, 0.05f));
        return light;
    }

    /// <summary>Groups at the edges of the meadows, none near the spots of horses.</summary>
    private static IReadOnlyList<(Vector3 Place, float Size)> Trees { get; } =
    [
        (new(-38, 0, 62), 1.1f), (new(-52, 0, 78), 1.3f), (new(-92, 0, 66), 1.2f), (new(-112, 0, 30), 1.0f), (new(-124, 0, -14), 1.1f), (new(-84, 0, 96), 1.5f),
        (new(-20, 0, 112), 1.3f), (new(32, 0, 74), 1.1f), (new(46, 0, 96), 1.4f), (new(122, 0, 14), 1.1f), (new(118, 0, -30), 1.0f), (new(104, 0, 54), 1.3f),
        (new(40, 0, -66), 1.2f), (new(-16, 0, -84), 1.3f), (new(-70, 0, -92), 1.4f), (new(12, 0, 150), 1.5f), (new(-44, 0, 150), 1.2f),
    ];

    public static Carpentry Meadow() => new Carpentry().Plane(
        new(-NearHalf, 0, -NearHalf), new(2 * NearHalf, 0, 0), new(0, 0, 2 * NearHalf), Vector3.UnitY, Vector3.One, 5, 9,
        toneAt: place => Vector3.Lerp(new(0.36f, 0.43f, 0.34f), new(0.58f, 0.56f, 0.42f), Noise.Clouds(place * 0.045f, 3)));

    /// <summary>From the meadow's edge up to the horizon.</summary>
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

    public static Carpentry Crowns()
    {
        var crowns = new Carpentry(31);
        foreach (var (place, size) in Trees)
        {
            var random = new Random((int)(place.X * 7 + place.Z));
            for (int i = 0; i < 11; i++)
            {
                float turn = i * 2.4f, up = i / 10f, aside = 3.7f * MathF.Sqrt(1 - MathF.Pow(2 * up - 0.8f, 2) * 0.65f) * (0.75f + 0.35f * random.NextSingle());
                var at = place + new Vector3(MathF.Cos(turn) * aside, 6.8f + 6.2f * up, MathF.Sin(turn) * aside) * size;
                float radius = (2.1f + 0.9f * random.NextSingle()) * size;
                var tone = Vector3.Lerp(new(0.22f, 0.29f, 0.13f), new(0.40f, 0.42f, 0.19f), random.NextSingle() * 0.6f + 0.4f * up);
                crowns.Ball(at, radius, tone, 8, 4);
            }
        }
        return crowns;
    }

    public static Carpentry Timber()
    {
        var wood = new Carpentry(41, longestPiece: 8);
        foreach (var (place, size) in Trees) wood.Cone(place, place + new Vector3(0.3f, 9, 0.2f) * size, 0.75f * size, 0.35f * size, Tones.Timber * 0.8f, 8, Stuff.Wood);
        Fence(wood, new(-30, 0, -70), new(-30, 0, 52));
        Fence(wood, new(-30, 0, 52), new(-100, 0, 52));
        Fence(wood, new(-100, 0, 52), new(-100, 0, -70));
        Fence(wood, new(24, 0, 56), new(24, 0, 126));
        Fence(wood, new(-24, 0, 56), new(-24, 0, 126));
        Fence(wood, new(30, 0, -70), new(30, 0, 46));
        return wood;
    }

    /// <summary>Grass that stands up around a horse in the pasture.</summary>
    public static Carpentry Tufts()
    {
        var (grass, random) = (new Carpentry(51), new Random(17));
        for (int i = 0; i < 6000; i++)
        {
            float away = 13 * MathF.Sqrt(random.NextSingle()), turn = random.NextSingle() * MathF.Tau, lean = random.NextSingle() * MathF.Tau;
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
            foreach (float height in (float[])[0.9f, 1.75f, 2.55f]) wood.Board(at + new Vector3(0, height, 0), step, new(0, 0.34f, 0), thick, Tones.White, Stuff.Plain);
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

    /// <summary>Fields and woods.</summary>
    private static Vector3 Hue(Vector3 place)
    {
        float wood = Curves.Smooth(0.50f, 0.56f, Noise.Clouds(place * 0.022f + new Vector3(9, 4, 0), 3)) * Curves.Smooth(170, 230, place.Length());
        var field = Vector3.Lerp(new(0.36f, 0.46f, 0.32f), new(0.70f, 0.64f, 0.36f), Noise.Clouds(place * 0.02f, 2));
        return Vector3.Lerp(field, new Vector3(0.14f, 0.22f, 0.15f), wood);
    }
}
