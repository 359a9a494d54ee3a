/*
 * Draws theme surfaces into the atlas and keeps them for reuse, each with the borders a caller
 * needs to stretch it. For decides on each axis whether the picture has the exact size or a short
 * middle that stretches, and looks that up in Known. On a miss, Make lays out the area with room
 * for the shadow and hands Draw to the atlas. Draw paints from back to front: shadow, body, shine,
 * line.
 */
using System.Numerics;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>
/// Pictures of the theme's surfaces with their shadows. Large ones are cut into nine slices, so that a panel can grow
/// without being drawn anew; low ones keep their exact height, since a gradient would show the cut.
/// </summary>
internal static class SurfacePictures
{
    /// <summary>
    /// In units of the theme, so it is multiplied by the scale; the constants below are pixels.
    /// </summary>
    private const float LargestExactHeight = 120;
    private const int Middle = 2, GradientMiddle = 32, MostKnown = 500;
    /// <summary>
    /// Entries can outlive their atlas page, so For checks that a picture is alive before handing
    /// it out.
    /// </summary>
    private static readonly Dictionary<Key, SlicedPicture> Known = [];

    /// <summary>Width and height in pixels where they are exact, else 0.</summary>
    private readonly record struct Key(Surface Surface, int Width, int Height, float Scale);

    /// <param name="size">In pixels.</param>
    /// <param name="scale">Pixels for each unit of the theme's measures.</param>
    public static SlicedPicture For(Surface surface, Vector2 size, float scale)
    {
        // Corners cannot be rounder than half the shorter side. Where that limit bites, the side
        // also counts as narrow or low below, so its length becomes part of the key.
        float reach = Math.Min(surface.Radius * scale, Math.Min(size.X, size.Y) / 2);
        foreach (var layer in surface.Shadow) reach = Math.Max(reach, layer.Blur * scale);
        // Corner, shadow blur and line must fit in the part that does not stretch. A radius of 12
        // at scale 1.5, with no shadow and a thin line, gives 18 + 1 = 19 pixels.
        int fixedSide = (int)MathF.Ceiling(Math.Max(reach, surface.LineWidth * scale)) + 1;

        // With 19 fixed pixels, widths up to 40 are exact, as the two borders and the middle would
        // not fit in less. At scale 1.5 heights up to 180 are exact, so 200 x 300 gets the key 0,
        // 0 and shares its picture with larger sizes.
        bool isNarrow = size.X <= 2 * fixedSide + Middle, isLow = size.Y <= Math.Max(2 * fixedSide + Middle, LargestExactHeight * scale);
        // At least 1, because 0 stands for a side that stretches.
        var key = new Key(surface, isNarrow ? Math.Max(1, (int)size.X) : 0, isLow ? Math.Max(1, (int)size.Y) : 0, scale);
        if (Known.TryGetValue(key, out var known) && known.Picture.IsAlive) return known;
        // Drops the lookup alone; the atlas keeps its pages, and surfaces still in use are drawn
        // again when next asked for.
        if (Known.Count > MostKnown) Known.Clear();
        return Known[key] = Make(surface, key, fixedSide);
    }

    /// <param name="fixedSide">Pixels at each side that keep their size when the middle stretches.</param>
    private static SlicedPicture Make(Surface surface, Key key, int fixedSide)
    {
        float scale = key.Scale;
        int outset = 0;
        // The same room is left on all four sides, though a shadow shifts only up or down. Blur 8
        // with Y 4 at scale 1.5 needs 18 pixels.
        foreach (var layer in surface.Shadow) outset = Math.Max(outset, (int)MathF.Ceiling((layer.Blur + MathF.Abs(layer.Y)) * scale));

        // A gradient runs from top to bottom, so it needs more rows in the middle to stretch
        // smoothly; the width does with Middle.
        int middle = surface.Fill.Length > 1 ? GradientMiddle : Middle;
        int width = key.Width > 0 ? key.Width : 2 * fixedSide + Middle;
        int height = key.Height > 0 ? key.Height : 2 * fixedSide + middle;
        var area = SKRect.Create(outset, outset, width, height);
        // At an exact height the gradient spans the whole face. Otherwise it is inset by the fixed
        // border, so that its change of colour falls in the part that stretches.
        var picture = Atlas.Draw(width + 2 * outset, height + 2 * outset, canvas => Draw(canvas, surface, area, scale, key.Height > 0 ? 0 : fixedSide));

        int border = outset + fixedSide;
        // On an exact axis the whole length counts as the left or top border and the other is 0,
        // which leaves no middle to stretch.
        return new SlicedPicture(picture,
            Left: key.Width > 0 ? picture.Width : border, Top: key.Height > 0 ? picture.Height : border,
            Right: key.Width > 0 ? 0 : border, Bottom: key.Height > 0 ? 0 : border, outset, scale);
    }

