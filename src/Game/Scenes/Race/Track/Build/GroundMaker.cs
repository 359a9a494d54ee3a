using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.CoursePlan;

namespace Klavern;

/// <summary>The track, the lawns beside it and the meadows out to the hills. Each lies a little lower than the one before.</summary>
internal static class GroundMaker
{
    /// <summary>How often the picture of the going repeats along the lap; across the track it does so twice.</summary>
    private const int TilesInLap = 150;
    private const float Tile = Lap / TilesInLap, Width = OuterRail - InnerRail;

    private static readonly float[] Lanes = [0, 0.035f, 0.16f, 0.55f, 0.965f, 1];

    public static SceneryBuilder Track()
    {
        var build = new SceneryBuilder().With(Color.White, Coating.Going);
        for (int tile = 0; tile < TilesInLap; tile++) AddGoing(build, tile * Tile, PathPoint);
        for (float way = 0; way < -LongChuteEnd - HalfStraight; way += Tile)
            AddGoing(build, way, (s, outwards) => new Vector3(MiddleX + Radius + outwards, -0.012f, MathF.Max(LongChuteEnd, -HalfStraight - s)));
        for (float way = 0; way < ShortChuteEnd - HalfStraight; way += Tile)
            AddGoing(build, way, (s, outwards) => new Vector3(MiddleX - Radius - outwards, -0.012f, MathF.Min(ShortChuteEnd, HalfStraight + s)));
        return build;
    }

    public static void AddLawns(SceneryBuilder build)
    {
        Band(build.With(Color.White, Coating.Verge), -7, InnerRail + 0.2f, -0.04f, MownCorner);
        Band(build.With(Color.White, Coating.Lawn), -23, -7, -0.04f, MownCorner);
        Band(build.With(CourseTones.Gravel, Coating.Path), -29, -25.5f, -0.04f, (place, _) => new(place, Vector3.UnitY));
        Band(build, 25.5f, 29.5f, -0.04f, (place, _) => new(place, Vector3.UnitY));
        build.With(Color.White, Coating.Lawn);
        for (float x = -1350; x < 1350; x += 90)
            for (float z = -1350; z < 1350; z += 90)
            {
                float away = FromTrack(new Vector3(x + 45, 0, z + 45));
                int cuts = away < 150 ? 6 : away < 400 ? 2 : 1;
                var corner = new Vector3(x, -0.1f, z);
                // Squares of different fineness overlap a little, or sparks of sky would show between them.
                if (corner.Length() < 1350) build.Grid(cuts, cuts, (i, j) => MeadowCorner(corner + new Vector3(i, 0, j) * 90.05f / cuts));
            }
    }

    /// <summary>A strip of the track. It is darker under the rails, where no harrow reaches, and where most hooves go.</summary>
    private static void AddGoing(SceneryBuilder build, float from, Func<float, float, Vector3> placeAt) => build.Grid(Lanes.Length - 1, 3, (i, j) =>
    {
        float s = from + j * Tile / 3;
        var place = placeAt(s, InnerRail + Lanes[i] * Width);
        float light = (i is 0 or 5 ? 0.76f : i == 2 ? 0.9f : 0.96f) + 0.14f * (Noise.Clouds(place * 0.07f) - 0.5f);
        return new(place, Vector3.UnitY, new Vector2(Lanes[i] * 2, s / Tile), Color.White.Times(light));
    });

    private static void Band(SceneryBuilder build, float from, float to, float height, Func<Vector3, float, SceneryCorner> cornerAt)
    {
        for (int tile = 0; tile < TilesInLap; tile++)
            build.Grid(1, 2, (i, j) => cornerAt(PathPoint((tile + j / 2f) * Tile, i == 0 ? from : to) with { Y = height }, (tile + j / 2f) * Tile));
    }

    /// <summary>A lawn's uv counts its mowing stripes and says how strongly they show.</summary>
    private static SceneryCorner MownCorner(Vector3 place, float s) => new(place, Vector3.UnitY, new Vector2(s / Tile, 1), new Color(0.76f, 0.84f, 0.72f));

    private static SceneryCorner MeadowCorner(Vector3 place)
    {
        float outwards = Locate(place).Outwards, dry = Curves.Smooth(0.35f, 0.75f, Noise.Clouds(place * 0.012f, 4));
        var tone = Color.Lerp(new Color(0.74f, 0.82f, 0.70f), new Color(1, 0.94f, 0.76f), dry * (outwards < 0 ? 0.5f : 1));
        return new(place, Vector3.UnitY, new Vector2((place.X + place.Z * 0.6f) / 22, outwards < 0 ? 0.8f : 0.6f * Curves.Smooth(110, 60, outwards)), tone);
    }
}
