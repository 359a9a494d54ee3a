using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The horizon: low hills that are always there, and three skylines that stand before them. All are shapes, which stay sharp in a long lens.</summary>
internal static class PanoramaMaker
{
    private const int Sectors = 36;
    private const float SquareSize = 400;

    private static readonly Color Wood = new(0.13f, 0.21f, 0.15f), Pasture = new(0.30f, 0.38f, 0.20f), Stubble = new(0.46f, 0.44f, 0.26f);

    public static SceneryBuilder Hills() => Ring(1050, 1600, fineness: 10,
        (place, depth) => MathF.Sin(depth * 1.9f) * (20 + 105 * Noise.Clouds(place * 0.0032f, 3)) + 4 * Woods(place),
        (place, _) => Color.Lerp(Color.Lerp(Pasture, Stubble, Curves.Smooth(0.5f, 0.6f, Noise.Value(place * 0.014f))), Wood, Woods(place)));

    public static SceneryBuilder Mesas() => Ring(850, 1250, fineness: 20,
        (place, depth) =>
        {
            float rock = (Noise.Clouds(place * 0.0062f, 4) + 0.06f) * MathF.Sqrt(MathF.Max(0, MathF.Sin(depth * MathF.PI)));
            return 42 * Curves.Smooth(0.2f, 0.54f, rock) + 50 * Curves.Smooth(0.53f, 0.57f, rock) + 36 * Curves.Smooth(0.66f, 0.69f, rock);
        },
        (place, normal) =>
        {
            var cliff = Color.Lerp(new Color(0.50f, 0.23f, 0.14f), new Color(0.64f, 0.39f, 0.24f), Noise.Value(place * new Vector3(0.004f, 0.12f, 0.004f)));
            return Color.Lerp(cliff, Color.Lerp(new Color(0.52f, 0.39f, 0.25f), Pasture, Woods(place) * 0.6f), Curves.Smooth(0.72f, 0.92f, normal.Y));
        });

    public static SceneryBuilder Peaks() => Ring(850, 1500, fineness: 20,
        (place, depth) => Curves.Smooth(0, 0.2f, depth) * 45 * Noise.Clouds(place * 0.008f, 3) + Curves.Smooth(0.15f, 0.75f, depth) * Curves.Smooth(1.1f, 0.8f, depth) * 215 * Ridges(place * 0.0042f),
        (place, normal) =>
        {
            float height = place.Y + 40 * (Noise.Clouds(place * 0.03f) - 0.5f);
            var ground = Color.Lerp(Color.Lerp(Pasture, Wood, MathF.Max(Woods(place), Curves.Smooth(10, 35, height))), new Color(0.31f, 0.31f, 0.35f), Curves.Smooth(60, 85, height));
            return Color.Lerp(ground, new Color(0.9f, 0.92f, 0.96f), Curves.Smooth(115, 130, height + 50 * (normal.Y - 0.75f)));
        });

    public static SceneryBuilder City()
    {
        var build = new SceneryBuilder(squareSize: SquareSize);
        for (int i = 0; i < 520; i++)
        {
            float turn = build.Between(0, MathF.Tau), downtown = MathF.Pow(0.5f + 0.5f * MathF.Cos(turn * 6), 2);
            float height = build.Between(30, 55) + 120 * downtown * MathF.Pow(build.Between(0, 1), 2.2f);
            build.At(new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn)) * build.Between(880, 1080), build.OneOf(20f, 35, 60), () => AddTower(build, height));
        }
        return build;
    }

    private static void AddTower(SceneryBuilder build, float height)
    {
        var wall = build.OneOf<Color>(new(0.62f, 0.58f, 0.52f), new(0.34f, 0.45f, 0.55f), new(0.52f, 0.38f, 0.31f), new(0.66f, 0.67f, 0.68f), new(0.27f, 0.33f, 0.40f));
        float half = build.Between(8, 15), shoulder = height < 75 ? height : height * build.Between(0.7f, 0.95f);
        AddStoreys(build.With(wall, Coating.Facade), half, 0, shoulder);
        if (shoulder < height) AddStoreys(build, half * 0.65f, shoulder, height);
        build.With(wall.Times(0.8f), Coating.Land).Box(new(-half * 0.4f, height, -half * 0.4f), new(half * 0.3f, height + 2.5f, half * 0.3f));
        if (height > 115) build.Lathe(new Vector3(0, height, 0), 4, [new(half * 0.5f, 0), new(0.8f, 9), new(0.3f, 26)]);
    }

    private static void AddStoreys(SceneryBuilder build, float half, float from, float to)
    {
        var first = new Vector2(build.Random.Next(FacadePicture.Windows), build.Random.Next(FacadePicture.Windows)) / FacadePicture.Windows;
        var windows = new Vector2(MathF.Round(half * 2 / 3), MathF.Round((to - from) / 3.6f)) / FacadePicture.Windows;
        for (int side = 0; side < 4; side++)
            build.At(Vector3.Zero, side * 90, () => build.Panel(new Vector3(0, (from + to) / 2, -half), Vector3.UnitX * half, Vector3.UnitY * (to - from) / 2, (first, first + windows)));
    }

    private static float Woods(Vector3 place) => Curves.Smooth(0.48f, 0.56f, Noise.Clouds(place with { Y = 9 } * 0.011f, 3));

    /// <summary>Sharp crests with gullies, from 0 to 1.</summary>
    private static float Ridges(Vector3 place)
    {
        float sum = 0;
        for (float weight = 0.55f; weight > 0.03f; weight *= 0.48f, place *= 2.1f) sum += weight * MathF.Pow(1 - MathF.Abs(2 * Noise.Value(place) - 1), 1.5f);
        return sum;
    }

    /// <param name="heightAt">From a place, and how deep in the ring it lies, from 0 to 1.</param>
    /// <param name="toneAt">From a place and its normal.</param>
    private static SceneryBuilder Ring(float near, float far, int fineness, Func<Vector3, float, float> heightAt, Func<Vector3, Vector3, Color> toneAt)
    {
        var build = new SceneryBuilder(squareSize: SquareSize).With(Color.White, Coating.Land);
        int rows = fineness * 3 / 2;
        for (int sector = 0; sector < Sectors; sector++)
            build.Grid(fineness, rows, (i, j) =>
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (sector + i / (float)fineness) / Sectors);
                var flat = new Vector3(cos, 0, sin) * float.Lerp(near, far, j / (float)rows);
                var place = Lift(flat);
                var normal = Vector3.Normalize(Vector3.Cross(Lift(flat + Vector3.UnitZ * 4) - place, Lift(flat + Vector3.UnitX * 4) - place));
                return new(place, normal, Tone: toneAt(place, normal));
            });
        return build;

        Vector3 Lift(Vector3 flat) => flat with { Y = heightAt(flat, Math.Clamp((flat.Length() - near) / (far - near), 0, 1)) - 5 };
    }
}
