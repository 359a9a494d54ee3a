using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;
using static Klavern.CoursePlan;

namespace Klavern;

/// <summary>The floodlights of a night race, and the pools of light that they are taken to throw.</summary>
internal static class FloodlightMaker
{
    private const int Masts = 26;
    private const float Spacing = Lap / Masts, Height = 27;

    /// <summary>How much of the floodlight reaches a place, from 0 to 1.</summary>
    public static float ShareAt(Vector3 place)
    {
        float pools = 0.88f + 0.12f * MathF.Cos(MathF.Tau * Locate(place).S / Spacing), away = FromTrack(place);
        return pools * Curves.Smooth(170, 70, away) / (1 + away * away / 1300);
    }

    public static SceneryBuilder Build()
    {
        var build = new SceneryBuilder();
        for (int mast = 0; mast < Masts; mast++)
        {
            float s = mast * Spacing, outwards = s < Straight ? 52 : 47;
            while (FromTrack(PathPoint(s, outwards)) < 14 || IsInGateWay(PathPoint(s, outwards), margin: 2)) outwards += 5;
            Vector3 foot = PathPoint(s, outwards), away = PathPoint(s, outwards + 1) - foot;
            if (foot.X < 0 && foot.Z is > StandMaker.From and < StandMaker.To) foot.Y = StandMaker.Eaves;
            build.At(foot, float.RadiansToDegrees(MathF.Atan2(away.X, away.Z)), () => AddMast(build, foot.Y > 0 ? Height / 2 : Height));
        }
        return build;
    }

    /// <summary>A mast with its lamps, which shine towards -Z.</summary>
    private static void AddMast(SceneryBuilder build, float height)
    {
        // Slim and dark: in white it would be the brightest thing behind the runners.
        build.With(CourseTones.DarkGreen).Lathe(Vector3.Zero, 6, [new(0.24f, -0.1f), new(0.14f, height)]);
        build.With(CourseTones.Steel).Box(new(-2.8f, height - 1.3f, -0.2f), new(2.8f, height + 1.3f, 0.3f));
        for (int lamp = 0; lamp < 8; lamp++)
        {
            var middle = new Vector3(lamp % 4 * 1.35f - 2.02f, height + lamp / 4 * 1.25f - 0.62f, -0.5f);
            Halo(build, middle, 1.1f, Color.White);
        }
        Halo(build, new Vector3(0, height, -1), 15, new Color(0.42f, 0.46f, 0.55f));
    }

    private static void Halo(SceneryBuilder build, Vector3 middle, float radius, Color glow)
    {
        build.With(glow, Coating.Halo).Card([Corner(-1, -1), Corner(1, -1), Corner(1, 1), Corner(-1, 1)]);

        MeshVertex Corner(float side, float up) =>
            new(middle + Vector3.UnitY * up * radius, Vector3.UnitY, new Vector2(side, up), glow) { Side = side * radius / Trees.FarthestSide };
    }
}
