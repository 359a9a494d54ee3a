using System.Numerics;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>
/// A stretch of a line in one colour: one picture, made at the size it has on screen. It is white, so that only a change
/// between a dark and a light tint needs a new one.
/// </summary>
internal sealed class LinePart
{
    private readonly ShapedText _text;
    private readonly float _size;
    private Picture? _picture;
    private float _scale;
    private bool _isLight;
    private int _left, _top;

    /// <param name="clusters">In the order they stand.</param>
    /// <param name="start">Where the part begins in its line, as a share of the font size.</param>
    private LinePart(ShapedText text, float size, int[] clusters, float start, Color? color)
    {
        (_text, _size, Clusters, Start, Color) = (text, size, clusters, start, color);
    }

    public int[] Clusters { get; }
    public float Start { get; }
    public Color? Color { get; }

    public static List<LinePart> Of(TextLayout layout, TextLine line)
    {
        var (text, parts) = (layout.Shaped, new List<LinePart>());
        int[] order = InVisualOrder(text, line);
        float start = 0;
        for (int i = 0; i < order.Length;)
        {
            var color = text.ColorAt(text.Clusters[order[i]].Character);
            int end = i;
            float width = 0;
            for (; end < order.Length && text.ColorAt(text.Clusters[order[end]].Character) == color; end++) width += text.Clusters[order[end]].Advance;
            parts.Add(new LinePart(text, layout.Size, order[i..end], start, color));
            start += width;
            i = end;
        }
        return parts;
    }

    /// <summary>The clusters of a line from left to right. Blanks that hang over its end are left out.</summary>
    private static int[] InVisualOrder(ShapedText text, TextLine line)
    {
        int end = line.End;
        while (end > line.First && LineBreaks.IsBlank(text.Text[text.Clusters[end - 1].Character])) end--;
        int[] order = [.. Enumerable.Range(line.First, end - line.First)];
        int highest = order.Length == 0 ? 0 : order.Max(i => text.Clusters[i].Level);
        for (int level = highest; level > 0; level--)
            for (int i = 0; i < order.Length; i++)
            {
                int stop = i;
                while (stop < order.Length && text.Clusters[order[stop]].Level >= level) stop++;
                Array.Reverse(order, i, stop - i);
                if (stop > i) i = stop;
            }
        return order;
    }

    /// <param name="baseline">The start of the line on its baseline, in local units.</param>
    /// <param name="visibleCharacters">Later characters of the text are left out.</param>
    public void Draw(Painter painter, Vector2 baseline, Color tint, int visibleCharacters)
    {
        bool isLight = GlyphMask.IsLight(tint);
        if (_picture is not { IsAlive: true } || _scale != painter.SettledScale || _isLight != isLight) MakePicture(painter.SettledScale, isLight);
        if (visibleCharacters >= _text.Text.Length)
        {
            painter.DrawExact(_picture!, baseline, _left, _top, _scale, tint);
            return;
        }
        float x = Start, shownFrom = 0;
        bool isShown = false;
        foreach (int cluster in Clusters)
        {
            bool shows = _text.Clusters[cluster].Character < visibleCharacters;
            if (shows && !isShown) shownFrom = x;
            if (!shows && isShown) DrawStretch(shownFrom, x);
            isShown = shows;
            x += _text.Clusters[cluster].Advance;
        }
        if (isShown) DrawStretch(shownFrom, x);

        void DrawStretch(float from, float to)
        {
            int left = Math.Clamp((int)(from * _size * _scale) - _left, 0, _picture!.Width);
            int right = Math.Clamp((int)(to * _size * _scale) - _left, left, _picture.Width);
            if (from == Start) left = 0;
            if (right > left) painter.DrawExact(_picture.Columns(left, right), baseline, _left + left, _top, _scale, tint);
        }
    }

    /// <summary>Running numbers: glyph by glyph, from pictures that all numbers share. Looks the same to the pixel.</summary>
    public void DrawDigits(Painter painter, Vector2 baseline, Color tint)
    {
        float scale = painter.SettledScale, pixels = _size * scale, x = Start;
        foreach (int index in Clusters)
        {
            var cluster = _text.Clusters[index];
            for (int i = cluster.FirstGlyph; i < cluster.FirstGlyph + cluster.GlyphCount; i++)
                GlyphPicture.Draw(painter, cluster.Face, pixels, _text.Glyphs[i].Id, baseline, (x + _text.Glyphs[i].OffsetX) * pixels, scale, tint);
            x += cluster.Advance;
        }
    }

    private void MakePicture(float scale, bool isLight)
    {
        (_scale, _isLight) = (scale, isLight);
        float pixels = _size * scale, x = Start;
        using var ink = new TextInk(pixels);
        foreach (int index in Clusters)
        {
            var cluster = _text.Clusters[index];
            float pen = x;
            for (int i = cluster.FirstGlyph; i < cluster.FirstGlyph + cluster.GlyphCount; i++)
            {
                var glyph = _text.Glyphs[i];
                ink.Add(cluster.Face, glyph.Id, new SKPoint((pen + glyph.OffsetX) * pixels, -glyph.OffsetY * pixels));
                pen += glyph.Advance;
            }
            x += cluster.Advance;
        }
        using var blob = ink.Build();
        (_left, _top) = ((int)MathF.Floor(ink.Box.Left) - 1, (int)MathF.Floor(ink.Box.Top) - 1);
        int width = (int)MathF.Ceiling(ink.Box.Right) + 1 - _left, height = (int)MathF.Ceiling(ink.Box.Bottom) + 1 - _top;
        _picture = Atlas.Draw(width, height, canvas => GlyphMask.Draw(canvas, blob, -_left, -_top, isLight));
    }
}
