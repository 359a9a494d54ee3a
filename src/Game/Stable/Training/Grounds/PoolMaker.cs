using System.Numerics;
using Klavern.Engine;
using static Klavern.CourseTones;

namespace Klavern;

/// <summary>The round pool in which horses swim, in a garden beside the stables. The water stands a little below y = 0.</summary>
internal static class PoolMaker
{
    private const float Radius = 7.5f, Rim = 1.3f, Depth = 2.6f, Level = -0.2f;
    private const int Sides = 56;

    private static readonly Color Tiles = new(0.22f, 0.47f, 0.52f);

    public static SceneryBuilder Pool()
    {
        var build = new SceneryBuilder(isFixed: false);
        AddBasin(build);
        build.With(Color.White, Coating.Pool).Grid(Sides, 1, (i, j) => new(Around(i, j * Radius, Level), Vector3.UnitY));
        build.With(Countryside.MeadowTone, Coating.Lawn)
            .Grid(Sides, 8, (i, j) => new(Around(i, Radius + Rim * 0.9f + j * j * j * 2.6f, -0.08f), Vector3.UnitY));
        for (int bed = 0; bed < Sides; bed += 4)
        {
            build.With(Blossoms[bed / 4 % Blossoms.Length], Coating.Foliage).Hedge(t => Around(bed + t * 3.4f, 10.6f, 0), 4, 1.5f, 0.6f);
            if (Around(bed, 1, 0).X > -0.5f) build.With(Shoots, Coating.Foliage).Hedge(t => Around(bed + t * 4, 13.5f, 0), 6, 2, 1.5f);
        }
        for (int tree = -10; tree < 14; tree += 2)
            build.Tree(build.OneOf(TreeKind.Willow, TreeKind.Shrub, TreeKind.Maple), Around(tree + build.Between(0, 1), build.Between(24, 36), 0),
                build.Between(5, 9));
        build.At(new Vector3(70, 0, 30), 70, () => ParkMaker.AddStable(build));
        build.Woods();
        return build;
    }

    /// <summary>A ring on the water: a disc of radius 1 around its origin; the uv runs outwards.</summary>
    public static SceneryBuilder Ripple() => new SceneryBuilder(isFixed: false).With(Color.White, Coating.Ripple)
        .Grid(Sides, 1, (i, j) => new(Around(i, j, 0), Vector3.UnitY, new Vector2(j, 0)));

    private static void AddBasin(SceneryBuilder build)
    {
        build.With(Tiles.Times(0.8f)).Grid(Sides, 1, (i, j) => new(Around(i, j * Radius, -Depth), Vector3.UnitY));
        for (int side = 0; side < Sides; side++)
        {
            var inwards = -Around(side + 0.5f, 1, 0);
            foreach (var (top, bottom, tone) in new[] { (0.1f, -0.05f, Cream), (-0.05f, -0.6f, side % 2 == 0 ? White : Tiles), (-0.6f, -Depth, Tiles) })
                build.With(tone)
                    .Face(inwards, Around(side, Radius, top), Around(side + 1, Radius, top), Around(side + 1, Radius, bottom), Around(side, Radius, bottom));
            build.With(Cream.Times(build.Between(0.82f, 0.96f)))
                .Face(Vector3.UnitY, Around(side, Radius, 0.1f), Around(side + 1, Radius, 0.1f), Around(side + 1, Radius + Rim, 0.1f),
                    Around(side, Radius + Rim, 0.1f));
        }
    }

    private static Vector3 Around(float side, float radius, float height)
    {
        var (sin, cos) = MathF.SinCos(side * MathF.Tau / Sides);
        return new Vector3(cos * radius, height, sin * radius);
    }
}
