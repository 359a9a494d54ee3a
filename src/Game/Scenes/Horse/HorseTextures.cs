using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// Everything below "HorseTextures/", painted when first asked for. Small pictures stay for the run;
/// coat patterns are large and only lent out, since a coat needs each just once.
/// </summary>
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

    public static Texture Show(Bitmap picture, TextureFilter filter = TextureFilter.Trilinear) =>
        new(picture.Width, picture.Height, picture.Pixels) { Filter = filter };

    /// <summary>Mirrored races show it turned round, which leads beyond its edge.</summary>
    private static Texture ShowTurnable(Bitmap picture)
    {
        var texture = Show(picture);
        texture.Repeats = true;
        return texture;
    }

    private static Dictionary<string, Func<Texture>> CollectPainters()
    {
        var painters = new Dictionary<string, Func<Texture>>
        {
            ["Horse/Base"] = () => ShowMask("Base", CoatShading.At),
            ["Mane/Base"] = () => Show(HorseModel.Current.Paintings[HorseParts.Mane]),
            ["Tail/Base"] = () => Show(HorseModel.Current.Paintings[HorseParts.Tail]),
            ["Shirt/Shirt_Bumpmap"] = () => Show(HorseModel.Current.Reliefs[HorseParts.Shirt]),
            ["Shirt/Shirt_Lightmap"] = () => Show(Light(HorseParts.Shirt)),
            ["Caps/Cap_Lightmap"] = () => Show(Light(HorseParts.Cap)),
            ["Caps/Cap_Base"] = () => Show(SilkPatterns.DrawCap(Map(HorseParts.Cap))),
        };
        foreach (var (name, pattern) in CoatPatterns.All) painters["Patterns/" + name] = () => ShowMask(name, pattern);
        foreach (string pattern in SilkPatterns.All.Keys) painters["Shirt/" + pattern] = () => Show(SilkPatterns.Draw(Map(HorseParts.Shirt), pattern));
        foreach (var (tone, skin) in FacePainter.Names.Index()) painters["Jockey_Face/" + skin] = () => Show(FacePainter.Draw(Map(HorseParts.Face), tone));
        for (int number = 1; number <= 12; number++)
        {
            int post = number;
            painters["Saddle_Cape/Saddle_" + post] = () => ShowTurnable(SaddleClothPainter.Draw(post));
        }
        return painters;
    }

    private static SurfaceMap Map(string piece) => HorseModel.Current.Maps[piece].Value;

    /// <summary>Coat pictures are grey, and painting one takes a while, so each is also kept on disk.</summary>
    private static Texture ShowMask(string name, Func<CoatPlace, float> pattern)
    {
        byte[] mask = CoatMaskFile.Load(name, () => Map(HorseParts.Body).PaintMask(texel => pattern(new CoatPlace(texel))));
        var pixels = new Color32[mask.Length];
        Parallel.For(0, 64, part =>
        {
            for (int i = part * (mask.Length / 64); i < (part + 1) * (mask.Length / 64); i++) pixels[i] = new Color32(mask[i], mask[i], mask[i]);
        });
        int size = (int)MathF.Round(MathF.Sqrt(mask.Length));
        return new Texture(size, size, pixels);
    }

    private static Bitmap Light(string piece)
    {
        var relief = HorseModel.Current.Reliefs[piece];
        return Bitmap.Paint(relief.Width, relief.Height, (x, y) => new Vector4(new Vector3(relief.Pixels[y * relief.Width + x].A / 255f), 1));
    }
}
