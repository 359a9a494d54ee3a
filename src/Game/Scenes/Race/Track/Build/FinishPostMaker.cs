using System.Numerics;
using Klavern.Engine;
using static Klavern.CourseTones;

namespace Klavern;

/// <summary>The winning post with its mirror, in a golden horseshoe among flowers. It faces -Z, where its line crosses the track.</summary>
internal static class FinishPostMaker
{
    public static SceneryBuilder Build()
    {
        var build = new SceneryBuilder(isFixed: false);
        build.With(White).Box(new(-0.36f, 0, 0), new(0.36f, 4.3f, 0.4f)).Tube(0.09f, 6, new(0, 4, 0.2f), new(0, 5.9f, 0.2f));
        build.With(White).Grid(1, 4, (i, j) => new(new Vector3(i * 0.44f - 0.22f, 0.9f + j * 0.8f, -0.02f), -Vector3.UnitZ,
            Tone: Color.Lerp(Glass, new Color(0.62f, 0.76f, 0.9f), j / 4f + i * 0.2f)));
        build.With(Red).Tube(0.17f, 8, Arc(new Vector3(0, 6.55f, 0.2f), new Vector2(0.62f), 0, 375));
        build.With(White).Lathe(new Vector3(0, 6.55f, 0.2f), 16, [new(0, -0.06f), new(0.6f, -0.05f), new(0.6f, 0.05f), new(0, 0.06f)],
            Angles.FromEuler(new Vector3(90, 0, 0)));
        build.With(Gold).Tube(0.24f, 8, Arc(new Vector3(0, 2.3f, 0.45f), new Vector2(1.75f, 2.45f), -62, 242));
        build.With(Green).Tube(0.2f, 6, Arc(new Vector3(0, 2.3f, 0.6f), new Vector2(2.08f, 2.75f), -58, 238));
        build.With(White).Box(new(-1.75f, 4.75f, 0), new(1.75f, 5.65f, 0.3f));
        build.With(Color.White, Coating.Sign).Panel(new(0, 5.2f, -0.02f), Vector3.UnitX * 1.68f, Vector3.UnitY * 0.38f, SignPicture.Finish)
            .Panel(new(0, 5.2f, 0.32f), -Vector3.UnitX * 1.68f, Vector3.UnitY * 0.38f, SignPicture.Finish);
        build.With(Blossoms[0], Coating.Foliage).Hedge(t => new Vector3(-3.2f + 6.4f * t, 0, -0.4f), 6.4f, 1.3f, 0.65f);
        build.With(Blossoms[2], Coating.Foliage).Hedge(t => new Vector3(-4.2f + 8.4f * t, 0, 1.2f), 8.4f, 1.5f, 1.05f);
        build.With(White.Times(0.85f), Coating.Path)
            .Face(Vector3.UnitY, new(-0.13f, 0.02f, -2), new(0.13f, 0.02f, -2), new(0.13f, 0.02f, -27), new(-0.13f, 0.02f, -27));
        return build;
    }

    private static Vector3[] Arc(Vector3 middle, Vector2 radii, float from, float to) =>
        [.. Enumerable.Range(0, 25).Select(i => float.DegreesToRadians(float.Lerp(from, to, i / 24f)))
            .Select(turn => middle + new Vector3(MathF.Cos(turn) * radii.X, MathF.Sin(turn) * radii.Y, 0))];
}
