using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Hit testing finds what lies under the pointer: the last drawn control, list or graphic that takes touches, seen or not. Beside the canvas that is
/// only what belongs into the <see cref="FreeRoom"/>, and whatever covers the canvas, since it covers the window: locks, scrims, "click anywhere".
/// </summary>
public static class HitTest
{
    public static Node? At(Vector2 worldPoint)
    {
        var roots = World.RootNodes;
        bool isOnCanvas = MathF.Abs(worldPoint.X) <= Canvas.Size.X / 2;
        for (int i = roots.Count - 1; i >= 0; i--)
            if (roots[i].Rect != null && Find(roots[i], worldPoint, isOnCanvas) is { } hit) return hit;
        return null;
    }

    /// <summary>Whether a finger in its middle would reach the node or something below it.</summary>
    public static bool IsReachable(Node node)
    {
        if (node.Rect is not { } rect || !IsInView(node)) return false;
        for (var hit = At(rect.WorldCenter); hit != null; hit = hit.Parent)
            if (hit == node) return true;
        return false;
    }

    /// <summary>Its middle lies on the canvas, or in the free room if it belongs there.</summary>
    internal static bool IsInView(Node node)
    {
        if (node.Rect is not { } rect) return true;
        var (place, half) = (rect.WorldCenter, Canvas.Size / 2);
        return MathF.Abs(place.Y) <= half.Y && (MathF.Abs(place.X) <= half.X || node.GetComponentInParent<FreeRoom>() != null);
    }

    private static bool CoversCanvas(UiRect rect) => rect.Contains(Vector2.One - Canvas.Size / 2) && rect.Contains(Canvas.Size / 2 - Vector2.One);

    /// <param name="isInside">On the canvas, or below what lies in the free room.</param>
    private static Node? Find(Node node, Vector2 point, bool isInside)
    {
        if (!node.ActiveInHierarchy) return null;
        bool isHit = false;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].Enabled) continue;
            if (components[i] is ITouchFilter filter && !filter.LetsTouch(point)) return null;
            isInside |= components[i] is FreeRoom;
            if (components[i] is Graphic { TakesTouches: true } or IPressTarget or IDragTarget { DragAxes: not DragAxes.None }) isHit = true;
        }

        var children = node.Children;
        for (int i = children.Count - 1; i >= 0; i--)
            if (Find(children[i], point, isInside) is { } hit) return hit;
        return isHit && node.Rect is { } rect && (isInside ? rect.Contains(point) : CoversCanvas(rect)) ? node : null;
    }
}
