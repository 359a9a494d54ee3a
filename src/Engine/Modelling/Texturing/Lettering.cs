using System.Numerics;
using SkiaSharp;

namespace Klavern.Engine.Modelling;

/// <summary>A few figures or capitals in the game's display font, to be painted into a picture. Safe on any thread.</summary>
public sealed class Lettering
{
    /// <summary>Texels from the foot of a capital to its top; half as many stay free around the text.</summary>
    private const int CapHeight = 160;

    private static readonly Lazy<SKTypeface> Display = new(() => FontFaces.Load(weight: 700, width: 75));

    private readonly byte[] _ink;
    private readonly int _width, _height = CapHeight * 2;

    public Lettering(string text)
    {
        using var font = new SKFont(Display.Value, CapHeight) { Hinting = SKFontHinting.None, Subpixel = true };
        font.MeasureText("H", out var capital);
        font.Size *= CapHeight / capital.Height;
        _width = (int)font.MeasureText(text) + CapHeight;
        using var picture = new SKBitmap(_width, _height, SKColorType.Alpha8, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear();
        canvas.DrawText(text, _width / 2f, CapHeight * 1.5f, SKTextAlign.Center, font, paint);
        _ink = picture.Bytes;
    }

    /// <summary>1 inside the writing, 0 outside. The place counts in heights of a capital from the middle of the text, y up.</summary>
    public float Cover(Vector2 place)
    {
        float x = _width / 2f + place.X * CapHeight, y = _height / 2f - place.Y * CapHeight;
        if (x < 0 || y < 0 || x >= _width - 1 || y >= _height - 1) return 0;
        int at = (int)y * _width + (int)x;
        return float.Lerp(float.Lerp(_ink[at], _ink[at + 1], x % 1), float.Lerp(_ink[at + _width], _ink[at + _width + 1], x % 1), y % 1) / 255;
    }
}
