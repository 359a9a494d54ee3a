using System.Globalization;
using System.Text.Json;

namespace Klavern.Engine;

/// <summary>
/// The look of the interface, read from one file: colours, text roles, surfaces and measures, all by name.
/// A colour is "#rrggbb", "#rrggbbaa", the name of another colour, or the path of a value elsewhere in the file.
/// </summary>
public sealed class Theme
{
    private readonly JsonElement _file;
    private readonly Dictionary<string, Color> _colors = [];
    private readonly Dictionary<string, TextRole> _roles = [];
    private readonly Dictionary<(string Style, string State), Surface> _surfaces = [];
    private static Theme? _current;

    private Theme(JsonElement file) => _file = file;

    public static Theme Current
    {
        get => _current ??= Parse(File.ReadAllText(ContentFolder.File("theme.json")));
        set
        {
            _current = value;
            Canvas.Invalidate();
        }
    }

    /// <summary>Reads the file again at the next use.</summary>
    public static void Reload()
    {
        _current = null;
        Canvas.Invalidate();
    }

    public static Theme Parse(string json) => new(JsonSerializer.Deserialize<JsonElement>(json));

    /// <summary>A value by path: <c>Number("control.toggle.width")</c>, <c>Number("space.4")</c>.</summary>
    public float Number(string path) =>
        Find(path) is { ValueKind: JsonValueKind.Number } value ? value.GetSingle() : throw Missing("number", path);

    /// <summary>A text by path, such as the icon of a currency: <c>Name("currency.cash.icon")</c>.</summary>
    public string Name(string path) =>
        Find(path) is { ValueKind: JsonValueKind.String } value ? value.GetString()! : throw Missing("name", path);

    public bool Has(string path) => Find(path) != null;

    /// <summary>The names below a path: all grades, all text roles.</summary>
    public IEnumerable<string> NamesIn(string path) => Find(path)?.EnumerateObject().Select(entry => entry.Name) ?? [];

    public Color Color(string name)
    {
        if (_colors.TryGetValue(name, out var known)) return known;
        if (name.StartsWith('#')) return _colors[name] = ParseHex(name);
        string text = Find("color." + name)?.GetString() ?? (name.Contains('.') ? Name(name) : throw Missing("colour", name));
        return _colors[name] = Color(text);
    }

    /// <summary>The shade of a colour that can be read on ink, where it has one; on paper the colour itself.</summary>
    public Color Color(string name, bool isOnInk) =>
        isOnInk && OnInk.GetValueOrDefault(name) is { } shade ? Color(shade) : Color(name);

    private Dictionary<string, string> OnInk => field ??= NamesIn("color")
        .Where(name => name.EndsWith("-on-ink", StringComparison.Ordinal))
        .ToDictionary(name => name[..^"-on-ink".Length]);

    /// <summary>
    /// Code and old texts colour words in plain red, white or green. On a panel they take the theme's shade of it that can be
    /// read there; other colours stay as they are.
    /// </summary>
    internal Color Readable(Color color, Surface? ground) =>
        FixedColors.TryGetValue(color.WithAlpha(1), out var shades)
            ? (ground?.IsInk ?? true ? shades.Ink : shades.Paper).WithAlpha(color.A)
            : color;

    /// <summary>The theme's shade for a plate, such as a button's, that code wants in that colour.</summary>
    public Color Plate(Color color)
    {
        string? name = NamesIn("code-colours")
            .FirstOrDefault(name => Has($"code-colours.{name}.plate") && ParseHex(Name($"code-colours.{name}.number")) == color);
        return name == null ? color : Color($"code-colours.{name}.plate");
    }

    private Dictionary<Color32, (Color Paper, Color Ink)> FixedColors => field ??= NamesIn("code-colours")
        .Where(name => Has($"code-colours.{name}.number"))
        .ToDictionary(name => (Color32)ParseHex(Name($"code-colours.{name}.number")),
            name => (Color(Name($"code-colours.{name}.paper")), Color(Name($"code-colours.{name}.ink"))));

