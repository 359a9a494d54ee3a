using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// A symmetric body made from a distance field: several levels of detail that share one texture layout,
/// and the map of what lies under each texel.
/// </summary>
public sealed class Sculpture
{
    private Sculpture(DistanceField field, TextureLayout layout, Hull[] levels, SurfaceMap map)
    {
        Field = field;
        Layout = layout;
        Levels = levels;
        Map = map;
    }

    public DistanceField Field { get; }
    public TextureLayout Layout { get; }

    /// <summary>The whole body, finest first.</summary>
    public IReadOnlyList<Hull> Levels { get; }

    public SurfaceMap Map { get; }

    public static Sculpture Make(DistanceField field, SculptureSettings settings)
    {
        Hull surface = SurfaceNets.Extract(field, settings.Cell);
        settings.OnDone(0.2f);
        var collapse = new EdgeCollapse(surface, settings.Importance);
        Hull finest = collapse.ReduceTo(settings.Triangles[0] / 2);
        finest.SnapTo(field);
        settings.OnDone(0.15f);
        TextureLayout layout = TextureLayout.Unfold(finest, settings.Padding / settings.TextureSize, settings.RegionOf, settings.DensityOf);
        Task<SurfaceMap> map = Task.Run(() => SurfaceMap.Bake(finest, layout, field, settings.TextureSize, share => settings.OnDone(share * 0.65f)));
        var levels = new List<Hull> { finest };
        var further = new EdgeCollapse(finest, settings.Importance);
        foreach (int triangles in settings.Triangles.Skip(1))
        {
            Hull level = further.ReduceTo(triangles / 2);
            level.SnapTo(field);
            levels.Add(level);
        }
        return new Sculpture(field, layout, [.. levels.Select(level => level.Mirrored(layout.ChartCount))], map.Result);
    }
}

public sealed record SculptureSettings
{
    /// <summary>Edge length of the first, fine mesh in metres.</summary>
    public required float Cell { get; init; }

    /// <summary>Triangles of the whole body at each level of detail, finest first.</summary>
    public required int[] Triangles { get; init; }

    public required int TextureSize { get; init; }

    /// <summary>Free texels around each chart.</summary>
    public float Padding { get; init; } = 3.5f;

    /// <summary>Which places deserve more triangles; 1 is usual.</summary>
    public Func<Vector3, float> Importance { get; init; } = _ => 1;

    /// <summary>Texture charts never reach from one region into another.</summary>
    public Func<Vector3, int> RegionOf { get; init; } = _ => 0;

    /// <summary>Which regions deserve more texels; 1 is usual.</summary>
    public Func<int, float> DensityOf { get; init; } = _ => 1;

    /// <summary>Hears each share of the work that is done, on any thread; all together make 1.</summary>
    public Action<float> OnDone { get; init; } = _ => { };
}
