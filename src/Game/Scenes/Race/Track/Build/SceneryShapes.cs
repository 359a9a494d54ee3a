using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The plain shapes that everything on the racecourse is put together from.</summary>
internal static class SceneryShapes
{
    /// <summary>How high painted shadows lie: just above every kind of ground.</summary>
    private const float ShadowHeight = 0.03f;

    /// <summary>Four corners in a ring, seen from the side that <paramref name="outwards"/> points to; the last two may be the same.</summary>
    public static SceneryBuilder Face(this SceneryBuilder build, Vector3 outwards, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var normal = Vector3.Normalize(Vector3.Cross(c - a, d - b));
        if (Vector3.Dot(normal, outwards) < 0) normal = -normal;
        return build.Grid(1, 1, (i, j) => new(j == 0 ? (i == 0 ? a : b) : (i == 0 ? d : c), normal));
    }

    /// <summary>A rectangle with an area of a picture; right and up reach from its middle to its edges, as the viewer sees them.</summary>
    public static SceneryBuilder Panel(this SceneryBuilder build, Vector3 middle, Vector3 right, Vector3 up, (Vector2 Min, Vector2 Max) area) =>
        build.Grid(1, 1, (i, j) => new(middle + right * (2 * i - 1) - up * (2 * j - 1), Vector3.Normalize(Vector3.Cross(up, right)),
            Vector2.Lerp(area.Min, area.Max, new Vector2(i, j))));

    /// <summary>Four clad walls around a middle, from one height to another; a cladding repeats about every so many units.</summary>
    public static SceneryBuilder Walls(this SceneryBuilder build, Vector2 half, float from, float to, Cladding cladding, float repeatsEvery)
    {
        for (int side = 0; side < 4; side++)
        {
            var (along, away) = side % 2 == 0 ? (half.X, half.Y) : (half.Y, half.X);
            var area = WallPicture.Area(cladding, MathF.Round(2 * along / repeatsEvery));
            build.At(Vector3.Zero, side * 90, () =>
                build.Panel(new Vector3(0, (from + to) / 2, -away), Vector3.UnitX * along, Vector3.UnitY * (to - from) / 2, area));
        }
        return build;
    }

