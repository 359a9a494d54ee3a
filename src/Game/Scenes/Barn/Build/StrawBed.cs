using System.Numerics;

namespace Klavern;

/// <summary>The straw of one stall: a soft bed, banked up along the walls, with loose stalks on top.</summary>
internal static class StrawBed
{
    private const float Half = BarnPlan.StallWidth / 2, Depth = BarnPlan.StallDepth, TextureSize = 6.5f, Front = -3.9f;

    public static Carpentry Build()
    {
        Vector3 corner = new(Front, 0, -Half), u = new(Depth - Front, 0, 0), v = new(0, 0, 2 * Half), tone = new(1.02f, 0.98f, 0.98f);
        return new Carpentry(3).Plane(corner, u, v, Vector3.UnitY, tone, 0.28f, TextureSize, Raise,
            place => new Vector3(1.12f, 1.05f, 0.95f) * (0.45f + 0.55f * Loft(place)));
    }

    public static Carpentry Stalks()
    {
        var (straw, random) = (new Carpentry(4), new Random(9));
        for (int i = 0; i < 2800; i++)
        {
            // Every fifth stalk has strayed out into the aisle.
            float x = i % 5 == 0
                ? Front + 1 - 3 * MathF.Pow(random.NextSingle(), 2)
                : Front - 0.6f + (Depth - Front + 0.5f) * MathF.Pow(random.NextSingle(), 0.8f);
            float z = Half * (random.NextSingle() * 2 - 1), turn = random.NextSingle() * MathF.Tau;
            var root = Raise(new Vector3(x, 0, z));
            root.Y = MathF.Max(root.Y, 0.01f) + 0.01f;
            var way = new Vector3(MathF.Cos(turn), 0.03f + 0.30f * MathF.Pow(random.NextSingle(), 3), MathF.Sin(turn)) * float.Lerp(0.35f, 0.95f, random.NextSingle());
            straw.Stalk(root, root + way, Tones.Straw * (0.55f + 0.45f * random.NextSingle()));
        }
        return straw;
    }

    /// <summary>0 at the ragged edge towards the aisle, 1 where the straw lies thick.</summary>
    private static float Loft(Vector3 place)
    {
        float edge = Front + 0.7f + 0.4f * MathF.Sin(place.Z * 1.4f) + 0.2f * MathF.Sin(place.Z * 3.1f);
        return Math.Clamp((place.X - edge) / 1.1f, 0, 1);
    }

    /// <summary>Flat where the horse stands.</summary>
    private static Vector3 Raise(Vector3 place)
    {
        float wall = MathF.Min(Depth - place.X, Half - MathF.Abs(place.Z));
        float bank = MathF.Max(0, 1 - wall / 1.3f), bumps = MathF.Sin(place.X * 2.1f + place.Z) * MathF.Sin(place.Z * 2.6f - place.X * 0.7f);
        float end = Loft(place);
        return place with { Y = -0.03f + 0.09f * end + 0.75f * bank * bank + 0.03f * bumps * (0.4f + bank) * end };
    }
}
