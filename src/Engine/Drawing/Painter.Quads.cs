/*
 * Works out colour and blending for a picture, cuts its shape at the clip and sends what is left
 * to Rlgl as quads. Use comes first and may refuse; it leaves picture and colour in fields for the
 * steps after it. Upright trims axis-parallel rectangles by arithmetic, Polygon cuts other shapes
 * edge by edge. Both turn to DrawRounded where a round corner is touched, and otherwise end in
 * Emit.
 */
using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>Colours, blends and cuts quads, and hands them to the graphics library.</summary>
public sealed partial class Painter
{
    /// <summary>Sets texture, blending and colour; false when nothing would be seen.</summary>
    private bool Use(Picture picture, Color tint)
    {
        // A silhouette replaces the colour but multiplies the alphas: 0.5 over a tint of 0.5 gives
        // 0.25.
        if (_silhouette is { } shade) tint = shade.WithAlpha(shade.A * tint.A);
        float alpha = tint.A * _opacity;
        if (alpha <= 0 || !picture.IsAlive) return false;
        picture.MarkUsed();
        // Premultiplied pictures need the alpha in the colour too: white at alpha 0.5 becomes 128
        // in all four parts, otherwise 255, 255, 255, 128.
        float light = picture.IsPremultiplied ? alpha * 255 : 255;
        var color = new Color32(Part(tint.R * light), Part(tint.G * light), Part(tint.B * light), Part(alpha * 255));
        (_picture, _color) = (picture, color);
        if (_isRecording && RecordsLive(picture, color)) return true;
        Use(picture, color);
        return true;

        // Clamping comes first, since a byte cannot hold more than 255; the added half makes the
        // cast round.
        static byte Part(float part) => (byte)(Math.Clamp(part, 0, 255) + 0.5f);
    }

    /// <summary>
    /// Resets the live picture to null for ordinary ones, or Emit would add their quads to the
    /// previous live picture.
    /// </summary>
    private bool RecordsLive(Picture picture, Color32 color)
    {
        (_livePicture, _liveColor) = (picture.IsLive ? picture : null, color);
        if (picture.IsLive) _resting.CloseLayer();
        else _resting.OpenLayer();
        return picture.IsLive;
    }

    private void Use(Picture picture, Color32 color)
    {
        if (picture.IsPremultiplied != _blendsPremultiplied) SwitchBlending(picture.IsPremultiplied);
        Rlgl.SetTexture(picture.TextureId);
        Rlgl.Color4ub(color.R, color.G, color.B, color.A);
    }

    /// <summary>
    /// Skips clip, rounding and recording, so the corners must already be cut and the colour final.
    /// </summary>
    internal void Put(Picture picture, Corner a, Corner b, Corner c, Corner d, Color32 color)
    {
        Use(picture, color);
        Quad(a, b, c, d);
    }

