using SkiaSharp;

namespace Klavern.Engine;

/// <summary>Glyphs at their places on a line, collected to be drawn together, and the box around their ink.</summary>
internal sealed class TextInk(float pixels) : IDisposable
{
    private readonly SKTextBlobBuilder _builder = new();
    private readonly List<ushort> _glyphs = [];
    private readonly List<SKPoint> _places = [];
    private FontFace? _face;

    /// <summary>In pixels from the line's start on its baseline.</summary>
    public SKRect Box { get; private set; }

    public void Add(FontFace face, ushort glyph, SKPoint place)
    {
        if (face != _face) EndRun();
        _face = face;
        _glyphs.Add(glyph);
        _places.Add(place);
    }

    public SKTextBlob? Build()
    {
        EndRun();
        return _builder.Build();
    }

    public void Dispose() => _builder.Dispose();

    /// <summary>Hands the glyphs collected so far to Skia, which takes one face at a time.</summary>
    private void EndRun()
    {
        if (_glyphs.Count == 0) return;
        using var font = _face!.FontAt(pixels);
        ushort[] glyphs = [.. _glyphs];
        var boxes = new SKRect[glyphs.Length];
        font.GetGlyphWidths(glyphs, [], boxes, null);
        for (int i = 0; i < boxes.Length; i++)
        {
            if (boxes[i].IsEmpty) continue;
            boxes[i].Offset(_places[i]);
            Box = Box.IsEmpty ? boxes[i] : SKRect.Union(Box, boxes[i]);
        }
        _builder.AddPositionedRun(glyphs, font, [.. _places]);
        _glyphs.Clear();
        _places.Clear();
    }
}
