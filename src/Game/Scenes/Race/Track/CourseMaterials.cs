/*
 * Hands out one shared material per coating, and puts the goings and skies into the asset store
 * under their names. Of looks in Made and falls back on Make, which gets a shader through Shader
 * and a texture through Picture, both kept by name so that several materials can use them.
 * Register has to run before Of is asked for dirt or turf, since Make loads those from the store.
 * Textures of goings and skies are also noted in Changing, the set that UnloadGoingsAndSkies goes
 * through.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The cache of the racecourse's materials and skies. Each is made when it is first asked for, and shared from then on.</summary>
internal static class CourseMaterials
{
    private const string Goings = "Environment/Materials/";

    /// <summary>The bias to finer mipmaps where no graphics card draws. A card sharpens ground that is seen from the side by itself.</summary>
    private const float SharperWithoutCard = -1.3f;

    /// <summary>
    /// These collections are filled without a lock, so calls that make materials must not overlap.
    /// </summary>
    private static readonly Dictionary<Coating, Material> Made = [];
    private static readonly Dictionary<string, Texture> Textures = [];
    private static readonly HashSet<Texture> Changing = [];

    public static void Register()
    {
        // DIRT stands for the whole list: once it is there, a second call adds nothing.
        if (Assets.Exists<Material>(Goings + "DIRT")) return;
        Assets.Add(Goings + "DIRT", () => Ground("going", "Dirt"));
        Assets.Add(Goings + "MUD", () => Ground("going", "Mud", "WET"));
        Assets.Add(Goings + "GRASS", () => Ground("going", "Turf", "MOWN"));
        foreach (string name in Skies.All.Keys) Assets.Add(Skies.Folder + name, () => MakeSky(name));
    }

    /// <summary>A race needs one going and one sky of many: between races none of them takes memory.</summary>
    public static void UnloadGoingsAndSkies()
    {
        // The textures stay in this set, and materials keep pointing at them; only their Unload is
        // called.
        foreach (var texture in Changing) texture.Unload();
    }

    /// <summary>
    /// Stored only after Make returns, so a coating that throws leaves no entry. Paint and Path
    /// share an arm in Make but get a material each, as the coating is the key.
    /// </summary>
    public static Material Of(Coating coating) => Made.TryGetValue(coating, out var known) ? known : Made[coating] = Make(coating);

    private static Material Make(Coating coating) => coating switch
    {
        Coating.Paint or Coating.Path => new(Shader("painted")),
        Coating.Land => new(Shader("painted", "DISTANT", "FOG_SHARE 0.2", "LAND")) { MainTexture = Picture("Lawn") },
        Coating.Wall => new(Shader("painted", "FACADE")) { MainTexture = Picture("Walls") },
        Coating.Window => new(Shader("painted", "WINDOW")),
        Coating.Facade => new(Shader("painted", "DISTANT", "FOG_SHARE 0.2", "FACADE")) { MainTexture = Picture("Facade") },
        Coating.Foliage => new(Shader("painted", "FOLIAGE")) { MainTexture = Picture("Foliage") },
        Coating.Sign or Coating.Plate => new(Shader("painted", "SIGN")) { MainTexture = Picture("Signs"), IsTwoSided = true },
        Coating.Going or Coating.Dirt => Assets.Load<Material>(Goings + "DIRT")!,
        Coating.Turf => Assets.Load<Material>(Goings + "GRASS")!,
        Coating.Sand => Ground("going", "Sand"),
        Coating.Sea => new(Shader("sea")) { IsTransparent = true },
        Coating.Pool => new(Shader("pool")) { IsTransparent = true },
        Coating.Ripple => new(Shader("ripple")) { IsTransparent = true },
        Coating.Verge or Coating.Lawn => Ground("lawn", "Lawn"),
        Coating.Water => new(Shader("water")),
        Coating.People => new(Shader("people")) { MainTexture = Picture("People"), IsTwoSided = true },
        Coating.Flag => new(Shader("flag")) { IsTwoSided = true },
        Coating.Trees => Trees.Material,
        Coating.Shadow => new(Shader("shade")) { IsTransparent = true },
        Coating.TreeShadow => new(Shader("shade", "LEAFY")) { MainTexture = Trees.Material.MainTexture, IsTransparent = true },
        Coating.Halo => new(Shader("halo")) { IsTransparent = true, IsTwoSided = true },
        _ => throw new ArgumentOutOfRangeException(nameof(coating)),
    };

    private static Sky MakeSky(string name)
    {
        var sky = Sky.Of(name, CourseModel.Picture(name));
        Changing.Add(sky.Panorama);
        return sky;
    }

    private static Material Ground(string shader, string picture, params string[] options)
    {
        var material = new Material(Shader(shader, options));
        // Without a window the material goes back bare, and no picture is read or painted for it.
        if (!GameWindow.IsOpen) return material;
        material.MainTexture = Picture(picture);
        // The "lawn" shader's ground is left out, because its picture serves with any going.
        if (shader == "going") Changing.Add(material.MainTexture);
        material.SetNumber("blur", GraphicsSpeed.IsFast ? 0 : SharperWithoutCard);
        return material;
    }

    /// <summary>The path of a shader with its options. They are compiled in, so that no surface pays for what another needs.</summary>
    private static string Shader(string file, params string[] options)
    {
        // The options and their order are part of the name: "painted" with "SIGN" becomes
        // "Course/painted/SIGN".
        string name = string.Join('/', ["Course", file, .. options]);
        // The defines come first, so that both texts after them can test them; "FOG_SHARE 0.2"
        // turns into "#define FOG_SHARE 0.2".
        if (!Shaders.Exists(name)) Shaders.Add(name, string.Concat(options.Select(option => $"#define {option}\n")) + Read("outdoors") + Read(file));
        return name;

        static string Read(string file) => Shaders.ReadText(typeof(CourseMaterials).Assembly, $"Track.Shaders.{file}.glsl");
    }

    private static Texture Picture(string name)
    {
        // Land, Verge and Lawn all ask for "Lawn" and so share one texture.
        if (Textures.TryGetValue(name, out var known)) return known;
        var picture = CourseModel.Picture(name);
        return Textures[name] = new Texture(picture.Width, picture.Height, picture.Read) { Filter = TextureFilter.Mipmapped, Repeats = true };
    }
}
