using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The straw of one stall: a soft bed, banked up along the walls, with loose stalks on top.</summary>
internal static class StrawBed
{
    private const float Half = BarnPlan.StallWidth / 2, Depth = BarnPlan.StallDepth, TextureSize = 8, Front = -1.8f;
    private const int Tufts = 520, StalksInTuft = 5, Strays = 420;

    public static Carpentry Build() => new Carpentry(3).Plane(
        new(Front, 0, -Half), new(Depth - Front, 0, 0), new(0, 0, 2 * Half), Vector3.UnitY, Vector3.One, 0.28f, TextureSize, Raise,
        place => new Vector3(1.3f, 1.26f, 1.2f) * (0.5f + 0.5f * Loft(place)) * (0.5f + 0.9f * Heaps(place)));

    /// <summary>Loose stalks on top of the bed. The camera is low, so only those that stand up keep the straw from being a smear.</summary>
    public static Carpentry Stalks()
    {
        var (straw, random) = (new Carpentry(4), new Random(9));
        for (int i = 0; i < Tufts; i++)
        {
            var tuft = new Vector3(float.Lerp(-0.5f, Depth - 0.3f, MathF.Pow(random.NextSingle(), 1.25f)), 0, Across());
            for (int k = 0; k < StalksInTuft; k++) Add(tuft + new Vector3(random.NextSingle() - 0.5f, 0, random.NextSingle() - 0.5f) * 0.4f, rise: 0.6f);
        }
        for (int i = 0; i < Strays; i++) Add(new Vector3(-3.5f * MathF.Pow(random.NextSingle(), 2.5f) - 0.3f, 0, Across()), rise: 0.05f);
        return straw;

        float Across() => Half * (random.NextSingle() * 2 - 1);

        void Add(Vector3 place, float rise)
        {
            var root = Raise(place);
            root.Y = MathF.Max(root.Y, 0.01f) + 0.01f;
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var way = new Vector3(cos, 0.03f + rise * MathF.Pow(random.NextSingle(), 2), sin) * float.Lerp(0.22f, 0.58f, random.NextSingle());
            straw.Stalk(root, root + way, Tones.Straw * (0.3f + 0.9f * random.NextSingle()));
        }
    }

    private static float Heaps(Vector3 place) => Noise.Clouds(place with { Y = 0 } * 1.3f, 2);

    /// <summary>How thick the straw lies: 0 at the ragged edge towards the aisle, 1 further in. It spills out farthest at the door.</summary>
    private static float Loft(Vector3 place)
    {
        float edge = Front + 0.1f + 1.2f * MathF.Pow(place.Z / Half, 2) + 0.9f * Heaps(place * 1.6f);
        return Math.Clamp((place.X - edge) / 0.9f, 0, 1);
    }

    /// <summary>Lifts a place to the surface of the straw, which is flat where the horse stands.</summary>
    private static Vector3 Raise(Vector3 place)
    {
        float wall = MathF.Min(Depth - place.X, Half - MathF.Abs(place.Z) + Curves.Smooth(3.5f, 0.5f, place.X) * 1.3f);
        float bank = MathF.Max(0, 1 - wall / 1.3f);
        return place with { Y = -0.02f + Loft(place) * (0.045f + 0.035f * Heaps(place)) + bank * bank * (0.15f + 0.6f * Heaps(place)) };
    }
}
