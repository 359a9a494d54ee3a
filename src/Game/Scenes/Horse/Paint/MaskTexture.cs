using Klavern.Engine;

namespace Klavern;

/// <summary>A grey picture that coats are made of. It keeps no pixels, and on disk a byte for each is enough.</summary>
internal sealed class MaskTexture(string name, Func<CoatPlace, float> pattern) : Texture(HorseModel.TextureSize, HorseModel.TextureSize)
{
    public Scratch<byte> ReadGreys()
    {
        var greys = new Scratch<byte>(Width * Height);
        PaintingFile.Load<byte>(name, greys.Memory, () => HorseModel.Current.Maps[HorseParts.Body]().PaintMask(texel => pattern(new CoatPlace(texel))));
        return greys;
    }

    public override Color32[] GetPixels()
    {
        using var greys = ReadGreys();
        return Array.ConvertAll(greys.Memory.ToArray(), grey => new Color32(grey, grey, grey));
    }
}
