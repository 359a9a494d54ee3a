using System.Numerics;

namespace Klavern.Engine;

/// <summary>Hit testing finds what lies under the pointer: the last drawn control, list or graphic that takes touches, seen or not.</summary>
public static class HitTest
{
    public static Node? At(Vector2 worldPoint)
    {
        var roots = World.RootNodes;
        for (int i = roots.Count - 1; i >= 0; i--)
            if (roots[i].Rect != null && Find(roots[i], worldPoint) is { } hit) return hit;
        return null;
    }

    /// <summary>Whether a finger in its middle would reach the node or something below it.</summary>
    public static bool IsReachable(Node node)
    {
        if (node.Rect is not { } rect || !IsOnCanvas(rect.WorldCenter)) return false;
        for (var hit = At(rect.WorldCenter); hit != null; hit = hit.Parent)
            if (hit == node) return true;
        return false;
    }

    private static bool IsOnCanvas(Vector2 point) => MathF.Abs(point.X) <= Canvas.Size.X / 2 && MathF.Abs(point.Y) <= Canvas.Size.Y / 2;

    private static Node? Find(Node node, Vector2 point)
    {
        if (!node.ActiveInHierarchy) return null;
        bool isHit = false;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].Enabled) continue;
            if (components[i] is ITouchFilter filter && !filter.LetsTouch(point)) return null;
            if (components[i] is Graphic { TakesTouches: true } or IPressTarget or IDragTarget { DragAxes: not DragAxes.None }) isHit = true;
        }

        var children = node.Children;
        for (int i = children.Count - 1; i >= 0; i--)
            if (Find(children[i], point) is { } hit) return hit;
        return isHit && node.Rect?.Contains(point) == true ? node : null;
    }
}
