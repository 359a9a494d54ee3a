using SkiaSharp;

namespace Klavern.Engine;

/// <summary>
/// Glyphs in white, to be tinted later. Skia makes light strokes fuller than dark ones, so that both look alike on a
/// screen; it has to know which of the two the tint will be, or dark text turns out bold.
/// </summary>
internal static class GlyphMask
{
    private static readonly SKPaint Whiten = new()
    {
        ColorFilter = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 1, 0]),
    };

    public static bool IsLight(Color tint) => tint.R * 0.3f + tint.G * 0.59f + tint.B * 0.11f > 0.5f;

    public static void Draw(SKCanvas canvas, SKTextBlob? glyphs, float x, float y, bool isLight)
    {
        if (glyphs == null) return;
        using var paint = new SKPaint { Color = isLight ? new SKColor(150, 150, 150) : new SKColor(64, 64, 64), IsAntialias = true };
        canvas.SaveLayer(Whiten);
        canvas.DrawText(glyphs, x, y, paint);
        canvas.Restore();
    }
}
