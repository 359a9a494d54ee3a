using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// How a surface looks: a shader by name and what it asks for. Renderers may share one material; a change
/// then shows on all of them. Textures belong to whoever made them.
/// </summary>
public sealed class Material(string shader = Shaders.Lit)
{
    private readonly Dictionary<string, float> _numbers = [];
    private readonly Dictionary<string, Color> _colors = [];
    private readonly Dictionary<string, Texture?> _textures = [];

    private static int _made;
    private int _changes;

    /// <summary>In the order of making.</summary>
    internal int Number { get; } = Interlocked.Increment(ref _made);

    public string Shader { get; set { field = value; _changes++; } } = shader;
    public Color Color { get; set { field = value; _changes++; } } = Color.White;
    public Texture? MainTexture { get; set { field = value; _changes++; } }

    /// <summary>How often the main texture repeats; a negative number mirrors it.</summary>
    public Vector2 TextureScale { get; set; } = Vector2.One;
    public Vector2 TextureOffset { get; set; }

    /// <summary>No backface culling: draws the inner side too, as of cloth, hair and leaves.</summary>
    public bool IsTwoSided { get; set; }

    /// <summary>Blends with what lies behind; drawn after all solid things, the farthest first.</summary>
    public bool IsTransparent { get; set; }

    public void SetNumber(string name, float value) { _numbers[name] = value; _changes++; }
    public void SetColor(string name, Color value) { _colors[name] = value; _changes++; }
    public void SetTexture(string name, Texture? value) { _textures[name] = value; _changes++; }

    public float? GetNumber(string name) => _numbers.TryGetValue(name, out float value) ? value : null;
    public Color? GetColor(string name) => _colors.TryGetValue(name, out var value) ? value : null;
    public Texture? GetTexture(string name) => _textures.GetValueOrDefault(name);

    internal IEnumerable<Texture> Textures => _textures.Values.Append(MainTexture).OfType<Texture>();

    /// <summary>Another number whenever the material or a picture in it looks different from before.</summary>
    internal int State
    {
        get
        {
            int state = HashCode.Combine(Number, _changes, MainTexture?.Version);
            foreach (var texture in _textures.Values) state = HashCode.Combine(state, texture?.Version);
            return state;
        }
    }

    /// <summary>A private copy, for a renderer that must not change the others.</summary>
    public Material Copy()
    {
        var copy = new Material(Shader)
        {
            Color = Color, MainTexture = MainTexture, TextureScale = TextureScale, TextureOffset = TextureOffset,
            IsTwoSided = IsTwoSided, IsTransparent = IsTransparent,
        };
        foreach (var (name, value) in _numbers) copy._numbers[name] = value;
        foreach (var (name, value) in _colors) copy._colors[name] = value;
        foreach (var (name, value) in _textures) copy._textures[name] = value;
        return copy;
    }
}
