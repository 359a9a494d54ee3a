using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The texture cache of everything below "HorseTextures/", painted when it first shows and then kept on disk. Coat patterns are large and only lent
/// out, since a coat needs each just once.
/// </summary>
[KeptAcrossTests]
internal static class HorseTextures
{
    private static readonly Dictionary<string, Func<Texture>> Painters = CollectPainters();
    private static readonly Dictionary<string, Texture> Known = [];
    private static readonly Lock KnownLock = new();

    /// <summary>The texture at "root/name", or null when there is none. May be called on any thread.</summary>
    public static Texture? Find(string root, string name)
    {
        string path = root + "/" + name;
        if (!Painters.TryGetValue(path, out var paint)) return null;
        if (root == "Patterns") return paint();
        lock (KnownLock) return Known.TryGetValue(path, out var known) ? known : Known[path] = paint();
    }

    /// <summary>
    /// Frees the textures of riders: silks, faces and saddle cloths of all that one ever meets would take 150 MB. Those that show again are read again.
    /// </summary>
    public static void UnloadRiders()
    {
        lock (KnownLock)
        {
            foreach (var (path, texture) in Known)
                if (path.Split('/')[0] is "Shirt" or "Jockey_Face" or "Saddle_Cape") texture.Unload();
        }
    }

    /// <summary>Paints silks, faces and saddle cloths for the disk alone, before there is a game that shows them.</summary>
    public static void KeepRiders()
    {
        foreach (var (_, paint) in Painters.Where(painter => !painter.Key.StartsWith("Patterns/", StringComparison.Ordinal)))
        {
            var texture = paint();
            texture.PaintAhead().Wait();
            texture.Dispose();
        }
    }

    public static Texture Show(LazyBitmap picture) => Show(picture.Width, picture.Height, picture.Read);

    private static Texture Show(int width, int height, Action<Memory<Color32>> paint) =>
        new(width, height, paint) { Filter = TextureFilter.Trilinear };

    private static Dictionary<string, Func<Texture>> CollectPainters()
    {
        var painters = new Dictionary<string, Func<Texture>>
        {
            ["Horse/Base"] = () => new MaskTexture("Base", CoatShading.At),
            ["Mane/Base"] = () => Show(HorseModel.Current.Paintings[HorseParts.Mane]),
            ["Tail/Base"] = () => Show(HorseModel.Current.Paintings[HorseParts.Tail]),
            ["Shirt/Shirt_Bumpmap"] = () => Show(HorseModel.Current.Reliefs[HorseParts.Shirt]),
            ["Shirt/Shirt_Lightmap"] = () => ShowLight(HorseParts.Shirt),
            ["Caps/Cap_Lightmap"] = () => ShowLight(HorseParts.Cap),
            ["Caps/Cap_Base"] = () => Paint("Cap_Base", HorseParts.Cap, SilkPatterns.DrawCap),
        };
        foreach (var (name, pattern) in CoatPatterns.All) painters["Patterns/" + name] = () => new MaskTexture(name, pattern);
        foreach (string pattern in SilkPatterns.All.Keys)
            painters["Shirt/" + pattern] = () => Paint(pattern, HorseParts.Shirt, shirt => SilkPatterns.Draw(shirt, pattern));
        foreach (var (tone, skin) in FacePainter.Names.Index())
            painters["Jockey_Face/" + skin] = () => Paint(skin, HorseParts.Face, face => FacePainter.Draw(face, tone));
        for (int number = 1; number <= 12; number++)
        {
            int post = number;
            painters["Saddle_Cape/Saddle_" + post] = () => Cloth(post);
        }
        return painters;
    }

    private static Texture Paint(string name, string piece, Func<SurfaceMap, Bitmap> draw)
    {
        var relief = HorseModel.Current.Reliefs[piece];
        return Show(relief.Width, relief.Height, into => PaintingFile.Load(name, into, () => draw(HorseModel.Current.Maps[piece]()).Pixels));
    }

    /// <summary>The ambient occlusion of a piece as a grey texture. It is the alpha of the piece's normal map.</summary>
    private static Texture ShowLight(string piece)
    {
        var relief = HorseModel.Current.Reliefs[piece];
        return Show(relief.Width, relief.Height, into =>
        {
            relief.Read(into);
            foreach (ref var pixel in into.Span) pixel = Grey(pixel.A);
        });
    }

    /// <summary>A numbered saddle cloth. Mirrored races show it turned round, which leads beyond its edge, so it repeats.</summary>
    private static Texture Cloth(int number)
    {
        var texture = Show(SaddleClothPainter.Width, SaddleClothPainter.Height, into => SaddleClothPainter.Draw(number).Pixels.CopyTo(into));
        texture.Repeats = true;
        return texture;
    }

    private static Color32 Grey(byte value) => new(value, value, value);
}
