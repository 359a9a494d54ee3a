/*
 * Draws a shape under a rounded clip by splitting the clip into pieces: the band between the
 * corners, then each corner row as single arc pixels and one run between them. Each piece goes
 * back through Polygon with its own clip and a weakened colour. Clip, rounding and full colour are
 * restored at the end.
 */
using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Clipping with round corners. What reaches into a corner is drawn row by row, and the pixels on the arc by the share that lies inside:
/// smooth without a stencil or a second shader. Of rounded masks inside each other the innermost counts.
/// </summary>
public sealed partial class Painter
{
    private Rounding _rounding;
    private Picture _picture = null!;
    /// <summary>
    /// Stays at full strength while pieces are drawn, so that weakening does not add up.
    /// </summary>
    private Color32 _color;

    private readonly record struct Rounding(ClipArea Area, int Radius)
    {
        /// <summary>
        /// A corner is touched only if the shape reaches the margin on both axes; one beside the
        /// middle of the left edge takes the quick way.
        /// </summary>
        public bool Cuts(Vector2 low, Vector2 high) =>
            Radius > 0 && (low.X < Area.Left + Radius || high.X > Area.Right - Radius) && (low.Y < Area.Top + Radius || high.Y > Area.Bottom - Radius);

        public bool Cuts(ReadOnlySpan<Corner> corners)
        {
            if (Radius == 0) return false;
            var (low, high) = (corners[0].Place, corners[0].Place);
            foreach (var corner in corners) (low, high) = (Vector2.Min(low, corner.Place), Vector2.Max(high, corner.Place));
            return Cuts(low, high);
        }
    }

    private void DrawRounded(ReadOnlySpan<Corner> corners)
    {
        var (clip, (area, radius)) = (_clip, _rounding);
        // Without this, Polygon would call back here endlessly.
        _rounding = default;
        DrawPiece(corners, clip.And(area with { Top = area.Top + radius, Bottom = area.Bottom - radius }), 1);
        for (int y = 0; y < radius; y++)
            foreach (float top in (ReadOnlySpan<float>)[area.Top + y, area.Bottom - y - 1])
            {
                int x = 0;
                for (; x < radius; x++)
                {
                    // Measured from the arc's centre to the pixel's. With radius 4, the top row
                    // gives -0.45, 0.20, 0.69 and 0.96: the first pixel is skipped, the next three
                    // are faint to nearly full.
                    float inside = radius + 0.5f - new Vector2(radius - x - 0.5f, radius - y - 0.5f).Length();
                    if (inside >= 1) break;
                    DrawPiece(corners, clip.And(new ClipArea(area.Left + x, top, area.Left + x + 1, top + 1)), inside);
                    DrawPiece(corners, clip.And(new ClipArea(area.Right - x - 1, top, area.Right - x, top + 1)), inside);
                }
                DrawPiece(corners, clip.And(new ClipArea(area.Left + x, top, area.Right - x, top + 1)), 1);
            }
        // Callers may draw several shapes after one Use, and the next must not inherit the last
        // piece's colour.
        Weaken(1);
        (_clip, _rounding) = (clip, new Rounding(area, radius));
    }

    private void DrawPiece(ReadOnlySpan<Corner> corners, ClipArea piece, float strength)
    {
        if (strength <= 0 || piece.IsEmpty) return;
        _clip = piece;
        Weaken(strength);
        Polygon(corners);
    }

    private void Weaken(float strength)
    {
        float light = _picture.IsPremultiplied ? strength : 1;
        var color = new Color32((byte)(_color.R * light), (byte)(_color.G * light), (byte)(_color.B * light), (byte)(_color.A * strength));
        // Live quads take their colour from this field when stored, so no drawing state is set.
        if (_livePicture != null) _liveColor = color;
        else Use(_picture, color);
    }
}
