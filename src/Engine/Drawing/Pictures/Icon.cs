/*
 * Reads an SVG made of paths and paints it with Skia, onto a given canvas or into atlas pictures
 * kept by pixel size. Parse first settles whether the icon is a glyph, because Read picks the
 * colours of the shapes by that answer. PictureFor looks for a kept picture of the wanted size; on
 * a miss MakePicture has the atlas call Draw. Atlas pages can be emptied between calls, so a kept
 * picture counts only while it is alive.
 */
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>
/// A vector picture of paths alone. One that uses a single dark ink is a glyph: drawn in white, to be tinted.
/// For shading, a path may have <c>filter="blur(2px)"</c>, and a path or the whole picture a <c>clip-path</c>.
/// </summary>
public sealed class Icon
{
    private const string Ink = "#14211D";
    private readonly List<Shape> _shapes;
    private readonly SKRect _box;
    /// <summary>
    /// A picture whose atlas page was emptied stays here until the same size is asked for again and
    /// replaces it.
    /// </summary>
    private readonly Dictionary<(int Width, int Height), Picture> _pictures = [];

    /// <summary>
    /// Path, StrokeWidth and Clip are in viewBox units, as Draw scales the canvas and not the
    /// shapes. A null Fill or Stroke is not painted.
    /// </summary>
    private sealed record Shape(SKPath Path, SKColor? Fill, SKColor? Stroke, float StrokeWidth, float Blur, SKPath? Clip);

    private Icon(SKRect box, List<Shape> shapes, bool isGlyph)
    {
        (_box, _shapes, IsGlyph) = (box, shapes, isGlyph);
    }

    public Vector2 Size => new(_box.Width, _box.Height);
    public bool IsGlyph { get; }

    private SKPath? Clip { get; init; }

    public static Icon Parse(string svg)
    {
        var root = XDocument.Parse(svg).Root!;
        float[] box = [.. root.Attribute("viewBox")!.Value.Split(' ').Select(Number)];
        // Takes direct children of the root alone, so a path inside a clipPath is not drawn as a
        // shape.
        var paths = root.Elements().Where(element => element.Name.LocalName == "path").ToList();
        // A missing colour passes too, since Read falls back to Ink for a fill and to none for a
        // stroke.
        bool isGlyph = paths.SelectMany(path => new[] { path.Attribute("fill")?.Value, path.Attribute("stroke")?.Value })
            .All(color => color is null or "none" or Ink);
        return new Icon(SKRect.Create(box[0], box[1], box[2], box[3]), [.. paths.Select(path => Read(path, isGlyph))], isGlyph) { Clip = ClipOf(root) };
    }

    private static SKPath? ClipOf(XElement element)
    {
        if (element.Attribute("clip-path")?.Value is not { } link) return null;
        // The link must read exactly url(#id), and its target must have a single child with path
        // data; otherwise this throws.
        var clip = element.Document!.Descendants().First(other => link == $"url(#{other.Attribute("id")?.Value})");
        return SKPath.ParseSvgPathData(clip.Elements().Single().Attribute("d")!.Value);
    }

    private static Shape Read(XElement element, bool isGlyph)
    {
        var path = SKPath.ParseSvgPathData(Attribute("d"));
        if (Attribute("fill-rule") == "evenodd") path.FillType = SKPathFillType.EvenOdd;
        // Cuts the number out by position: "blur(2px)" leaves "2".
        float blur = Attribute("filter") is { } filter ? Number(filter["blur(".Length..^"px)".Length]) : 0;
        return new Shape(path, Paint("fill", Ink), Paint("stroke", "none"), Number(Attribute("stroke-width") ?? "1"), blur, ClipOf(element));

        string? Attribute(string name) => element.Attribute(name)?.Value;

        SKColor? Paint(string name, string fallback)
        {
            string color = Attribute(name) ?? fallback;
            if (color == "none") return null;
            float opacity = Number(Attribute(name + "-opacity") ?? "1");
            // The opacity replaces the alpha of the colour: 0.5 gives 127, as the cast drops the
            // fraction.
            return (isGlyph ? SKColors.White : SKColor.Parse(color)).WithAlpha((byte)(255 * opacity));
        }
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    internal Picture PictureFor(Vector2 size, Painter painter)
    {
        // Without its sign, a mirrored size shares the picture of the plain one. Halving then
        // keeps the proportions: 3000 x 1000 pixels become 1500 x 500. An infinite size would
        // never shrink, so the loop asks for finite numbers.
        var pixels = Vector2.Abs(size) * painter.SettledScale;
        while (Math.Max(pixels.X, pixels.Y) >= AtlasPage.Size - 1 && float.IsFinite(pixels.X + pixels.Y)) pixels /= 2; // what no page holds is drawn enlarged
        var key = (Math.Max(1, (int)MathF.Round(pixels.X)), Math.Max(1, (int)MathF.Round(pixels.Y)));
        return _pictures.TryGetValue(key, out var known) && known.IsAlive ? known : _pictures[key] = MakePicture(key.Item1, key.Item2);
    }

    private Picture MakePicture(int width, int height) =>
        Atlas.Draw(width, height, canvas => Draw(canvas, new SKRect(0, 0, width, height)));

    public void Draw(SKCanvas canvas, SKRect target)
    {
        canvas.Save();
        // Points go through these steps last to first: the viewBox corner moves to zero, is
        // scaled, then lands on the target. A viewBox 24 wide on a target of 48 is scaled by 2;
        // each axis has its own factor, so other proportions stretch the icon.
        canvas.Translate(target.Left, target.Top);
        canvas.Scale(target.Width / _box.Width, target.Height / _box.Height);
        canvas.Translate(-_box.Left, -_box.Top);
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        if (Clip != null) canvas.ClipPath(Clip, antialias: true);
        foreach (var shape in _shapes)
        {
            // Undoes the clip of this shape at the end of each pass, or it would narrow the shapes
            // after it.
            using var unclipped = new SKAutoCanvasRestore(canvas);
            using var blur = shape.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shape.Blur) : null;
            // The paint is shared by the shapes, so null has to be set as well, to end the blur of
            // the one before.
            paint.MaskFilter = blur;
            if (shape.Clip != null) canvas.ClipPath(shape.Clip, antialias: true);
            if (shape.Fill is { } fill)
            {
                paint.Style = SKPaintStyle.Fill;
                paint.Color = fill;
                canvas.DrawPath(shape.Path, paint);
            }
            // Painted after the fill, the stroke covers it with the half of its width that lies
            // inside the outline.
            if (shape.Stroke is { } stroke)
            {
                paint.Style = SKPaintStyle.Stroke;
                paint.StrokeWidth = shape.StrokeWidth;
                paint.Color = stroke;
                canvas.DrawPath(shape.Path, paint);
            }
        }
        canvas.Restore();
    }
}
