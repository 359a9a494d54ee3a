using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Where a rectangle hangs in its parent. <c>at</c> names the edges ("top-left", "bottom-wide", "fill"),
/// <c>margin</c> is the distance from them, <c>size</c> what they leave open.
/// </summary>
internal static class LayoutRect
{
    public static void Hang(UiRect rect, string at)
    {
        var (min, max) = (new Vector2(0.5f), new Vector2(0.5f));
        foreach (string word in at.Split('-'))
        {
            switch (word)
            {
                case "center" or "middle": break;
                case "left": min.X = max.X = 0; break;
                case "right": min.X = max.X = 1; break;
                case "top": min.Y = max.Y = 1; break;
                case "bottom": min.Y = max.Y = 0; break;
                case "wide": (min.X, max.X) = (0, 1); break;
                case "tall": (min.Y, max.Y) = (0, 1); break;
                case "fill": (min, max) = (Vector2.Zero, Vector2.One); break;
                default: throw new FormatException($"'{word}' is no place: top, bottom, middle, tall; left, right, center, wide; fill");
            }
        }
        rect.AnchorMin = min;
        rect.AnchorMax = max;
        rect.Pivot = (min + max) / 2;
        rect.AnchoredPosition = Vector2.Zero;
        rect.SizeDelta = new Vector2(min.X == max.X ? rect.SizeDelta.X : 0, min.Y == max.Y ? rect.SizeDelta.Y : 0);
    }

    /// <summary>One number for all sides, "sides,top and bottom" or "left,top,right,bottom".</summary>
    public static Vector4 Sides(string text) => LayoutValues.Floats(text) switch
    {
        [var all] => new Vector4(all),
        [var across, var down] => new Vector4(across, down, across, down),
        [var left, var top, var right, var bottom] => new Vector4(left, top, right, bottom),
        _ => throw new FormatException($"'{text}' is not one, two or four numbers"),
    };

    /// <summary>Moves the rectangle inwards from the edges it hangs on.</summary>
    public static void Inset(UiRect rect, Vector4 margin)
    {
        var (min, max, position, size) = (rect.AnchorMin, rect.AnchorMax, rect.AnchoredPosition, rect.SizeDelta);
        var (left, top, right, bottom) = (margin.X, margin.Y, margin.Z, margin.W);
        if (min.X != max.X) { size.X -= left + right; position.X += left + (-left - right) * rect.Pivot.X; }
        else position.X += min.X == 1 ? -right : min.X == 0 ? left : 0;
        if (min.Y != max.Y) { size.Y -= top + bottom; position.Y += bottom + (-top - bottom) * rect.Pivot.Y; }
        else position.Y += min.Y == 1 ? -top : min.Y == 0 ? bottom : 0;
        rect.SizeDelta = size;
        rect.AnchoredPosition = position;
    }
}
