using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Spectators, each a billboard.</summary>
internal static class CrowdMaker
{
    /// <summary>The width of the widest spectator, as the shader of people draws it.</summary>
    private const float FarthestSide = 1;

    /// <param name="light">Less than 1 under a roof, where nobody opens an umbrella.</param>
    public static void Person(this SceneryBuilder build, Vector3 foot, float light = 1)
    {
        int figure = build.Random.Next(PeoplePicture.Figures), facing = build.OneOf(-1, 1);
        float height = PeoplePicture.CardHeight * build.Between(0.9f, 1.06f);
        // The shader reads from the normal when this one joins in the cheering, whether rain reaches him, and in which beat he jumps.
        var temper = new Vector3(build.Between(0, 1), light < 1 ? 0 : 1, build.Between(0, 1));
        var tone = Color.White.Times(light * build.Between(0.88f, 1));
        build.With(tone, Coating.People).Card([Corner(-1, 0), Corner(1, 0), Corner(1, 1), Corner(-1, 1)]);

        MeshVertex Corner(float side, float up) =>
            new(foot + Vector3.UnitY * (up * height - 0.1f), temper, PeoplePicture.Uv(figure, side * facing, up), tone)
            { Side = side * height / 4 / FarthestSide };
    }

    /// <summary>People on level ground between two corners, in groups, and thickest along the first corner's x, where the view is.</summary>
    public static void Throng(this SceneryBuilder build, Vector3 front, Vector3 back, int count)
    {
        for (int i = 0; i < count; i++)
        {
            var foot = front with { X = float.Lerp(front.X, back.X, MathF.Pow(build.Between(0, 1), 2.5f)), Z = build.Between(front.Z, back.Z) };
            if (Noise.Value(foot * 0.12f) > build.Between(0.05f, 0.45f) && !CoursePlan.IsInGateWay(foot, margin: 2)) build.Person(foot);
        }
    }
}
