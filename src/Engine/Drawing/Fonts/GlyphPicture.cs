/*
 * Draw splits a glyph's position into whole pixels and a quarter step, then looks up a picture
 * made for that step, or has the constructor render one into the atlas. Numbers that change thus
 * reuse the same few pictures.
 */
using System.Numerics;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>A glyph cache: single glyphs for running numbers, at the four places within a pixel that Skia tells apart.</summary>
internal sealed class GlyphPicture
{
    private const int Steps = 4;
    private static readonly Dictionary<(FontFace Face, float Pixels, ushort Glyph, int Step, bool IsLight), GlyphPicture> Known = [];

    private readonly Picture _picture;
    private readonly int _left, _top;

    public static void Draw(Painter painter, FontFace face, float pixels, ushort glyph, Vector2 baseline, float x, float scale, Color tint)
    {
        // At x = 10.3 the place is 41: step 1 and whole pixel 10. At -0.3 it is -1, which the
        // second remainder turns into step 3 of pixel -1.
        int place = (int)MathF.Floor(x * Steps + 0.5f);
        int step = ((place % Steps) + Steps) % Steps;
        bool isLight = GlyphMask.IsLight(tint);
        var key = (face, pixels, glyph, step, isLight);
        // A picture that is no longer alive is made again under the same key.
        if (!Known.TryGetValue(key, out var known) || !known._picture.IsAlive) Known[key] = known = new GlyphPicture(face, pixels, glyph, step, isLight);
        painter.DrawExact(known._picture, baseline, (place - step) / Steps + known._left, known._top, scale, tint);
    }

    private GlyphPicture(FontFace face, float pixels, ushort glyph, int step, bool isLight)
    {
        using var font = face.FontAt(pixels);
        var boxes = new SKRect[1];
        font.GetGlyphWidths([glyph], [], boxes, null);
        (_left, _top) = ((int)MathF.Floor(boxes[0].Left) - 1, (int)MathF.Floor(boxes[0].Top) - 1);
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun([glyph], font, [new SKPoint(step / (float)Steps, 0)]);
        using var blob = builder.Build();
        // The box is measured without the step, so the right side gets an extra pixel for a shift
        // of up to 0.75.
        _picture = Atlas.Draw((int)MathF.Ceiling(boxes[0].Right) + 2 - _left, (int)MathF.Ceiling(boxes[0].Bottom) + 1 - _top, canvas =>
            GlyphMask.Draw(canvas, blob, -_left, -_top, isLight));
    }
}
