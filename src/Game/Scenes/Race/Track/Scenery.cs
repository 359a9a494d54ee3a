using Klavern.Engine;

namespace Klavern;

/// <summary>Shows one of the sets of <see cref="CourseModel"/> where its node stands. Without a window it shows nothing.</summary>
public sealed class Scenery : Component
{
    /// <summary>The meshes in the graphics memory. They are kept for good: every race sets up the same few things again.</summary>
    private static readonly Dictionary<string, (Coating Coating, Mesh Mesh)[]> Uploaded = [];

    public string Set = "";

    /// <summary>
    /// Whether the scenery throws a real shadow. The one shadow map is for the runners; scenery has painted shadows, unless it stands among them.
    /// </summary>
    public ShadowCasting Shadows = ShadowCasting.Off;

    protected override void OnCreate()
    {
        if (!GameWindow.IsOpen) return;
        if (!Uploaded.TryGetValue(Set, out var pieces))
            pieces = Uploaded[Set] = [.. CourseModel.Set(Set).Select(piece => (piece.Coating, new Mesh(Set, piece.Vertices, piece.Indices)))];
        foreach (var (coating, mesh) in pieces)
        {
            var node = new Node(coating.ToString(), Node) { Layer = RenderLayer.TrackStatic, Tag = coating == Coating.Going ? Racecourse.TrackTag : "" };
            node.AddComponent(new MeshRenderer
            {
                Mesh = mesh, Materials = [CourseMaterials.Of(coating)], Order = 1 + (int)coating, Shadows = Shadows,
                TakesShadows = coating is Coating.Going or Coating.Dirt or Coating.Turf or Coating.Sand or Coating.Verge,
                Margin = coating switch { Coating.Trees or Coating.Halo => Trees.FarthestSide / 2, Coating.People => 1, _ => 0 },
            });
        }
    }
}
