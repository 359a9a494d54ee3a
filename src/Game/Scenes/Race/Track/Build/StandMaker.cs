using System.Numerics;
using static Klavern.CourseTones;

namespace Klavern;

/// <summary>The grandstand: three blocks of tiers under gabled roofs, towers between them, and the apron in front.</summary>
internal static class StandMaker
{
    public const float Front = -195, Back = -240, From = -210, To = 150, Eaves = 25;

    private const int Tiers = 15, BaysInBlock = 7;
    private const float TierDepth = 1.9f, TierRise = 0.95f, FirstTier = 2.2f, TowerWidth = 12, Gallery = Front - Tiers * TierDepth - 1;
    private const float BlockLength = (To - From - 2 * TowerWidth) / 3, Bay = BlockLength / BaysInBlock;

    public static void AddTo(SceneryBuilder build)
    {
        for (int block = 0; block < 3; block++)
        {
            float from = From + block * (BlockLength + TowerWidth);
            build.At(new Vector3(0, 0, from), 0, () => AddBlock(build, BaysInBlock));
            if (block < 2) build.At(new Vector3(Front - 22, 0, from + BlockLength + TowerWidth / 2), 0, () => AddTower(build));
        }
        build.With(Gravel, Coating.Path)
            .Grid(2, 12, (i, j) => new(new Vector3(float.Lerp(-171.5f, Front - 30, i / 2f), -0.02f, float.Lerp(From - 10, To + 10, j / 12f)), Vector3.UnitY));
        build.Throng(new Vector3(-173, 0, From), new Vector3(Front + 2, 0, To), 1700);
    }

    /// <summary>A short stand of the same make, with the middle of its front at the origin, looking towards -Z.</summary>
    public static void AddPavilion(SceneryBuilder build) =>
        build.At(Vector3.Zero, 90, () => build.At(new Vector3(-Front, 0, -2 * Bay), 0, () => AddBlock(build, 4)));

    /// <summary>A terrace of open steps full of people, boarded like the rails in front of it; placed like a pavilion.</summary>
    public static void AddTerrace(SceneryBuilder build, float length)
    {
        const int steps = 5;
        const float depth = 1.5f, rise = 0.75f, end = steps * depth;
        for (int step = 0; step < steps; step++)
        {
            float z = step * depth, top = (step + 1) * rise;
            build.With(Cream.Times(0.55f)).Slab(length, new(top - rise, z), new(top, z));
            build.With(White).Slab(length, new(top - 0.16f, z - 0.03f), new(top, z - 0.03f));
            build.With(Cream.Times(0.85f)).Slab(length, new(top, z - 0.03f), new(top, z + depth));
            for (float x = 0.7f - length / 2; x < length / 2 - 0.4f; x += 0.9f)
                if (build.Between(0, 1) < 0.85f)
                    build.Person(new Vector3(x + build.Between(-0.2f, 0.2f), top, z + build.Between(0.4f, 0.7f) * depth));
        }
        build.With(Green).Box(new(-length / 2, 0, -0.15f), new(length / 2, 1.7f, 0))
            .Box(new(-length / 2, 0, end), new(length / 2, steps * rise + 1.4f, end + 0.15f));
        build.With(White).Tube(0.08f, 4, new(-length / 2, 1.75f, -0.1f), new(length / 2, 1.75f, -0.1f));
        foreach (float side in (float[])[-1, 1]) AddTerraceEnd(build, side * length / 2, side, end, steps * rise + 1.4f);
        for (int flag = 0; flag < 3; flag++) build.Flagpole(new Vector3((flag - 1) * length / 2, 0, end + 0.3f), 10.5f, build.OneOf<Color>(Flags));
    }

    /// <summary>The boards at a terrace's end, which rise with its steps.</summary>
    private static void AddTerraceEnd(SceneryBuilder build, float x, float side, float depth, float height)
    {
        Vector3 low = new(x, 1.7f, -0.15f), high = new(x, height, depth + 0.15f);
        foreach (float outwards in (float[])[-side, side])
        {
            var aside = Vector3.UnitX * outwards * 0.04f;
            build.With(Green).Face(Vector3.UnitX * outwards, low + aside, high + aside, high with { Y = 0 } + aside, low with { Y = 0 } + aside);
        }
        build.With(White).Tube(0.08f, 4, low, high);
    }

    /// <summary>A flat strip as long as a terrace, between two lines given by height and depth; it is seen from the front and from above.</summary>
    private static SceneryBuilder Slab(this SceneryBuilder build, float length, Vector2 from, Vector2 to)
    {
        Vector3 near = new(0, from.X, from.Y), far = new(0, to.X, to.Y), half = Vector3.UnitX * length / 2;
        return build.Face(new Vector3(0, 1, -1), near - half, near + half, far + half, far - half);
    }

    private static void AddBlock(SceneryBuilder build, int bays)
    {
        for (int bay = 0; bay < bays; bay++) build.At(new Vector3(0, 0, bay * Bay), 0, () => AddBay(build, bay));
        AddEndWall(build, 0);
        AddEndWall(build, bays * Bay);
    }