    public static SceneryBuilder Box(this SceneryBuilder build, Vector3 corner, Vector3 opposite)
    {
        var (middle, half) = ((corner + opposite) / 2, Vector3.Abs(opposite - corner) / 2);
        foreach (var outwards in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
        {
            if (outwards.Y < 0 && middle.Y <= half.Y) continue;
            Vector3 u = new(outwards.Y, outwards.Z, outwards.X), v = Vector3.Cross(outwards, u);
            build.Grid(1, 1, (i, j) => new(middle + (outwards + u * (2 * i - 1) + v * (2 * j - 1)) * half, outwards));
        }
        return build;
    }

    /// <summary>A box with round edges: padding.</summary>
    public static SceneryBuilder Cushion(this SceneryBuilder build, Vector3 corner, Vector3 opposite)
    {
        var (middle, half) = ((corner + opposite) / 2, Vector3.Abs(opposite - corner) / 2);
        float round = MathF.Min(half.X, MathF.Min(half.Y, half.Z));
        return build.Grid(8, 3, (i, j) =>
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / 8);
            var normal = j is 0 or 3 ? new Vector3(cos * 1e-3f, 1 - j / 1.5f, sin * 1e-3f) : Vector3.Normalize(new Vector3(cos, 0.75f - j * 0.5f, sin));
            return new(middle + Vector3.CopySign(half - new Vector3(round), normal) + normal * round, normal);
        });
    }

    /// <summary>A tube through the points, which lie in one plane or nearly so.</summary>
    public static SceneryBuilder Tube(this SceneryBuilder build, float radius, int sides, params Vector3[] points)
    {
        var bend = Vector3.Cross(points[1] - points[0], points[^1] - points[0]);
        var first = Vector3.Normalize(points[1] - points[0]);
        var aside = Vector3.Normalize(bend.Length() > 0.01f ? bend : Vector3.Cross(first, MathF.Abs(first.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        return build.Grid(sides, points.Length - 1, (i, j) =>
        {
            var along = Vector3.Normalize(points[Math.Min(j + 1, points.Length - 1)] - points[Math.Max(j - 1, 0)]);
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / sides);
            var normal = aside * cos + Vector3.Cross(along, aside) * sin;
            return new(points[j] + normal * radius, normal);
        });
    }

    /// <summary>A shape turned about the upright through its foot, or about another axis; the outline runs upwards, as (radius, height).</summary>
    public static SceneryBuilder Lathe(this SceneryBuilder build, Vector3 foot, int sides, Vector2[] outline, Quaternion? tilt = null) =>
        build.Grid(sides, outline.Length - 1, (i, j) =>
        {
            var slope = Vector2.Normalize(outline[Math.Min(j + 1, outline.Length - 1)] - outline[Math.Max(j - 1, 0)]);
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / sides);
            var turn = tilt ?? Quaternion.Identity;
            return new(foot + Vector3.Transform(new Vector3(cos * outline[j].X, outline[j].Y, sin * outline[j].X), turn),
                Vector3.Transform(new Vector3(cos * slope.Y, -slope.X, sin * slope.Y), turn));
        });

    public static SceneryBuilder Ball(this SceneryBuilder build, Vector3 middle, float radius) =>
        build.Lathe(middle, 18, [.. Enumerable.Range(0, 11).Select(i => new Vector2(MathF.Sin(i * MathF.PI / 10), -MathF.Cos(i * MathF.PI / 10)) * radius)]);

    /// <summary>A lumpy bank of leaves along a line. The tone is that of its blossoms, or of its young shoots.</summary>
    public static void Hedge(this SceneryBuilder build, Func<float, Vector3> line, float length, float width, float height)
    {
        Vector2[] outline = [new(-1, -0.05f), new(-0.95f, 0.72f), new(-0.5f, 1), new(0.5f, 1), new(0.95f, 0.72f), new(1, -0.05f)];
        int steps = Math.Max(3, (int)(length / 2.5f));
        build.Grid(outline.Length - 1, steps + 2, (i, j) =>
        {
            float along = Math.Clamp(j - 1, 0, steps) / (float)steps;
            int end = j == 0 ? -1 : j == steps + 2 ? 1 : 0;
            Vector3 ahead = Vector3.Normalize(line(along + 0.001f) - line(along)), aside = Vector3.Cross(Vector3.UnitY, ahead);
            var offset = aside * outline[i].X * width / 2 + Vector3.UnitY * outline[i].Y * height;
            offset *= 1 + (Noise.Value((line(along) + offset) * 0.9f) - 0.5f) * 0.3f / height;
            if (end != 0) offset = offset with { Y = -0.1f } * 0.9f + ahead * end * width * 0.12f;
            var normal = Vector3.Normalize(aside * outline[i].X + Vector3.UnitY * (outline[i].Y * 1.5f - 0.6f) + ahead * end);
            float around = outline[i].X * width / 2 + MathF.Sign(outline[i].X) * (1 - outline[i].Y) * height;
            return new(line(along) + offset, normal, new Vector2(along * length + end * height, around) / 4, build.Tone.Times(build.Between(0.78f, 1.05f)));
        });
    }

    public static void Tree(this SceneryBuilder build, TreeKind kind, Vector3 foot, float height)
    {
        float light = build.Between(0.82f, 1);
        var tree = new Tree(kind, foot - Vector3.UnitY * 0.15f, height)
        { Tint = new Color(light * build.Between(0.88f, 1), light, light * build.Between(0.85f, 1)) };
        build.With(Color.White, Coating.Trees).Card(Trees.CornersOf(tree));
        if (CoursePlan.FromTrack(foot) > 130) return;
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, CoursePlan.TowardsSun)) * height / 2 * TreePicture.WidthOf(kind);
        var back = CoursePlan.TowardsSun with { Y = 0 } * height * 0.2f;
        build.With(Color.White, Coating.TreeShadow).Grid(1, 1, (i, j) =>
            new(OnGround(foot + Vector3.UnitY * height * j) + aside * (2 * i - 1) + back * (1 - j), Vector3.UnitY, TreePicture.Uv(kind, 2 * i - 1, j)));
    }

    /// <summary>The painted shadow of a rod, which is given in the world.</summary>
    public static void RodShadow(this SceneryBuilder build, Vector3 from, Vector3 to, float width)
    {
        (from, to) = (OnGround(from), OnGround(to));
        var aside = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, to - from)) * width / 2;
        build.With(Color.White, Coating.Shadow).Face(Vector3.UnitY, from - aside, from + aside, to + aside, to - aside);
    }

    /// <summary>A pole with a flag that flies towards +Z.</summary>
    public static void Flagpole(this SceneryBuilder build, Vector3 foot, float height, Color cloth)
    {
        var top = foot + Vector3.UnitY * height;
        build.With(CourseTones.White).Tube(0.1f, 4, foot, top);
        build.With(cloth, Coating.Flag)
            .Panel(top + new Vector3(0.5f, -1.2f, 1.6f), new Vector3(0.5f, 0, 1.6f), Vector3.UnitY * 1.2f, (Vector2.Zero, Vector2.One));
    }

    private static Vector3 OnGround(Vector3 place) => (place - CoursePlan.TowardsSun * (place.Y / CoursePlan.TowardsSun.Y)) with { Y = ShadowHeight };
}
