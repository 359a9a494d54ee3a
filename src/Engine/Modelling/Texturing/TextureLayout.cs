using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// The UV layout: where a symmetric body lies on its texture. The right side fills the half with v below 0.5; the left side is the same layout
/// shifted by 0.5, so (u, v) and (u, v + 0.5) are mirrored places.
/// </summary>
public sealed class TextureLayout
{
    private readonly Chart[] _charts;

    private TextureLayout(Chart[] charts) => _charts = charts;

    /// <summary>How many charts the right side has.</summary>
    public int ChartCount => _charts.Length;

    /// <param name="padding">Free space around every chart, as a share of the texture's width.</param>
    /// <param name="regionOf">Charts never reach from one region into another.</param>
    /// <param name="densityOf">How much finer than usual a region is drawn.</param>
    public static TextureLayout Unfold(Hull right, float padding, Func<Vector3, int> regionOf, Func<int, float> densityOf)
    {
        List<List<int>> cut = ChartCutter.Cut(right, regionOf);
        Chart[] charts = [.. cut.Select(triangles => Flatten(right, triangles, densityOf(regionOf(right.Centre(triangles[0])))))];
        List<FlatTriangle>[] shapes = [.. cut.Select((triangles, i) => triangles.ConvertAll(triangle => new FlatTriangle(
            charts[i].Locate(right.Places[right.Corners[triangle * 3]]),
            charts[i].Locate(right.Places[right.Corners[triangle * 3 + 1]]),
            charts[i].Locate(right.Places[right.Corners[triangle * 3 + 2]]))))];
        (float scale, Vector2[] at, int[] turns) = ChartPacker.Pack(shapes, padding);
        return new TextureLayout([.. charts.Select((chart, i) => chart.Place(scale, at[i], turns[i]))]);
    }

    /// <summary>The texture coordinates of a place on the given chart; any place near the chart will do.</summary>
    public Vector2 Locate(int chart, Vector3 place)
    {
        if (chart < _charts.Length)
            return _charts[chart].Locate(place);
        return _charts[chart - _charts.Length].Locate(place * new Vector3(-1, 1, 1)) + new Vector2(0, 0.5f);
    }

    /// <summary>Lays a chart flat: looks at its triangles along their mean normal, turned so that their box is smallest.</summary>
    private static Chart Flatten(Hull surface, List<int> triangles, float density)
    {
        Vector3 sum = Vector3.Zero;
        foreach (int triangle in triangles)
            sum += surface.FaceNormal(triangle);
        Vector3 facing = Vector3.Normalize(sum);
        if (triangles.Any(triangle => Vector3.Dot(surface.FaceNormal(triangle), facing) < 0.12f))
            facing = MainAxis(facing);
        Vector3 across = Vector3.Normalize(Vector3.Cross(MathF.Abs(facing.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitZ, facing));
        Vector3 up = Vector3.Cross(facing, across);
        float smallest = float.MaxValue;
        Chart best = default;
        for (int step = 0; step < 18; step++)
        {
            (float sin, float cos) = MathF.SinCos(step * 5 * MathF.PI / 180);
            var chart = new Chart((across * cos + up * sin) * density, (up * cos - across * sin) * density, Vector2.Zero);
            (Vector2 low, Vector2 high) = BoxOf(surface, triangles, chart);
            float area = (high.X - low.X) * (high.Y - low.Y);
            if (area >= smallest)
                continue;
            smallest = area;
            best = chart with { Offset = -low };
        }
        return best;
    }

    private static (Vector2 Low, Vector2 High) BoxOf(Hull surface, List<int> triangles, Chart chart)
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (int triangle in triangles)
        {
            for (int k = 0; k < 3; k++)
            {
                Vector2 point = chart.Locate(surface.Places[surface.Corners[triangle * 3 + k]]);
                low = Vector2.Min(low, point);
                high = Vector2.Max(high, point);
            }
        }
        return (low, high);
    }

    private static Vector3 MainAxis(Vector3 direction)
    {
        Vector3 size = Vector3.Abs(direction);
        if (size.X >= size.Y && size.X >= size.Z)
            return new Vector3(MathF.Sign(direction.X), 0, 0);
        return size.Y >= size.Z ? new Vector3(0, MathF.Sign(direction.Y), 0) : new Vector3(0, 0, MathF.Sign(direction.Z));
    }

    private readonly record struct Chart(Vector3 Across, Vector3 Up, Vector2 Offset)
    {
        public Vector2 Locate(Vector3 place) => new Vector2(Vector3.Dot(place, Across), Vector3.Dot(place, Up)) + Offset;

        public Chart Place(float scale, Vector2 at, int turns)
        {
            Chart turned = this;
            for (int i = 0; i < turns; i++)
                turned = new Chart(-turned.Up, turned.Across, new Vector2(-turned.Offset.Y, turned.Offset.X));
            return new Chart(turned.Across * scale, turned.Up * scale, turned.Offset * scale + at);
        }
    }
}
