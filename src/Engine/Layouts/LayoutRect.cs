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
        rect.Hang(min, max);
    }

    /// <summary>Moves the rectangle inwards from the edges it hangs on.</summary>
    public static void Inset(UiRect rect, Edges margin)
    {
        var (left, top, right, bottom) = margin;
        var (shift, growth) = (Vector2.Zero, Vector2.Zero);
        if (rect.IsStretched(Axis.Horizontal)) (shift.X, growth.X) = (left - (left + right) * rect.Pivot.X, -left - right);
        else shift.X = rect.AnchorMin.X == 1 ? -right : rect.AnchorMin.X == 0 ? left : 0;
        if (rect.IsStretched(Axis.Vertical)) (shift.Y, growth.Y) = (bottom - (top + bottom) * rect.Pivot.Y, -top - bottom);
        else shift.Y = rect.AnchorMin.Y == 1 ? -top : rect.AnchorMin.Y == 0 ? bottom : 0;
        rect.Inset(shift, growth);
    }
}
