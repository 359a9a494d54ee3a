using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The horizon: low hills that are always there, and three skylines that stand before them. All are shapes, which stay sharp in a long lens.</summary>
internal static class PanoramaMaker
{
    private const int Sectors = 36;
    private const float SquareSize = 400;

    private static readonly Color Pasture = new(0.27f, 0.34f, 0.19f), Stubble = new(0.42f, 0.41f, 0.25f), Granite = new(0.27f, 0.27f, 0.29f);

    public static SceneryBuilder Hills() => Ring(1050, 1600, fineness: 10,
        (place, depth) => MathF.Sin(depth * 1.9f) * (20 + 115 * Noise.Clouds(place * 0.0032f, 3)) * (1 - 0.55f * Valley(place)),
        (place, _) => new Ground(Color.Lerp(Pasture, Stubble, Curves.Smooth(0.5f, 0.6f, Noise.Value(place * 0.014f))), Woods(place) * 0.4f, Snow: 0));

    public static SceneryBuilder Mesas() => Ring(850, 1250, fineness: 28,
        (place, depth) =>
        {
            float rock = (Noise.Clouds(place * 0.0062f, 4) + 0.06f) * MathF.Sqrt(MathF.Max(0, MathF.Sin(depth * MathF.PI))) * (1 - 0.8f * Valley(place));
            return 44 * Curves.Smooth(0.2f, 0.56f, rock) + 36 * Curves.Smooth(0.53f, 0.58f, rock) + 22 * Curves.Smooth(0.66f, 0.7f, rock);
        },
        (place, normal) => new Ground(Color.Lerp(new Color(0.45f, 0.21f, 0.13f), new Color(0.48f, 0.34f, 0.21f), Curves.Smooth(0.7f, 0.92f, normal.Y)),
            Woods(place) * Curves.Smooth(35, 0, place.Y) * 0.5f, Snow: 0));

    public static SceneryBuilder Peaks() => Ring(850, 1500, fineness: 28,
        (place, depth) => Curves.Smooth(0, 0.2f, depth) * 55 * Noise.Clouds(place * 0.008f, 3)
            + Curves.Smooth(0.2f, 0.75f, depth) * Curves.Smooth(1.1f, 0.8f, depth) * (60 + 150 * Noise.Value(place * 0.0035f)) * Ridges(place * 0.006f),
        (place, normal) => new Ground(Color.Lerp(Pasture, Granite, Curves.Smooth(45, 75, place.Y)), Curves.Smooth(100, 25, place.Y) * 0.75f,
            Curves.Smooth(55, 165, place.Y + 60 * (normal.Y - 0.8f))));

    public static SceneryBuilder City()
    {
        var build = new SceneryBuilder(squareSize: SquareSize);
        for (int i = 0; i < 420; i++)
        {
            float turn = build.Between(0, MathF.Tau), downtown = MathF.Pow(0.5f + 0.5f * MathF.Cos(turn * 9), 2);
            float height = build.Between(35, 65) + 115 * (0.15f + downtown) * MathF.Pow(build.Between(0, 1), 2.2f);
            build.At(new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn)) * build.Between(880, 1080), build.OneOf(20f, 35, 60), () => AddTower(build, height));
        }
        return build;
    }

    private static void AddTower(SceneryBuilder build, float height)
    {
        var wall = build.OneOf<Color>(new(0.62f, 0.58f, 0.52f), new(0.34f, 0.45f, 0.55f), new(0.52f, 0.38f, 0.31f), new(0.66f, 0.67f, 0.68f),
            new(0.27f, 0.33f, 0.40f));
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
            build.At(Vector3.Zero, side * 90, () =>
                build.Panel(new Vector3(0, (from + to) / 2, -half), Vector3.UnitX * half, Vector3.UnitY * (to - from) / 2, (first, first + windows)));
    }

    /// <summary>
    /// How far the hills are lowered at a place: 1 behind the turn after the finish, where a long lens would see nothing but a wall of rock and no sky.
    /// </summary>
    private static float Valley(Vector3 place) => Curves.Smooth(0.955f, 0.985f, -place.Z / place.Length());

    private static float Woods(Vector3 place) => Curves.Smooth(0.25f, 0.75f, Noise.Clouds(place with { Y = 9 } * 0.011f, 3));

    /// <summary>Sharp crests with gullies, from 0 to 1.</summary>
    private static float Ridges(Vector3 place)
    {
        float sum = 0;
        for (float weight = 0.55f; weight > 0.03f; weight *= 0.48f, place *= 2.1f) sum += weight * MathF.Pow(1 - MathF.Abs(2 * Noise.Value(place) - 1), 1.5f);
        return sum;
    }

    /// <param name="heightAt">From a place, and how deep in the ring it lies, from 0 to 1.</param>
    /// <param name="groundAt">From a place and its normal.</param>
    private static SceneryBuilder Ring(float near, float far, int fineness, Func<Vector3, float, float> heightAt, Func<Vector3, Vector3, Ground> groundAt)
    {
        var build = new SceneryBuilder(squareSize: SquareSize).With(Color.White, Coating.Land);
        int rows = fineness * 5 / 4;
        for (int sector = 0; sector < Sectors; sector++)
            build.Grid(fineness, rows, (i, j) =>
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (sector + i / (float)fineness) / Sectors);
                var flat = new Vector3(cos, 0, sin) * float.Lerp(near, far, j / (float)rows);
                var place = Lift(flat);
                var normal = Vector3.Normalize(Vector3.Cross(Lift(flat + Vector3.UnitZ * 4) - place, Lift(flat + Vector3.UnitX * 4) - place));
                var (tone, woods, snow) = groundAt(place, normal);
                return new(place, normal, new Vector2(snow, woods), tone);
            });
        return build;

        Vector3 Lift(Vector3 flat) => flat with { Y = heightAt(flat, Math.Clamp((flat.Length() - near) / (far - near), 0, 1)) - 5 };
    }

    /// <summary>What covers the hills at a place: a colour, and how much of it lies under woods and under snow.</summary>
    private readonly record struct Ground(Color Tone, float Woods, float Snow);
}
