using System.Numerics;

namespace Klavern.Engine;

/// <summary>The ways to put a picture into a local rectangle.</summary>
public sealed partial class Painter
{
    /// <summary>Stretches a picture over a local rectangle. Edges land on whole pixels unless the node is turned or scaled.</summary>
    public void Draw(Picture picture, Vector2 min, Vector2 max, Color tint) =>
        Draw(picture, min, max, picture.UvMin, picture.UvMax, tint);

    public void Fill(Vector2 min, Vector2 max, Color color) => Draw(Atlas.White, min, max, color);

    private void Draw(Picture picture, Vector2 min, Vector2 max, Vector2 uvMin, Vector2 uvMax, Color tint)
    {
        if (!Use(picture, tint)) return;
        var topLeft = ToPixels(new Vector2(min.X, max.Y));
        var bottomRight = ToPixels(new Vector2(max.X, min.Y));
        if (_isUpright)
        {
            if (IsAtRest) (topLeft, bottomRight) = OnWholePixels(picture, topLeft, bottomRight);
            Upright(topLeft, bottomRight, uvMin, uvMax);
            return;
        }
        Span<Corner> corners =
        [
            new(topLeft, uvMin),
            new(ToPixels(min), new Vector2(uvMin.X, uvMax.Y)),
            new(bottomRight, uvMax),
            new(ToPixels(max), new Vector2(uvMax.X, uvMin.Y)),
        ];
        Polygon(corners);
    }

    /// <summary>A picture that was made for this rectangle keeps its size, or it would be blurred where the edges round differently.</summary>
    private static (Vector2 TopLeft, Vector2 BottomRight) OnWholePixels(Picture picture, Vector2 topLeft, Vector2 bottomRight)
    {
        var (size, own) = (bottomRight - topLeft, new Vector2(picture.Width, picture.Height));
        bool wasMadeForIt = picture.IsDrawnHere && MathF.Abs(size.X - own.X) < 1 && MathF.Abs(size.Y - own.Y) < 1;
        return wasMadeForIt ? (Round(topLeft), Round(topLeft) + own) : OnWholePixels(topLeft, bottomRight);
    }

    /// <summary>Two opposite corners, the lower numbers first. Thin lines are all equally thick and never vanish.</summary>
    private static (Vector2 Low, Vector2 High) OnWholePixels(Vector2 corner, Vector2 opposite)
    {
        const float Thin = 4;
        var (low, high) = (Vector2.Min(corner, opposite), Vector2.Max(corner, opposite));
        var size = high - low;
        var (from, to) = (Round(low), Round(high));
        if (size.X < Thin) to.X = from.X + Math.Max(1, MathF.Floor(size.X + 0.5f));
        if (size.Y < Thin) to.Y = from.Y + Math.Max(1, MathF.Floor(size.Y + 0.5f));
        return (from, to);
    }

    /// <summary>Draws the filled part of a progress bar or dial: what the bar, or the hand of a clock, has passed.</summary>
    public void DrawPart(Picture picture, Vector2 min, Vector2 max, Color tint, ImageFill fill, float amount)
    {
        if (amount <= 0) return;
        var (uvMin, uvMax) = (picture.UvMin, picture.UvMax);
        switch (fill)
        {
            case ImageFill.FromLeft:
                max.X = min.X + (max.X - min.X) * amount;
                uvMax.X = uvMin.X + (uvMax.X - uvMin.X) * amount;
                Draw(picture, min, max, uvMin, uvMax, tint);
                break;
            case ImageFill.FromRight:
                min.X = max.X - (max.X - min.X) * amount;
                uvMin.X = uvMax.X - (uvMax.X - uvMin.X) * amount;
                Draw(picture, min, max, uvMin, uvMax, tint);
                break;
            default:
                if (Use(picture, tint)) Sector(picture, min, max, amount, fill == ImageFill.Clockwise ? 1 : -1);
                break;
        }
    }

