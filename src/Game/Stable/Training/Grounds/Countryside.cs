using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>What lies around the sets of the training films.</summary>
internal static class Countryside
{
    public static readonly Color MeadowTone = new(0.78f, 0.84f, 0.70f);

    /// <summary>A meadow between two corners in x and z, just below the going.</summary>
    public static void Meadow(this SceneryBuilder build, Vector2 min, Vector2 max)
    {
        const int cuts = 40;
        build.With(MeadowTone, Coating.Lawn).Grid(cuts, cuts, (i, j) =>
        {
            var at = Vector2.Lerp(min, max, new Vector2(i, j) / cuts);
            return new(new Vector3(at.X, -0.08f, at.Y), Vector3.UnitY);
        });
    }

    /// <summary>Woods in half a ring on the side that the cameras look at, so that none sees the meadow end.</summary>
    public static void Woods(this SceneryBuilder build)
    {
        for (float angle = -0.3f; angle < MathF.PI + 0.3f; angle += 0.02f)
        {
            var foot = new Vector3(MathF.Sin(angle) * 0.6f, 0, MathF.Cos(angle)) * build.Between(480, 560) - Vector3.UnitY * 2;
            var tree = new Tree(build.OneOf(TreeKind.Oak, TreeKind.Chestnut, TreeKind.Lime, TreeKind.Fir), foot,
                build.Between(15, 23))
            { Tint = Color.White.WithAlpha(0) };
            build.With(Color.White, Coating.Trees).Card(Trees.CornersOf(tree));
        }
    }
}
