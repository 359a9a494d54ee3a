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
        int[] order = InSightOrder(text, line);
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

    /// <summary>From left to right. Blanks that hang over the end of a line are left out.</summary>
    private static int[] InSightOrder(ShapedText text, TextLine line)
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
        var box = SKRect.Empty;
        using var builder = new SKTextBlobBuilder();
        var glyphs = new List<ushort>();
        var places = new List<SKPoint>();
        for (int i = 0; i < Clusters.Length; i++)
        {
            var cluster = _text.Clusters[Clusters[i]];
            for (int glyph = cluster.FirstGlyph; glyph < cluster.FirstGlyph + cluster.GlyphCount; glyph++)
            {
                var shaped = _text.Glyphs[glyph];
                glyphs.Add(shaped.Id);
                places.Add(new SKPoint((x + shaped.OffsetX) * pixels, -shaped.OffsetY * pixels));
                x += shaped.Advance;
            }
            x += cluster.Advance - AdvanceOfGlyphs(cluster);
            bool faceEnds = i + 1 == Clusters.Length || _text.Clusters[Clusters[i + 1]].Face != cluster.Face;
            if (faceEnds && glyphs.Count > 0) AddRun(cluster.Face);
        }
        using var blob = builder.Build();
        (_left, _top) = ((int)MathF.Floor(box.Left) - 1, (int)MathF.Floor(box.Top) - 1);
        int width = (int)MathF.Ceiling(box.Right) + 1 - _left, height = (int)MathF.Ceiling(box.Bottom) + 1 - _top;
        _picture = Atlas.Draw(width, height, canvas => GlyphMask.Draw(canvas, blob, -_left, -_top, isLight));

        void AddRun(FontFace face)
        {
            using var font = face.FontAt(pixels);
            ushort[] ids = [.. glyphs];
            var boxes = new SKRect[ids.Length];
            font.GetGlyphWidths(ids, [], boxes, null);
            for (int i = 0; i < boxes.Length; i++)
            {
                if (boxes[i].IsEmpty) continue;
                boxes[i].Offset(places[i]);
                box = box.IsEmpty ? boxes[i] : SKRect.Union(box, boxes[i]);
            }
            builder.AddPositionedRun(ids, font, [.. places]);
            glyphs.Clear();
            places.Clear();
        }
    }

    private float AdvanceOfGlyphs(Cluster cluster)
    {
        float advance = 0;
        for (int i = cluster.FirstGlyph; i < cluster.FirstGlyph + cluster.GlyphCount; i++) advance += _text.Glyphs[i].Advance;
        return advance;
    }
}
