using System.Numerics;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>Letters as part of a vector picture, such as the grade on a badge.</summary>
public static class Lettering
{
    /// <summary>The outline as path data, with the middle of the capitals at the given point; y goes down, as in pictures.</summary>
    public static string Outline(string letters, string role, float size, Vector2 middle)
    {
        var type = Theme.Current.Role(role);
        var face = FontFaces.Main(type.Weight, type.Width);
        using var font = face.FontAt(size);
        using var probe = font.GetTextPath(letters, SKPoint.Empty);
        using var outline = font.GetTextPath(letters, new SKPoint(middle.X - probe.TightBounds.MidX, middle.Y + face.CapHeight * size / 2));
        return outline.ToSvgPathData();
    }
}
