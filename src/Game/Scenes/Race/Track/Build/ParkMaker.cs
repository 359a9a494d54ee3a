using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.CoursePlan;
using static Klavern.CourseTones;

namespace Klavern;

/// <summary>What lies outside the rails: a hedge, the stables, park trees with views between them, and woods before the hills.</summary>
internal static class ParkMaker
{
    private const float StablesOut = 100;

    /// <summary>The places of the stables, as the way along the path.</summary>
    private static readonly float[] Stables = [590, 715, 1030, 1250, 1440];

    private const float MarqueesOut = 56;
    private static readonly float[] Marquees = [962, 1104, 1120, 1136, 1308, 1324];

    /// <summary>The stretch of the last turn that has stands and people outside it: the longest shots of a race look there.</summary>
    private const float FestiveFrom = 1490, FestiveTo = 1790;

    public static void AddTo(SceneryBuilder build)
    {
        AddHedge(build);
        foreach (float s in Stables) build.Beside(s, StablesOut, () => AddStable(build));
        AddBackStraight(build);
        AddLastTurn(build);
        foreach (float z in (float[])[-262, -240, 176, 198, 220, 242]) build.At(new Vector3(-205, 0, z), 180, () => InfieldMaker.AddMarquee(build));
        build.Throng(new Vector3(-173, 0, 155), new Vector3(-192, 0, 285), 300);
        AddParkTrees(build);
        AddWoods(build);
    }

    private static bool IsFree(Vector3 place, float fromTrack) =>
        FromTrack(place) > fromTrack && !IsInGateWay(place, margin: 5) && !(place.X is < -165 and > -255 && place.Z is > -275 and < 295)
        && Stables.All(s => Vector3.Distance(PathPoint(s, StablesOut - 8), place) > 34)
        && Marquees.All(s => Vector3.Distance(PathPoint(s, MarqueesOut), place) > 11)
        && Locate(place) is not { S: > FestiveFrom and < FestiveTo, Outwards: > 36 and < 92 };

    /// <summary>Marquees between the stables, people at the hedge, and flags. All of it is low or slim: the skyline belongs to the hills.</summary>
    private static void AddBackStraight(SceneryBuilder build)
    {
        foreach (float s in Marquees) build.Beside(s, MarqueesOut, () => build.At(Vector3.Zero, -90, () => InfieldMaker.AddMarquee(build)));
        for (int i = 0; i < 700; i++)
        {
            float s = build.Between(Lap / 2, Lap / 2 + Straight);
            var foot = PathPoint(s, build.Between(36.5f, 41));
            if (Noise.Value(new Vector3(s * 0.06f)) > build.Between(0.35f, 0.75f) && !IsInGateWay(foot, margin: 3)) build.Person(foot);
        }
        for (int flag = 0; flag < 16; flag++)
        {
            var foot = PathPoint(Lap / 2 + (flag + 0.5f) * Straight / 16, 44);
            if (!IsInGateWay(foot, margin: 4)) build.Flagpole(foot, 8.5f, Flags[flag % Flags.Length]);
        }
    }

    private static void AddLastTurn(SceneryBuilder build)
    {
        foreach (float s in (float[])[1625, 1735]) build.Beside(s, 47, () => StandMaker.AddPavilion(build));
        foreach (float s in (float[])[1520, 1562, 1680]) build.Beside(s, 44, () => StandMaker.AddTerrace(build, 30));
        foreach (float s in (float[])[1498, 1541, 1584, 1665, 1695, 1778])
            build.Beside(s, 62, () => build.At(Vector3.Zero, -90, () => InfieldMaker.AddMarquee(build)));
        for (int i = 0; i < 900; i++)
        {
            float s = build.Between(FestiveFrom - 60, FestiveTo);
            if (Noise.Value(new Vector3(s * 0.15f)) > build.Between(0.2f, 0.6f)) build.Person(PathPoint(s, build.Between(36, 40)));
        }
    }

    private static void AddHedge(SceneryBuilder build)
    {
        const float piece = 9;
        for (float s = Straight; s < Lap; s += piece)
        {
            if (!IsFree(PathPoint(s + piece / 2, 34), 8)) continue;
            build.With(Shoots, Coating.Foliage).Hedge(t => PathPoint(s + t * piece, 34), piece, 2.2f, 1.4f);
            if (Noise.Value(new Vector3(s * 0.03f)) > 0.55f)
                build.With(Blossoms[(int)(s / 70) % Blossoms.Length], Coating.Foliage).Hedge(t => PathPoint(s + t * piece, 31.6f), piece, 1.8f, 0.6f);
        }
        for (float z = LongChuteEnd - 6; z < -250; z += piece)
            if (IsFree(new Vector3(182, 0, z + piece / 2), 8))
                build.With(Shoots, Coating.Foliage).Hedge(t => new Vector3(182, 0, z + t * piece), piece, 2.2f, 1.7f);
        build.With(Shoots, Coating.Foliage).Hedge(t => new Vector3(134 + 48 * t, 0, LongChuteEnd - 7), 48, 2.4f, 2.6f);
    }

