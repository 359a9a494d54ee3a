/*
 * Compiles one pair of vertex and fragment sources through Rlgl and gives typed access to the
 * uniforms of the result. The constructor loads the program, looks up the uniforms with fixed
 * names, then scans the surface text for those a material may set and lists them in Properties.
 * Locations come from Locate, which asks the driver once per name. The Set overloads write to
 * whichever program is in use, so Use has to be called before them.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using System.Text.RegularExpressions;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>One compiled variant of a shader, and the uniforms that materials may set on it.</summary>
internal sealed partial class ShaderProgram
{
    private readonly Dictionary<string, int> _locations = [];
    private readonly uint _id;

    public unsafe ShaderProgram(string name, string vertex, string fragment, string surface)
    {
        // The native side reads C strings, which end at a zero byte, so one is appended to both
        // sources; fixed keeps the arrays in place during the call.
        fixed (byte* vertexCode = Encoding.ASCII.GetBytes(vertex + "\0"), fragmentCode = Encoding.ASCII.GetBytes(fragment + "\0"))
            _id = Rlgl.LoadShaderCode((sbyte*)vertexCode, (sbyte*)fragmentCode);
        // A failure is only logged: construction goes on with whatever id came back.
        if (_id == 0 || _id == Rlgl.GetShaderIdDefault()) EngineLog.Error($"The shader '{name}' does not compile.");

        ViewProjection = Locate("viewProjection");
        Model = Locate("model");
        Bones = Locate("bones");
        Stand = Locate("stand");
        Swell = Locate("swell");
        SwellBy = Locate("swellBy");
        Color = Locate("color");
        UvArea = Locate("uvArea");
        MainTexture = Locate("mainTexture");
        ShadowMap = Locate("shadowMap");
        // Matches only declarations that begin a line. "uniform float gloss = 0.25;" becomes a
        // Number named gloss with preset 0.25; without a plain number after the equals sign, as
        // with "= vec4(1)", the preset is 0.
        foreach (Match found in MaterialUniform().Matches(surface))
        {
            string property = found.Groups["name"].Value;
            var kind = found.Groups["kind"].Value switch { "float" => PropertyKind.Number, "vec4" => PropertyKind.Color, _ => PropertyKind.Texture };
            float preset = found.Groups["preset"].Success ? float.Parse(found.Groups["preset"].Value, CultureInfo.InvariantCulture) : 0;
            Properties.Add(new Property(property, kind, Locate(property), preset));
        }
    }

    public List<Property> Properties { get; } = [];
    public int ViewProjection { get; }
    public int Model { get; }
    public int Bones { get; }
    public int Stand { get; }
    public int Swell { get; }
    public int SwellBy { get; }
    public int Color { get; }
    public int UvArea { get; }
    public int MainTexture { get; }
    public int ShadowMap { get; }

    /// <summary>The pass that has set this program's view and lights last.</summary>
    public long PreparedForPass { get; set; }

    /// <summary>The pose whose bones the program holds now, so that the pieces of one model send them once.</summary>
    public long HeldPose { get; set; }

    public void Use() => Rlgl.EnableShader(_id);

    /// <summary>
    /// A name that the linked program lacks yields -1, and this is cached like any other location.
    /// </summary>
    public int Locate(string name)
    {
        if (_locations.TryGetValue(name, out int location)) return location;
        return _locations[name] = FindUniform(name);
    }

    public unsafe void Set(int location, float value) => Set(location, &value, ShaderUniformDataType.Float);
    public unsafe void Set(int location, int value) => Set(location, &value, ShaderUniformDataType.Int);
    public unsafe void Set(int location, Vector3 value) => Set(location, &value, ShaderUniformDataType.Vec3);
    public unsafe void Set(int location, Vector4 value) => Set(location, &value, ShaderUniformDataType.Vec4);

    public void Set(int location, Klavern.Color value) => Set(location, new Vector4(value.R, value.G, value.B, value.A));

    public unsafe void Set(int location, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* data = values) Set(location, data, ShaderUniformDataType.Vec4, values.Length);
    }

    /// <summary>The library reads matrices column by column.</summary>
    public void Set(int location, Matrix4x4 value)
    {
        if (location >= 0) Rlgl.SetUniformMatrix(location, Matrix4x4.Transpose(value));
    }

    /// <summary>
    /// Negative locations are skipped, so callers can set uniforms that this variant lacks. The
    /// count is in elements of the given type, not in floats.
    /// </summary>
    private static unsafe void Set(int location, void* value, ShaderUniformDataType type, int count = 1)
    {
        if (location >= 0) Rlgl.SetUniform(location, value, (int)type, count);
    }

    private unsafe int FindUniform(string name)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(name + "\0")) return Rlgl.GetLocationUniform(_id, (sbyte*)text);
    }

    [GeneratedRegex(@"^uniform\s+(?<kind>float|vec4|sampler2D)\s+(?<name>\w+)\s*(=\s*(?<preset>[-\d.]+))?", RegexOptions.Multiline)]
    private static partial Regex MaterialUniform();

    internal enum PropertyKind { Number, Color, Texture }

    internal readonly record struct Property(string Name, PropertyKind Kind, int Location, float Preset);
}