    private static void Draw(SKCanvas canvas, Surface surface, SKRect area, float scale, int gradientInset)
    {
        float radius = Math.Min(surface.Radius * scale, Math.Min(area.Width, area.Height) / 2);
        using var outline = new SKRoundRect(area, radius);
        DrawShadow(canvas, surface, area, radius, scale, outline);
        if (surface.Fill.Length > 0) DrawBody(canvas, surface, area, radius, scale, gradientInset, outline);
        if (surface.Shine is { } shine) DrawShine(canvas, area, radius, shine, Math.Max(1, MathF.Round(scale)), outline);
        if (surface.Line is { } line) DrawLine(canvas, area, radius, line, Math.Max(1, MathF.Round(surface.LineWidth * scale)));
    }

    /// <summary>Leaves out what lies below the surface itself, or a see-through one would turn dark.</summary>
    private static void DrawShadow(SKCanvas canvas, Surface surface, SKRect area, float radius, float scale, SKRoundRect outline)
    {
        if (surface.Shadow.Length == 0) return;
        canvas.Save();
        bool isSolid = surface.Fill.All(color => color.A >= 1);
        // Under a solid fill the clip is not needed, since the body covers the shadow there.
        if (!isSolid) canvas.ClipRoundRect(outline, SKClipOperation.Difference, antialias: true);
        foreach (var layer in surface.Shadow)
        {
            // Skia takes a sigma, here half the blur: blur 8 at scale 1.5 gives 6. The room of one
            // blur in the outset thus holds two sigmas.
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, layer.Blur * scale / 2);
            using var paint = new SKPaint { IsAntialias = true, Color = layer.Color.ToSkia(), MaskFilter = blur };
            var cast = area;
            cast.Offset(0, layer.Y * scale);
            canvas.DrawRoundRect(cast, radius, radius, paint);
        }
        canvas.Restore();
    }

    private static void DrawBody(SKCanvas canvas, Surface surface, SKRect area, float radius, float scale, int gradientInset, SKRoundRect outline)
    {
        var face = area;
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Save();
        // The edge colour fills the whole outline and the face, made shorter at the bottom, goes
        // on top, so a strip of edge shows below it. The clip keeps the face inside the outline.
        if (surface.Edge is { } edge && surface.EdgeHeight > 0)
        {
            paint.Color = edge.ToSkia();
            canvas.DrawRoundRect(outline, paint);
            canvas.ClipRoundRect(outline, antialias: true);
            face.Bottom -= MathF.Round(surface.EdgeHeight * scale);
        }
        paint.Color = surface.Fill[0].ToSkia();
        using var gradient = surface.Fill.Length < 2 ? null : SKShader.CreateLinearGradient(
            new SKPoint(0, face.Top + gradientInset), new SKPoint(0, face.Bottom - gradientInset),
            [surface.Fill[0].ToSkia(), surface.Fill[1].ToSkia()], null, SKShaderTileMode.Clamp);
        // Skia multiplies a shader by the alpha of the paint. Opaque black leaves the gradient as
        // it is, where a see-through first colour would fade it twice.
        if (gradient != null) (paint.Shader, paint.Color) = (gradient, SKColors.Black);
        canvas.DrawRoundRect(face, radius, radius, paint);
        canvas.Restore();
    }

    private static void DrawShine(SKCanvas canvas, SKRect area, float radius, Color color, float width, SKRoundRect outline)
    {
        canvas.Save();
        canvas.ClipRoundRect(outline, antialias: true);
        var lower = area;
        lower.Offset(0, width);
        using var below = new SKRoundRect(lower, radius);
        // What remains is the outline less the same outline moved down by the width: a thin band
        // that follows the top edge and its corners.
        canvas.ClipRoundRect(below, SKClipOperation.Difference, antialias: true);
        using var paint = new SKPaint { Color = color.ToSkia() };
        canvas.DrawRect(area, paint);
        canvas.Restore();
    }

    private static void DrawLine(SKCanvas canvas, SKRect area, float radius, Color color, float width)
    {
        using var paint = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = width, Color = color.ToSkia() };
        // A stroke is centred on its path, so moving in by half its width keeps it within the
        // area: width 2 turns radius 12 into 11. The rectangle is a copy, so the caller's stays
        // unchanged.
        area.Inflate(-width / 2, -width / 2);
        canvas.DrawRoundRect(area, Math.Max(0, radius - width / 2), Math.Max(0, radius - width / 2), paint);
    }
}