    public TextRole Role(string name)
    {
        if (_roles.TryGetValue(name, out var known)) return known;
        var role = Find("type." + name) ?? throw Missing("text role", name);
        var font = Find("font." + role.GetProperty("font").GetString())!.Value;
        float size = role.GetProperty("size").GetSingle() * NumberIn(font, "scale", 1);
        return _roles[name] = new TextRole(
            Size: size,
            LineHeight: role.GetProperty("line").GetSingle(),
            Weight: NumberIn(role, "weight", font.GetProperty("weight").GetSingle()),
            Width: font.GetProperty("width").GetSingle(),
            Tracking: NumberIn(role, "track", 0) * size,
            IsUpperCase: role.TryGetProperty("case", out _),
            IsTabular: role.TryGetProperty("tabular", out var tabular) && tabular.GetBoolean());
    }

    public bool HasSurface(string style) => SurfaceEntry(style) != null;

    /// <summary>A state that the style doesn't describe looks like "rest".</summary>
    public Surface Surface(string style, string state = "rest")
    {
        if (_surfaces.TryGetValue((style, state), out var known)) return known;
        var entry = SurfaceEntry(style) ?? throw Missing("surface", style);
        if (entry.TryGetProperty(state, out var stated) || entry.TryGetProperty("rest", out stated)) entry = stated;
        return _surfaces[(style, state)] = ReadSurface(entry, isButton: Find("button." + style) != null);
    }

    private JsonElement? SurfaceEntry(string style) => Find("panel." + style) ?? Find("surface." + style) ?? Find("button." + style);

    private Surface ReadSurface(JsonElement entry, bool isButton)
    {
        float sink = NumberIn(entry, "sink", 0);
        var text = ColorIn(entry, "text") ?? Color("text");
        return new Surface
        {
            Fill = entry.TryGetProperty("fill", out var fill) ? ReadFill(fill) : [],
            Line = ColorIn(entry, "line"),
            LineWidth = NumberIn(entry, "line-width", Number("stroke.hair")),
            Edge = ColorIn(entry, "edge"),
            EdgeHeight = isButton ? Number("button.metrics.edge") - sink : 0,
            Sink = sink,
            Shine = ColorIn(entry, "shine"),
            Radius = Measure(entry, "radius", "radius", isButton ? Number("radius.control") : 0),
            Shadow = ReadShadow(TextIn(entry, "shadow") ?? (isButton && sink == 0 ? "control" : "none")),
            Pad = NumberIn(entry, "pad", isButton ? Number("button.metrics.pad") : 0),
            Text = text,
            HasText = entry.TryGetProperty("text", out _),
            IsInk = (text.R + text.G + text.B) / 3 > 0.5f,
        };
    }

    private Color[] ReadFill(JsonElement fill) =>
        fill.ValueKind == JsonValueKind.Array ? [.. fill.EnumerateArray().Select(color => Color(color.GetString()!))] : [Color(fill.GetString()!)];

    private ShadowLayer[] ReadShadow(string name) =>
    [
        .. Find("shadow." + name)!.Value.EnumerateArray().Select(layer =>
            new ShadowLayer(layer.GetProperty("y").GetSingle(), layer.GetProperty("blur").GetSingle(), Color(layer.GetProperty("color").GetString()!))),
    ];

    /// <summary>A number, or the name of one in a table of the theme.</summary>
    private float Measure(JsonElement entry, string property, string table, float fallback) =>
        !entry.TryGetProperty(property, out var value) ? fallback
        : value.ValueKind == JsonValueKind.Number ? value.GetSingle()
        : Number($"{table}.{value.GetString()}");

    private static float NumberIn(JsonElement entry, string property, float fallback) =>
        entry.TryGetProperty(property, out var value) ? value.GetSingle() : fallback;

    private static string? TextIn(JsonElement entry, string property) =>
        entry.TryGetProperty(property, out var value) ? value.GetString() : null;

    private Color? ColorIn(JsonElement entry, string property) => TextIn(entry, property) is { } name ? Color(name) : null;

    private JsonElement? Find(string path)
    {
        var element = _file;
        foreach (string step in path.Split('.'))
            if (element.ValueKind != JsonValueKind.Object || !element.TryGetProperty(step, out element)) return null;
        return element;
    }

    /// <exception cref="FormatException">The text is no "#rrggbb" or "#rrggbbaa".</exception>
    internal static Color ParseHex(string text)
    {
        if (text.Length is not (7 or 9)) throw new FormatException($"'{text}' is no colour.");
        return new Color32(Part(1), Part(3), Part(5), text.Length == 9 ? Part(7) : (byte)255);

        byte Part(int start) => byte.Parse(text.AsSpan(start, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
    }

    private static KeyNotFoundException Missing(string kind, string name) => new($"The theme has no {kind} '{name}'.");
}
