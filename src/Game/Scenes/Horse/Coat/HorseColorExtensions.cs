namespace Klavern;

public static class HorseColorExtensions
{
    /// <summary>Converts a colour of the genes. Only the low eight bits of each part count.</summary>
    public static Color ToEngineColor(this HorseGenes.Color color) => new Color32((byte)color.r, (byte)color.g, (byte)color.b, (byte)color.a);

    /// <summary>Converts a colour of the genes with an alpha of its own, from 0 to 1.</summary>
    public static Color ToEngineColor(this HorseGenes.Color color, float alphaFactor) =>
        new Color32((byte)color.r, (byte)color.g, (byte)color.b, unchecked((byte)(int)(alphaFactor * 255)));
}
