using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.CoursePlan;
using static Klavern.CourseTones;

namespace Klavern;

/// <summary>What lies outside the rails: a hedge, the stables, park trees with views between them, and woods before the hills.</summary>
internal static class ParkMaker
{
    /// <summary>Each at its way along the path and its distance from it.</summary>
    private static readonly Vector3[] Stables = [.. ((float[])[640, 1010, 1085, 1225, 1290, 1500, 1600, 1700]).Select(s => PathPoint(s, s is > 900 and < 1400 ? 112 : 85))];

    public static void AddTo(SceneryBuilder build)
    {
        AddHedge(build);
        foreach (var place in Stables)
        {
            var (s, outwards) = Locate(place);
            var away = PathPoint(s, outwards + 1) - place;
            build.At(place, float.RadiansToDegrees(MathF.Atan2(away.X, away.Z)), () => AddStable(build));
        }
        foreach (float z in (float[])[-262, -240, 176, 198, 220, 242]) build.At(new Vector3(-205, 0, z), 180, () => InfieldMaker.AddMarquee(build));
        build.Throng(new Vector3(-173, 0, 155), new Vector3(-192, 0, 285), 300);
        AddParkTrees(build);
        AddWoods(build);
    }

    private static bool IsFree(Vector3 place, float fromTrack) =>
        FromTrack(place) > fromTrack && !IsInGateWay(place, margin: 5) && !(place.X is < -165 and > -255 && place.Z is > -275 and < 295)
        && Stables.All(stable => Vector3.Distance(stable, place) > 30);

    private static void AddHedge(SceneryBuilder build)
    {
        const float piece = 9;
        for (float s = Straight; s < Lap; s += piece)
        {
            if (!IsFree(PathPoint(s + piece / 2, 34), 8)) continue;
            build.With(Shoots, Coating.Foliage).Hedge(t => PathPoint(s + t * piece, 34), piece, 2.2f, 1.7f);
            if (Noise.Value(new Vector3(s * 0.03f)) > 0.55f)
                build.With(Blossoms[(int)(s / 70) % Blossoms.Length], Coating.Foliage).Hedge(t => PathPoint(s + t * piece, 31.6f), piece, 1.8f, 0.6f);
        }
        for (float z = LongChuteEnd - 6; z < -250; z += piece)
            if (IsFree(new Vector3(182, 0, z + piece / 2), 8)) build.With(Shoots, Coating.Foliage).Hedge(t => new Vector3(182, 0, z + t * piece), piece, 2.2f, 1.7f);
        build.With(Shoots, Coating.Foliage).Hedge(t => new Vector3(134 + 48 * t, 0, LongChuteEnd - 7), 48, 2.4f, 2.6f);
    }

    /// <summary>A long, low row of boxes with its doors towards -Z, behind a paddock fence.</summary>
    private static void AddStable(SceneryBuilder build)
    {
        const float half = 21, eaves = 4.6f, ridge = 8;
        var roof = build.OneOf(Green, Brick, Slate);
        build.With(Cream).Box(new(-half, 0, -5), new(half, eaves, 5));
        foreach (float side in (float[])[-1, 1])
        {
            build.With(Cream).Face(Vector3.UnitX * side, new(half * side, eaves, -5), new(half * side, eaves, 5), new(half * side, ridge, 0), new(half * side, ridge, 0));
            build.With(roof).Face(Vector3.UnitY, new(-half - 1, eaves - 0.3f, 6.2f * side), new(half + 1, eaves - 0.3f, 6.2f * side), new(half + 1, ridge + 0.2f, 0), new(-half - 1, ridge + 0.2f, 0));
        }
        for (float x = -half + 2; x < half - 2; x += 4.5f)
        {
            build.With(Green).Box(new(x, 0, -5.15f), new(x + 2, 1.8f, -5));
            build.With(Rubber, Coating.Window).Box(new(x, 1.8f, -5.1f), new(x + 2, 3.3f, -5));
        }
        build.With(White).Box(new(-1.2f, ridge - 0.6f, -1.2f), new(1.2f, ridge + 2, 1.2f));
        build.With(roof).Lathe(new Vector3(0, ridge + 2, 0), 4, [new(2.3f, 0), new(0, 2.2f)]);
        for (float x = -28; x <= 28; x += 4) build.With(White).Tube(0.12f, 4, new(x, -0.1f, -24), new(x, 1.9f, -24));
        foreach (float y in (float[])[0.8f, 1.6f]) build.Tube(0.1f, 4, new(-28, y, -24), new(28, y, -24));
    }

    private static void AddParkTrees(SceneryBuilder build)
    {
        for (int i = 0; i < 3300; i++)
        {
            var foot = new Vector3(build.Between(-400, 400), 0, build.Between(-680, 620));
            float away = FromTrack(foot);
            if (Locate(foot).Outwards < 0 || away > 210 || !IsFree(foot, 18)) continue;
            if (Noise.Value(foot * 0.016f) < build.Between(0.35f, 0.8f)) continue;
            if (away < 45) build.Tree(build.OneOf(TreeKind.Shrub, TreeKind.Shrub, TreeKind.Lime, TreeKind.Maple), foot, build.Between(4.5f, 8));
            else build.Tree(KindAt(build, foot), foot, build.Between(0.8f, 1.2f) * MathF.Min(21, 7 + away * 0.1f));
        }
    }

    /// <summary>Two closed rings, so that no camera sees the meadow end.</summary>
    private static void AddWoods(SceneryBuilder build)
    {
        foreach (float outwards in (float[])[290, 400])
            for (float s = 0; s < Lap;)
            {
                var foot = PathPoint(s, outwards + 110 * (Noise.Value(new Vector3(s * 0.02f, outwards, 0)) - 0.5f) + build.Between(-12, 12));
                build.Tree(KindAt(build, foot), foot - Vector3.UnitY * 3, build.Between(17, 27));
                s += 13 / Vector3.Distance(PathPoint(s, outwards), PathPoint(s + 1, outwards));
            }
    }

    /// <summary>Trees of a kind stand together.</summary>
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
