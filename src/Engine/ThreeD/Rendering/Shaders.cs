using System.Reflection;
using System.Text;

namespace Klavern.Engine;

/// <summary>
/// The shaders by name. Each is one GLSL function, "void surface(inout Surface s)", that says how a surface looks;
/// corners, light, shadow and fog are the same for all. What a material may set stands in the function's text as
/// uniforms: numbers with their default, colours (vec4) and textures.
/// </summary>
public static class Shaders
{
    /// <summary>Main texture x colour x painted corners, with "gloss" and "shininess".</summary>
    public const string Lit = "Lit";

    /// <summary><see cref="Lit"/> without any shine, for what fills much of the picture.</summary>
    public const string Matt = "Matt";

    /// <summary>Shown in its own colours whatever the light.</summary>
    public const string Unlit = "Unlit";

    private static readonly Dictionary<string, string> Surfaces = new()
    {
        [Lit] = ReadText(typeof(Shaders).Assembly, "lit.glsl"),
        [Matt] = ReadText(typeof(Shaders).Assembly, "matt.glsl"),
        [Unlit] = ReadText(typeof(Shaders).Assembly, "unlit.glsl"),
        ["Sky"] = ReadText(typeof(Shaders).Assembly, "sky.glsl"),
        ["Distant"] = ReadText(typeof(Shaders).Assembly, "distant.glsl"),
        ["DistantCards"] = "#define CARD\n" + ReadText(typeof(Shaders).Assembly, "distant.glsl"),
        ["Grow"] = ReadText(typeof(Shaders).Assembly, "grow.glsl"),
        ["Flare"] = ReadText(typeof(Shaders).Assembly, "flare.glsl"),
    };

    private static readonly Dictionary<(string Name, ShaderForm Form), ShaderProgram> Programs = [];
    private static readonly Dictionary<string, int> Numbers = [];
    private static readonly string Vertex = ReadText(typeof(Shaders).Assembly, "vertex.glsl");
    private static readonly string Lighting = ReadText(typeof(Shaders).Assembly, "lighting.glsl");

    public static void Add(string name, string surface) => Surfaces[name] = surface;

    public static bool Exists(string name) => Surfaces.ContainsKey(name);

    /// <summary>In the order of first use; for sorting.</summary>
    internal static int NumberOf(string name) => Numbers.TryGetValue(name, out int number) ? number : Numbers[name] = Numbers.Count;

    /// <summary>A GLSL file that the project embeds.</summary>
    public static string ReadText(Assembly assembly, string fileName)
    {
        string resource = assembly.GetManifestResourceNames().First(name => name.EndsWith("." + fileName, StringComparison.Ordinal));
        using var reader = new StreamReader(assembly.GetManifestResourceStream(resource)!);
        return reader.ReadToEnd();
    }

    internal static ShaderProgram Get(string name, ShaderForm form)
    {
        if (Programs.TryGetValue((name, form), out var known)) return known;
        if (!Surfaces.TryGetValue(name, out string? surface))
        {
            EngineLog.Error($"There is no shader named '{name}'.");
            surface = Surfaces[Lit];
        }
        return Programs[(name, form)] = Build(name, surface, form);
    }

    /// <summary>Writes depth alone, for shadows.</summary>
    internal static ShaderProgram GetDepthOnly(ShaderForm form)
    {
        form |= ShaderForm.Shadow;
        if (Programs.TryGetValue(("", form), out var known)) return known;
        return Programs[("", form)] = new ShaderProgram("depth", Head(form) + Vertex, "#version 330\nvoid main() {}\n", "");
    }

    private static ShaderProgram Build(string name, string surface, ShaderForm form)
    {
        string head = Head(form)
            + string.Concat(surface.Split('\n').Where(line => line.StartsWith("#define", StringComparison.Ordinal)).Select(line => line + "\n"));
        string body = string.Join('\n', surface.Split('\n').Where(line => !line.StartsWith("#define", StringComparison.Ordinal)));
        return new ShaderProgram(name, head + Vertex, head + Lighting.Replace("//SURFACE", body, StringComparison.Ordinal), body);
    }

    private static string Head(ShaderForm form)
    {
        var head = new StringBuilder("#version 330\n");
        head.Append("#define MAX_BONES ").Append(SkinnedModel.MostBones).Append('\n');
        if (form.HasFlag(ShaderForm.Skinned)) head.Append("#define SKINNED\n");
        if (form.HasFlag(ShaderForm.Instanced)) head.Append("#define INSTANCED\n");
        if (form.HasFlag(ShaderForm.Cards)) head.Append("#define CARDS\n");
        if (form.HasFlag(ShaderForm.Flat)) head.Append("#define FLAT\n");
        if (form.HasFlag(ShaderForm.Shadow)) head.Append("#define SHADOW\n");
        if (form.HasFlag(ShaderForm.TakesShadows)) head.Append("#define TAKES_SHADOWS\n");
        if (form.HasFlag(ShaderForm.SoftShadows)) head.Append("#define SOFT_SHADOWS\n");
        if (form.HasFlag(ShaderForm.Lamps)) head.Append("#define LAMPS\n");
        return head.ToString();
    }
}