    /// <summary>A long, low row of boxes with its doors towards -Z, behind a paddock fence.</summary>
    public static void AddStable(SceneryBuilder build)
    {
        const float half = 21, eaves = 4.6f, ridge = 8;
        var roof = build.OneOf(Color.Lerp(Green, Slate, 0.45f), Brick, Slate);
        build.With(White, Coating.Wall).Walls(new Vector2(half, 5), -0.1f, eaves, Cladding.StableBay, repeatsEvery: 4.7f);
        foreach (float side in (float[])[-1, 1])
        {
            var (min, max) = WallPicture.Area(Cladding.Boards, 2);
            build.With(White.Times(0.8f), Coating.Wall).Grid(1, 1, (i, j) =>
                new(new Vector3(half * side, j == 0 ? ridge : eaves, j * (i * 10 - 5)), Vector3.UnitX * side, Vector2.Lerp(min, max, new Vector2(i, j))));
            build.With(roof.Times(1.15f), Coating.Wall)
                .Panel(new(0, (eaves + ridge) / 2, 3.1f * side), -Vector3.UnitX * side * (half + 1), new(0, (ridge - eaves) / 2 + 0.3f, -3.1f * side),
                    WallPicture.Area(Cladding.Shingles, 7));
            Vector3 gutter = new(half + 1, eaves - 0.3f, 6.2f * side), peak = new(half + 1, ridge + 0.3f, 0), mirror = new(-1, 1, 1);
            build.With(White).Tube(0.14f, 4, gutter, gutter * mirror).Tube(0.16f, 4, gutter, peak).Tube(0.16f, 4, gutter * mirror, peak * mirror);
            AddFence(build, new(half * side, 0, -5), new(half * side, 0, -26));
            build.Tree(TreeKind.Shrub, new Vector3((half + 3) * side, 0, -5), 4.5f);
        }
        build.With(White).Box(new(-1.2f, ridge - 0.6f, -1.2f), new(1.2f, ridge + 2, 1.2f));
        build.With(roof).Lathe(new Vector3(0, ridge + 2, 0), 4, [new(2.3f, 0), new(0, 2.2f)]);
        AddFence(build, new(-half, 0, -26), new(half, 0, -26));
    }

    private static void AddFence(SceneryBuilder build, Vector3 from, Vector3 to)
    {
        int spans = (int)(Vector3.Distance(from, to) / 3.5f);
        build.With(White.Times(0.9f));
        for (int post = 0; post <= spans; post++)
        {
            var foot = Vector3.Lerp(from, to, post / (float)spans);
            build.Tube(0.11f, 4, foot with { Y = -0.1f }, foot with { Y = 1.8f });
        }
        foreach (float y in (float[])[0.8f, 1.5f]) build.Tube(0.08f, 4, from + Vector3.UnitY * y, to + Vector3.UnitY * y);
    }

    private static void AddParkTrees(SceneryBuilder build)
    {
        for (int i = 0; i < 3300; i++)
        {
            var foot = new Vector3(build.Between(-400, 400), 0, build.Between(-680, 620));
            float away = FromTrack(foot);
            if (Locate(foot).Outwards < 0 || away > 210 || !IsFree(foot, 18)) continue;
            // Behind the back straight the park opens to the skyline.
            if (foot.X > 0 && MathF.Abs(foot.Z) < HalfStraight && i % 2 == 0) continue;
            if (Noise.Value(foot * 0.016f) < build.Between(0.35f, 0.8f)) continue;
            if (away < 45) build.Tree(build.OneOf(TreeKind.Shrub, TreeKind.Shrub, TreeKind.Lime, TreeKind.Maple), foot, build.Between(4.5f, 8));
            else build.Tree(KindAt(build, foot), foot, build.Between(0.8f, 1.2f) * MathF.Min(21, 7 + away * 0.1f));
        }
    }

    /// <summary>The woods, in two closed rings, so that no camera sees the meadow end.</summary>
    private static void AddWoods(SceneryBuilder build)
    {
        foreach (float outwards in (float[])[290, 400])
            for (float s = 0; s < Lap;)
            {
                var foot = PathPoint(s, outwards + 110 * (Noise.Value(new Vector3(s * 0.02f, outwards, 0)) - 0.5f) + build.Between(-12, 12));
                build.Tree(KindAt(build, foot), foot - Vector3.UnitY * 3, build.Between(14, 23));
                s += 13 / Vector3.Distance(PathPoint(s, outwards), PathPoint(s + 1, outwards));
            }
    }

    /// <summary>The kind of tree at a place: trees of a kind stand together.</summary>
    private static TreeKind KindAt(SceneryBuilder build, Vector3 foot) => (Noise.Value(foot * 0.02f + new Vector3(40)) + build.Between(-0.2f, 0.2f)) switch
    {
        < 0.2f => TreeKind.Fir,
        < 0.42f => TreeKind.Chestnut,
        < 0.62f => TreeKind.Oak,
        < 0.74f => TreeKind.Lime,
        < 0.83f => TreeKind.Maple,
        _ => TreeKind.Poplar,
    };
}