    private void SwitchBlending(bool premultiplied)
    {
        _blendsPremultiplied = premultiplied;
        // Alpha has its own factors so that the target keeps true coverage: 0.5 drawn over empty
        // leaves 0.5, not 0.25.
        if (!premultiplied)
            Rlgl.SetBlendFactorsSeparate(Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(premultiplied ? BlendMode.AlphaPremultiply : BlendMode.CustomSeparate);
    }

    private void Upright(Vector2 a, Vector2 b, Vector2 uvA, Vector2 uvB)
    {
        // Texture coordinates swap along with the places, so a mirrored picture stays mirrored.
        if (a.X > b.X) (a.X, b.X, uvA.X, uvB.X) = (b.X, a.X, uvB.X, uvA.X);
        if (a.Y > b.Y) (a.Y, b.Y, uvA.Y, uvB.Y) = (b.Y, a.Y, uvB.Y, uvA.Y);
        // Also drops empty rectangles, which would divide by zero below.
        if (a.X >= _clip.Right || b.X <= _clip.Left || a.Y >= _clip.Bottom || b.Y <= _clip.Top || a.X >= b.X || a.Y >= b.Y) return;
        if (_rounding.Cuts(a, b))
        {
            DrawRounded([new(a, uvA), new(new Vector2(a.X, b.Y), new Vector2(uvA.X, uvB.Y)), new(b, uvB),
                new(new Vector2(b.X, a.Y), new Vector2(uvB.X, uvA.Y))]);
            return;
        }

        var uvPerPixel = (uvB - uvA) / (b - a);
        // A rectangle from 10 to 30 with u from 0 to 1, cut at 15, starts at u 0.25.
        if (a.X < _clip.Left) { uvA.X += (_clip.Left - a.X) * uvPerPixel.X; a.X = _clip.Left; }
        if (a.Y < _clip.Top) { uvA.Y += (_clip.Top - a.Y) * uvPerPixel.Y; a.Y = _clip.Top; }
        if (b.X > _clip.Right) { uvB.X -= (b.X - _clip.Right) * uvPerPixel.X; b.X = _clip.Right; }
        if (b.Y > _clip.Bottom) { uvB.Y -= (b.Y - _clip.Bottom) * uvPerPixel.Y; b.Y = _clip.Bottom; }
        Emit(new Corner(a, uvA), new Corner(new Vector2(a.X, b.Y), new Vector2(uvA.X, uvB.Y)), new Corner(b, uvB),
            new Corner(new Vector2(b.X, a.Y), new Vector2(uvB.X, uvA.Y)));
    }

    /// <summary>Cuts a convex polygon at the four clip edges, then draws it as a fan.</summary>
    private void Polygon(ReadOnlySpan<Corner> corners)
    {
        if (_rounding.Cuts(corners))
        {
            DrawRounded(corners);
            return;
        }
        // Cutting a convex shape at one edge adds at most one corner, so four corners grow to
        // eight at most. The two buffers trade roles after each edge.
        Span<Corner> first = stackalloc Corner[12], second = stackalloc Corner[12];
        corners.CopyTo(first);
        int count = corners.Length;
        for (int edge = 0; edge < 4; edge++)
        {
            count = Cut(first[..count], second, edge);
            var swap = first;
            first = second;
            second = swap;
        }
        // Each quad holds two triangles of the fan; an odd last one repeats its final corner. Five
        // corners give 0, 1, 2, 3 and 0, 3, 4, 4.
        for (int i = 1; i + 1 < count; i += 2) Emit(first[0], first[i], first[i + 1], first[Math.Min(i + 2, count - 1)]);
    }

    private int Cut(ReadOnlySpan<Corner> corners, Span<Corner> kept, int edge)
    {
        int count = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            var (current, next) = (corners[i], corners[(i + 1) % corners.Length]);
            float depth = Depth(current.Place, edge), nextDepth = Depth(next.Place, edge);
            if (depth >= 0) kept[count++] = current;
            if (depth >= 0 == nextDepth >= 0) continue;
            // The signs differ here, so the divisor is not zero. Depths 3 and -1 put the new
            // corner at 0.75 of the way.
            float share = depth / (depth - nextDepth);
            kept[count++] = new Corner(Vector2.Lerp(current.Place, next.Place, share), Vector2.Lerp(current.Uv, next.Uv, share));
        }
        return count;
    }

    /// <summary>
    /// Zero or more means inside the edge, in pixels, with y growing downwards.
    /// </summary>
    private float Depth(Vector2 place, int edge) => edge switch
    {
        0 => place.X - _clip.Left,
        1 => _clip.Right - place.X,
        2 => place.Y - _clip.Top,
        _ => _clip.Bottom - place.Y,
    };

    /// <summary>
    /// While recording, quads of a live picture are stored with their colour instead of drawn;
    /// others are drawn and also reported to the resting picture.
    /// </summary>
    private void Emit(Corner a, Corner b, Corner c, Corner d)
    {
        if (_livePicture != null) _resting.AddLive(_livePicture, a, b, c, d, _liveColor);
        else
        {
            if (_isRecording) _resting.Cover(a, b, c, d);
            Quad(a, b, c, d);
        }
    }

    private static void Quad(Corner a, Corner b, Corner c, Corner d)
    {
        Rlgl.Begin(DrawMode.Quads);
        Rlgl.TexCoord2f(a.Uv.X, a.Uv.Y);
        Rlgl.Vertex2f(a.Place.X, a.Place.Y);
        Rlgl.TexCoord2f(b.Uv.X, b.Uv.Y);
        Rlgl.Vertex2f(b.Place.X, b.Place.Y);
        Rlgl.TexCoord2f(c.Uv.X, c.Uv.Y);
        Rlgl.Vertex2f(c.Place.X, c.Place.Y);
        Rlgl.TexCoord2f(d.Uv.X, d.Uv.Y);
        Rlgl.Vertex2f(d.Place.X, d.Place.Y);
        Rlgl.End();
    }
}
