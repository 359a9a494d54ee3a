using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;
using static Klavern.CourseTones;

namespace Klavern;

/// <summary>
/// The four gallops of the training films, in the racecourse's units and materials. Horses run towards -Z, near x = 0, and are seen
/// from -X: whatever is worth looking at stands on the other side.
/// </summary>
internal static class GallopsMaker
{
    private const float Head = 150, Foot = -400, Near = -18, Far = 7, Tile = 12.5f;

    /// <summary>
    /// The upright on the hill. The ground there is level, and its camera is tilted by 18 degrees: what leans this way stands upright in the picture.
    /// </summary>
    private static readonly Vector3 UprightOnHill = new(0, 0.951f, -0.309f);

    private static readonly Color Timber = new(0.36f, 0.28f, 0.20f);

    /// <summary>A railed track that passes the stables.</summary>
    public static SceneryBuilder Dirt()
    {
        var build = new SceneryBuilder(isFixed: false);
        AddGoing(build, Coating.Dirt, Near, Far + 0.5f);
        build.Meadow(new Vector2(-1350), new Vector2(1350));
        foreach (float x in (float[])[Near, Far]) AddFence(build, x, White, Vector3.UnitY, 1.5f);
        for (float z = Head; z > Foot; z -= 10)
        {
            build.With(Shoots, Coating.Foliage).Hedge(t => new Vector3(15, 0, z - t * 10), 10, 2.2f, 1.3f);
            if ((int)z % 30 != 0)
                build.With(Blossoms[(int)((Head - z) / 30) % Blossoms.Length], Coating.Foliage).Hedge(t => new Vector3(12.6f, 0, z - t * 10), 10, 1.8f, 0.6f);
            build.Tree(TreeKind.Poplar, new Vector3(105, 0, z + build.Between(-2, 2)), build.Between(17, 22));
        }
        for (float z = 120; z > Foot; z -= 72) build.At(new Vector3(70, 0, z), 90, () => ParkMaker.AddStable(build));
        for (float z = Head; z > Foot; z -= 36) build.Flagpole(new Vector3(20, 0, z), 6.5f, build.OneOf(Flags));
        AddBackdropOfGate(build);
        build.Woods();
        return build;
    }

    /// <summary>Mown turf through parkland.</summary>
    public static SceneryBuilder Grass()
    {
        var build = new SceneryBuilder(isFixed: false);
        AddGoing(build, Coating.Turf, Near, Far);
        build.Meadow(new Vector2(-1350), new Vector2(1350));
        AddFence(build, Far + 2, Timber, Vector3.UnitY, 0.8f, 1.45f);
        for (float z = Head + 150; z > Foot; z -= build.Between(4, 10))
        {
            float x = build.Between(34, 150);
            build.Tree(build.OneOf(TreeKind.Oak, TreeKind.Oak, TreeKind.Chestnut, TreeKind.Lime, TreeKind.Maple), new Vector3(x, 0, z),
                build.Between(8, 11) + x * 0.05f);
            var bed = new Vector3(build.Between(11, 26), 0, z);
            if (build.Between(0, 1) < 0.3f) build.Tree(TreeKind.Shrub, bed, build.Between(2, 3.2f));
            else build.With(build.OneOf(Blossoms[1], Blossoms[2]), Coating.Foliage).Hedge(t => bed - Vector3.UnitZ * t * 4, 4, 2.4f, 0.5f);
        }
        build.Woods();
        return build;
    }

    /// <summary>A beach, with sails on the sea.</summary>
    public static SceneryBuilder Sand()
    {
        const float shore = 13;
        var build = new SceneryBuilder(isFixed: false);
        AddGoing(build, Coating.Sand, -43, shore + 6, head: 400, x => float.Lerp(1, 0.66f, Curves.Smooth(shore - 8, shore - 2, x)));
        build.With(Color.White, Coating.Sea)
            .Grid(1, 1, (i, j) => new(new Vector3(shore - 2 + i * 2400, 0.04f, j * 4000 - 2000), Vector3.UnitY, new Vector2(i * 2400, j * 4000)));
        for (float z = 300; z > Foot; z -= build.Between(30, 60))
            build.At(new Vector3(build.Between(130, 380), 0, z), build.Between(-30, 30), () => AddSailingBoat(build));
        for (float z = 110; z > Foot; z -= 55)
            for (float x = shore - 3; x < shore + 22; x += 1.3f)
                build.With(Timber.Times(build.Between(0.6f, 0.9f)))
                    .Lathe(new Vector3(x, 0, z), 6, [new(0.22f, 0), new(0.2f, 1.1f - (x - shore) * 0.03f), new(0, 1.14f - (x - shore) * 0.03f)]);
        build.At(new Vector3(210, 0, 10), 0, () => AddLighthouse(build));
        return build;
    }

