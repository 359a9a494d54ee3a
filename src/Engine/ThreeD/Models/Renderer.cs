namespace Klavern.Engine;

public enum ShadowCasting { Off, On, Only }

/// <summary>
/// Draws something in the world: one material for each part of its mesh. Read <see cref="Materials"/>, change it
/// and write it back, or change a material that is shared on purpose.
/// </summary>
public abstract class Renderer : Component
{
    public List<Material> Materials { get; set; } = [];

    /// <summary>The first material.</summary>
    public Material? Material
    {
        get => Materials.Count > 0 ? Materials[0] : null;
        set
        {
            if (value == null) return;
            if (Materials.Count == 0) Materials.Add(value);
            else Materials[0] = value;
        }
    }

    /// <summary>
    /// Solid things with a higher number are drawn later. Walls and landscapes, which nearer things hide in part, are
    /// cheaper then.
    /// </summary>
    public int Order;

    public ShadowCasting Shadows = ShadowCasting.On;
    public bool TakesShadows = true;

    /// <summary>
    /// Level of detail: drawn only while the thing's height fills between these shares of the picture. The levels are renderers with neighbouring
    /// ranges.
    /// </summary>
    public float SmallestShare;
    public float LargestShare = float.PositiveInfinity;

    /// <summary>Around all that is drawn, in the world.</summary>
    public abstract Ball Bounds { get; }

    internal abstract ShaderForm Form { get; }
    internal abstract Mesh? DrawnMesh { get; }

    /// <summary>Done when workers have painted all textures below that node, so that its first picture holds no frame up.</summary>
    public static Task PaintAhead(Node root) =>
        !GameWindow.IsOpen ? Task.CompletedTask : Task.WhenAll(root.GetComponentsInChildren<Renderer>(includeInactive: true)
        .SelectMany(renderer => renderer.Materials).SelectMany(material => material?.Textures ?? []).Distinct().Select(texture => texture.PaintAhead()));

    /// <summary>Before the drawing of a picture in which the thing shows.</summary>
    internal virtual void PrepareToDraw() { }

    /// <summary>Hands the program where the thing stands.</summary>
    internal abstract void Place(ShaderProgram program);

    internal virtual void DrawPart(Mesh mesh, int part) => mesh.DrawPart(part);

    protected override void OnEnabled() => SceneRenderer.Renderers.Add(this);
    protected override void OnDisabled() => SceneRenderer.Renderers.Remove(this);
}