    /// <summary>A fan of triangles from the middle, with a corner wherever the hand passes one of the rectangle's.</summary>
    private void Sector(Picture picture, Vector2 min, Vector2 max, float amount, int direction)
    {
        Span<float> stops = [0.125f, 0.375f, 0.625f, 0.875f, 1];
        float from = 0;
        foreach (float stop in stops)
        {
            float to = Math.Min(stop, amount);
            if (to <= from) break;
            Span<Corner> triangle = [At(null), At(from), At(to)];
            Polygon(triangle);
            from = to;
        }

        Corner At(float? turn)
        {
            var share = new Vector2(0.5f, 0.5f);
            if (turn is { } t)
            {
                var hand = new Vector2(MathF.Sin(t * MathF.Tau) * direction, MathF.Cos(t * MathF.Tau));
                share += hand / (2 * Math.Max(MathF.Abs(hand.X), MathF.Abs(hand.Y)));
            }
            var uv = picture.UvMin + (picture.UvMax - picture.UvMin) * new Vector2(share.X, 1 - share.Y);
            return new Corner(ToPixels(min + (max - min) * share), uv);
        }
    }

    /// <summary>
    /// Draws a picture pixel by pixel, that many pixels right of and below a local point: for text. The point lands on a
    /// whole pixel, so that pictures which share it keep their distance.
    /// </summary>
    internal void DrawExact(Picture picture, Vector2 point, int right, int down, float pictureScale, Color tint)
    {
        if (!Use(picture, tint)) return;
        var corner = ToPixels(point);
        if (IsAtRest)
        {
            corner = Round(corner) + new Vector2(right, down);
            Upright(corner, corner + new Vector2(picture.Width, picture.Height), picture.UvMin, picture.UvMax);
            return;
        }
        Vector2 x = _xAxis / pictureScale, y = -_yAxis / pictureScale;
        corner += x * right + y * down;
        var (width, height) = (x * picture.Width, y * picture.Height);
        if (_isUpright)
        {
            Upright(corner, corner + width + height, picture.UvMin, picture.UvMax);
            return;
        }
        Span<Corner> corners =
        [
            new(corner, picture.UvMin),
            new(corner + height, new Vector2(picture.UvMin.X, picture.UvMax.Y)),
            new(corner + height + width, picture.UvMax),
            new(corner + width, new Vector2(picture.UvMax.X, picture.UvMin.Y)),
        ];
        Polygon(corners);
    }

    /// <summary>Draws a nine-slice picture: corners keep their size, edges stretch along their side, the middle stretches both ways.</summary>
    internal void DrawSlices(SlicedPicture slices, Vector2 min, Vector2 max, Color tint)
    {
        var picture = slices.Picture;
        if (!Use(picture, tint)) return;
        float unit = 1 / slices.Scale, outset = slices.Outset * unit;
        if (IsAtRest)
        {
            var (low, high) = OnWholePixels(ToPixels(min), ToPixels(max));
            (min, max) = (ToLocal(new Vector2(low.X, high.Y)), ToLocal(new Vector2(high.X, low.Y)));
        }
        Span<float> x = [min.X - outset, min.X - outset + slices.Left * unit, max.X + outset - slices.Right * unit, max.X + outset];
        Span<float> y = [max.Y + outset, max.Y + outset - slices.Top * unit, min.Y - outset + slices.Bottom * unit, min.Y - outset];
        Span<float> u = [0, slices.Left, picture.Width - slices.Right, picture.Width];
        Span<float> v = [0, slices.Top, picture.Height - slices.Bottom, picture.Height];
        var uvPerPixel = (picture.UvMax - picture.UvMin) / new Vector2(picture.Width, picture.Height);
        for (int row = 0; row < 3; row++)
        {
            if (v[row + 1] <= v[row]) continue;
            for (int column = 0; column < 3; column++)
            {
                if (u[column + 1] <= u[column]) continue;
                Span<Corner> corners =
                    [At(column, row, x, y, u, v), At(column, row + 1, x, y, u, v), At(column + 1, row + 1, x, y, u, v), At(column + 1, row, x, y, u, v)];
                if (_isUpright) Upright(corners[0].Place, corners[2].Place, corners[0].Uv, corners[2].Uv);
                else Polygon(corners);
            }
        }

        Corner At(int column, int row, Span<float> x, Span<float> y, Span<float> u, Span<float> v) =>
            new(ToPixels(new Vector2(x[column], y[row])), picture.UvMin + new Vector2(u[column], v[row]) * uvPerPixel);
    }

    /// <summary>From pixels to local units, for nodes that are not turned.</summary>
    private Vector2 ToLocal(Vector2 pixels) => new((pixels.X - _origin.X) / _xAxis.X, (pixels.Y - _origin.Y) / _yAxis.Y);

    private static Vector2 Round(Vector2 place) => new(MathF.Floor(place.X + 0.5f), MathF.Floor(place.Y + 0.5f));
}
