using System.Numerics;

namespace Klavern;

/// <summary>The straw of one stall: a soft bed, banked up along the walls, with loose stalks on top.</summary>
static class StrawBed
{
    const float Half = BarnPlan.StallWidth / 2, Depth = BarnPlan.StallDepth, TextureSize = 6.5f;

    public static Carpentry Build()
    {
        var straw = new Carpentry(3);
        return straw.Plane(new(-1.6f, 0, -Half), new(Depth + 1.6f, 0, 0), new(0, 0, 2 * Half), Vector3.UnitY, new Vector3(1.12f, 1.05f, 0.95f), 0.28f, TextureSize, Raise);
    }

    public static Carpentry Stalks()
    {
        var (straw, random) = (new Carpentry(4), new Random(9));
        for (int i = 0; i < 2600; i++)
        {
            float x = -2.2f + (Depth + 2.1f) * MathF.Sqrt(random.NextSingle()), z = Half * (random.NextSingle() * 2 - 1), turn = random.NextSingle() * MathF.Tau;
            var root = Raise(new Vector3(x, 0, z)) + new Vector3(0, 0.01f, 0);
            var way = new Vector3(MathF.Cos(turn), 0.06f + 0.5f * MathF.Pow(random.NextSingle(), 3), MathF.Sin(turn)) * float.Lerp(0.35f, 0.95f, random.NextSingle());
            var aside = new Vector3(-MathF.Sin(turn), 0, MathF.Cos(turn)) * 0.016f;
            straw.Blade(root, root + way, aside, Vector3.UnitY, Tones.Straw * (0.75f + 0.5f * random.NextSingle()), new Strip(Strip.WoodCount + 1, 0));
        }
        return straw;
    }

    /// <summary>Flat where the horse stands.</summary>
    static Vector3 Raise(Vector3 place)
    {
        float wall = MathF.Min(Depth - place.X, Half - MathF.Abs(place.Z));
        float bank = MathF.Max(0, 1 - wall / 1.3f), bumps = MathF.Sin(place.X * 2.1f + place.Z) * MathF.Sin(place.Z * 2.6f - place.X * 0.7f);
        float end = Math.Clamp((place.X + 1.6f) / 1.2f, 0, 1);
        return place with { Y = (0.02f + 0.75f * bank * bank + 0.035f * bumps * (0.4f + bank)) * end };
    }
}