    private static void AddBay(SceneryBuilder build, int bay)
    {
        for (int tier = 0; tier < Tiers; tier++)
        {
            float x = Front - tier * TierDepth, y = FirstTier + tier * TierRise, light = 1 - 0.022f * tier;
            build.With(Cream.Times(light * 0.6f))
                .Face(Vector3.UnitY, new(x, y, 0), new(x, y, Bay), new(x - TierDepth - 1, y, Bay), new(x - TierDepth - 1, y, 0));
            build.With(tier == 0 ? White : Slate.Times(light))
                .Face(Vector3.UnitX, new(x, y + 0.5f, 0), new(x, y + 0.5f, Bay), new(x, tier == 0 ? -0.1f : y - 1, Bay), new(x, tier == 0 ? -0.1f : y - 1, 0));
            build.With(Cream.Times(light))
                .Face(Vector3.UnitX, new(x + 0.1f, y + 0.55f, 0), new(x + 0.1f, y + 0.55f, Bay), new(x + 0.1f, y + 0.38f, Bay), new(x + 0.1f, y + 0.38f, 0));
            for (float z = 1.4f; z < Bay - 1; z += 0.95f)
                if (build.Between(0, 1) < 0.88f) build.Person(new Vector3(x - 0.9f, y - 0.3f, z + build.Between(-0.2f, 0.2f)), light);
        }
        build.With(Cream).Box(new(Gallery, 0, 0), new(Back, Eaves, Bay));
        for (int pane = 0; pane < 4; pane++)
            build.With(Glass, Coating.Window).Box(new(Gallery, 19, (pane + 0.08f) * Bay / 4), new(Gallery + 0.2f, 23.5f, (pane + 0.92f) * Bay / 4));
        build.With(White).Tube(0.28f, 6, new(Front - 12, 0, 0), new(Front - 12, Eaves, 0)).Tube(0.18f, 4, new(Front - 12, 19, 0), new(Front - 4, Eaves, 0));
        build.With(Color.White, Coating.Sign).Panel(new(Front + 0.05f, 1.9f, Bay / 2), Vector3.UnitZ * 5.2f, Vector3.UnitY * 0.65f, SignPicture.DarkName);
        AddGable(build);
        build.Flagpole(new Vector3(Front - 3, Eaves + 4, Bay / 2), 7, Flags[bay % Flags.Length]);
    }

    private static void AddGable(SceneryBuilder build)
    {
        const float edge = Front - 2, ridge = Eaves + 4.6f;
        build.With(Steel.Times(0.8f)).Box(new(edge - 0.3f, Eaves - 0.2f, 0), new(Back - 1, Eaves + 0.6f, Bay));
        build.With(White).Box(new(edge, Eaves - 0.7f, 0), new(edge - 0.3f, Eaves + 0.6f, Bay));
        for (int rafter = 0; rafter < 4; rafter++)
            build.Tube(0.3f, 4, new(edge - 0.3f, Eaves - 0.4f, rafter * Bay / 4), new(Gallery, Eaves - 0.4f, rafter * Bay / 4));
        build.Face(Vector3.UnitX, new(edge - 0.5f, Eaves, 0), new(edge - 0.5f, Eaves, Bay), new(edge - 0.5f, ridge, Bay / 2), new(edge - 0.5f, ridge, Bay / 2));
        foreach (float z in (float[])[0, Bay])
        {
            build.With(Green).Face(Vector3.UnitY, new(edge, Eaves + 0.6f, z), new(Back, Eaves + 0.6f, z), new(Back, ridge, Bay / 2), new(edge, ridge, Bay / 2));
            build.Tube(0.35f, 4, new(edge, Eaves + 0.6f, z), new(edge, ridge, Bay / 2));
        }
    }

    private static void AddEndWall(SceneryBuilder build, float z)
    {
        const float top = FirstTier + Tiers * TierRise + 1.5f;
        const float low = FirstTier + 1.2f, course = (top - low) / 3;
        var (min, max) = WallPicture.Area(Cladding.Bricks, 1);
        foreach (var outwards in (Vector3[])[Vector3.UnitZ, -Vector3.UnitZ])
        {
            // The picture of bricks repeats only sideways, so the wall is laid in bands, each cut off by the slope.
            for (float foot = low - course; foot < top - 1; foot += course)
                build.With(Brick.Times(1.15f), Coating.Wall).Grid(1, 1, (i, j) =>
                {
                    float y = foot + j * course, x = i == 0 ? Gallery : float.Lerp(Front, Gallery, (y - low) / (top - low));
                    return new(new Vector3(MathF.Min(x, Front), y, z), outwards, new Vector2(x / course, j == 0 ? max.Y : min.Y));
                });
            build.With(Color.White, Coating.Sign)
                .Panel(new Vector3(Front - 20.6f, 5.5f, z) + outwards * 0.1f, Vector3.UnitX * -outwards.Z * 8, Vector3.UnitY, SignPicture.LightName);
        }
        build.With(White).Tube(0.35f, 4, new(Front, FirstTier + 1.2f, z), new(Gallery, top, z));
        for (int floor = 0; floor < 4; floor++)
            foreach (float x in (float[])[Gallery - 2.5f, Gallery - 9])
                build.With(Glass, Coating.Window).Box(new(x, 3 + floor * 5.4f, z - 0.15f), new(x - 4, 6.2f + floor * 5.4f, z + 0.15f));
    }

    private static void AddTower(SceneryBuilder build)
    {
        const float half = TowerWidth / 2 - 0.3f, height = 36;
        for (float y = 9; y <= height; y += 9)
        {
            build.With(Brick.Times(1.2f), Coating.Wall).Walls(new Vector2(half), y - 9, y, Cladding.Bricks, repeatsEvery: 6);
            build.With(White).Box(new(-half - 0.4f, y - 0.4f, -half - 0.4f), new(half + 0.4f, y + 0.4f, half + 0.4f));
            build.With(Glass, Coating.Window).Box(new(-half - 0.1f, y - 6.5f, -1.8f), new(half + 0.1f, y - 2, 1.8f))
                .Box(new(-1.8f, y - 6.5f, -half - 0.1f), new(1.8f, y - 2, half + 0.1f));
        }
        build.With(Green).Lathe(new Vector3(0, height, 0), 4, [new(9.5f, 0), new(4, 4), new(0.2f, 11)]);
        build.Flagpole(new Vector3(0, height + 10, 0), 6, Gold);
    }
}