    /// <summary>A slope with firs against the sky.</summary>
    public static SceneryBuilder Hill()
    {
        const float ridge = 70;
        var build = new SceneryBuilder(isFixed: false);
        AddGoing(build, Coating.Dirt, -2.6f, 4.6f);
        build.Meadow(new Vector2(-60, Foot), new Vector2(ridge, 400));
        AddFence(build, Far + 1, Timber, UprightOnHill, 0.7f, 1.3f);
        for (float z = 300; z > Foot; z -= build.Between(1.5f, 6))
        {
            var foot = new Vector3(build.Between(26, ridge), -0.4f, z);
            float height = build.Between(5, 8) + foot.X * 0.04f;
            var corners = Trees.CornersOf(new Tree(TreeKind.Fir, foot, height));
            build.With(Color.White, Coating.Trees)
                .Card([.. corners.Select(corner => corner with { Position = foot + UprightOnHill * (corner.Position.Y - foot.Y) })]);
            var bed = new Vector3(build.Between(10, 26), 0, z);
            if (build.Between(0, 1) < 0.5f) build.With(Blossoms[3], Coating.Foliage).Hedge(t => bed - Vector3.UnitZ * t * 3, 3, 2.2f, 0.5f);
            else build.With(Steel.Times(build.Between(0.6f, 0.85f)))
                .Cushion(bed - new Vector3(0.5f, 0.5f, 0.7f), bed + new Vector3(0.5f, build.Between(0.3f, 0.6f), build.Between(0.4f, 1)));
        }
        return build;
    }

    /// <summary>What is seen behind the starting gate, which is filmed from the front: trees at the head of the track.</summary>
    private static void AddBackdropOfGate(SceneryBuilder build)
    {
        for (float x = -60; x < 100; x += 7)
            build.Tree(build.OneOf(TreeKind.Oak, TreeKind.Lime, TreeKind.Chestnut), new Vector3(x, 0, Head + build.Between(2, 20)), build.Between(14, 20));
    }

    private static void AddGoing(SceneryBuilder build, Coating going, float from, float to, float head = Head, Func<float, float>? lightAt = null)
    {
        const int lanes = 20;
        build.With(Color.White, going).Grid(lanes, (int)((head - Foot) / Tile * 2), (i, j) =>
        {
            var place = new Vector3(float.Lerp(from, to, i / (float)lanes), 0, head - j * Tile / 2);
            float light = (lightAt?.Invoke(place.X) ?? (i is 0 or lanes ? 0.76f : 0.96f)) + 0.14f * (Noise.Clouds(place * 0.07f) - 0.5f);
            return new(place, Vector3.UnitY, new Vector2(place.X, place.Z) / Tile, Color.White.Times(light));
        });
    }

    private static void AddFence(SceneryBuilder build, float x, Color tone, Vector3 up, params float[] rails)
    {
        const float span = 4;
        for (float z = Head; z > Foot; z -= span)
        {
            Vector3 foot = new(x, -0.1f, z), along = -Vector3.UnitZ * span;
            build.With(tone).Tube(0.08f, 5, foot, foot + up * (rails[^1] + 0.15f));
            foreach (float height in rails) build.With(tone).Tube(0.08f, 5, foot + up * (height + 0.1f), foot + up * (height + 0.1f) + along);
            build.RodShadow(foot + up * rails[^1], foot + up * rails[^1] + along, 0.2f);
        }
    }

    private static void AddSailingBoat(SceneryBuilder build)
    {
        Vector3 top = new(0, 10, 0), towardsLand = -Vector3.UnitX;
        build.With(build.OneOf(Flags)).Face(towardsLand, new(0, 0, -3), new(0, 0, 3.4f), new(0, 1, 3.8f), new(0, 1.2f, -4.4f));
        build.With(White).Face(towardsLand, new(0, 1.6f, 0.1f), new(0, 1.8f, 3.8f), top, top).Face(towardsLand, new(0, 1.5f, -4), new(0, 1.6f, -0.3f),
            top * 0.88f, top * 0.88f);
    }

    private static void AddLighthouse(SceneryBuilder build)
    {
        const float band = 3.4f;
        build.With(Slate).Lathe(Vector3.Zero, 9, [new(17, 0), new(11, 1.8f), new(5, 2.8f), new(0, 3)]);
        for (int i = 0; i < 5; i++)
            build.With(i % 2 == 0 ? White : Red).Lathe(Vector3.UnitY * (2 + i * band), 12, [new(2.9f - i * 0.22f, 0), new(2.68f - i * 0.22f, band)]);
        build.With(Glass).Lathe(Vector3.UnitY * 19, 8, [new(2.5f, 0), new(2.5f, 0.4f), new(1.3f, 0.4f), new(1.3f, 2.4f)]);
        build.With(Red).Lathe(Vector3.UnitY * 21.4f, 8, [new(1.9f, 0), new(0, 1.6f)]);
    }
}
