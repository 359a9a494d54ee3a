/*
 * Converts engine colours for SkiaSharp, passing through Color32 to get byte channels.
 */
using SkiaSharp;

namespace Klavern.Engine;

internal static class SkiaColors
{
    public static SKColor ToSkia(this Color color)
    {
        Color32 packed = color;
        return new SKColor(packed.R, packed.G, packed.B, packed.A);
    }
}
