/*
 * Makes the materials that a horse's pieces start with. Eyes, tack and outfit are single materials
 * for all horses, so a change to one shows on every horse; the methods return a new material per
 * call, which can be dressed alone. Reliefs and paintings of the current HorseModel pass through
 * Share, so that even separate materials use the same textures.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Materials of a horse's pieces as they are before anyone dresses it. What all horses share exists once.</summary>
[KeptAcrossTests]
internal static class HorseMaterials
{
    /// <summary>
    /// Must stay above the static properties: initializers run from top to bottom, and those of
    /// Eyes, Tack and Outfit already use this dictionary.
    /// </summary>
    private static readonly Dictionary<string, Texture> Shared = [];

    public static Material Eyes { get; } = new(HorseShaders.Eye) { MainTexture = Painting(HorseParts.Eyes) };

    public static Material Tack { get; } = Worn(new Material(HorseShaders.Worn) { MainTexture = Painting(HorseParts.Tack) }, gloss: 0.5f);

    public static Material Outfit { get; } = Carved(HorseParts.Outfit, Painting(HorseParts.Outfit));

    public static Material Coat(bool isFoal)
    {
        var coat = new Material(HorseShaders.Coat);
        coat.SetTexture("relief", Relief(HorseParts.Body));
        coat.SetTexture("markings", Share("markings", () => HorseTextures.Show(HorseModel.Current.Paintings[HorseParts.Body])));
        coat.SetNumber("muscles", isFoal ? 0.6f : 1.35f);
        coat.SetNumber("gloss", isFoal ? 0.28f : 0.5f);
        // A new coat starts with zeros for all markings, which stand for no white, until Mark is
        // called again.
        return coat.Mark(HorseMarkings.None);
    }

    /// <summary>Gives a coat its white markings.</summary>
    public static Material Mark(this Material coat, HorseMarkings markings)
    {
        // The colours only carry four numbers each to the shader. They are metres, not shades: the
        // end of the blaze, for instance, travels as alpha.
        coat.SetColor("stockings", new Color(markings.Stockings.X, markings.Stockings.Y, markings.Stockings.Z, markings.Stockings.W));
        coat.SetColor("blaze", new Color(markings.Blaze.X, markings.Blaze.Y, markings.Blaze.Z, markings.Blaze.W));
        return coat;
    }

    public static Material Hair(string piece) =>
        new(HorseShaders.Hair) { MainTexture = HorseTextures.Find(piece, "Base"), Color = new Color(0.2f, 0.17f, 0.15f), IsTwoSided = true };

    public static Material Mane(bool isFoal)
    {
        var mane = Hair(HorseParts.Mane);
        mane.SetNumber("reach", isFoal ? 0.45f : 1);
        return mane;
    }

    public static Material Cloth() => Worn(new Material(HorseShaders.Worn) { MainTexture = HorseTextures.Find("Saddle_Cape", "Saddle_1") }, gloss: 0.05f);

    public static Material Face()
    {
        var face = Carved(HorseParts.Face, HorseTextures.Find("Jockey_Face", "Skintone1"));
        face.SetNumber("flesh", 1);
        face.SetNumber("gloss", 0.35f);
        return face;
    }

    /// <summary>A shirt or a cap; pattern and colours follow with the team.</summary>
    public static Material Silk(string piece)
    {
        var silk = new Material(HorseShaders.Silk);
        // Silk takes its relief under another name than the coat and the carved pieces do.
        silk.SetTexture("_Bumpmap", Relief(piece));
        return silk;
    }

    private static Material Carved(string piece, Texture? painting)
    {
        var material = new Material(HorseShaders.Carved) { MainTexture = painting };
        material.SetTexture("relief", Relief(piece));
        return material;
    }

    /// <summary>
    /// Changes the given material and returns the same one, so it must be given a new one and not
    /// one that is shared.
    /// </summary>
    private static Material Worn(Material material, float gloss)
    {
        material.IsTwoSided = true;
        material.SetNumber("gloss", gloss);
        return material;
    }

    /// <summary>
    /// The prefix keeps a piece's relief and painting apart under one name; the outfit, for one,
    /// has both.
    /// </summary>
    private static Texture Relief(string piece) => Share("relief/" + piece, () => HorseTextures.Show(HorseModel.Current.Reliefs[piece]));

    private static Texture Painting(string piece) => Share("painting/" + piece, () => HorseTextures.Show(HorseModel.Current.Paintings[piece]));

    /// <summary>
    /// Calls make only for a name not seen before. If make throws, nothing is stored and the next
    /// call tries again.
    /// </summary>
    private static Texture Share(string name, Func<Texture> make) => Shared.TryGetValue(name, out var known) ? known : Shared[name] = make();
}
