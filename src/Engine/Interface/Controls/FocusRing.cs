using System.Numerics;

namespace Klavern.Engine;

/// <summary>The outline around the control that has the keyboard focus.</summary>
internal static class FocusRing
{
    /// <summary>From the control's edge to the outer edge of the line.</summary>
    private const float Distance = 7;

    private static Node? _ring;

    public static void Show(Control? control)
    {
        _ring?.Destroy();
        _ring = null;
        if (control is not { ShowsRing: true, Node.Rect: not null }) return;

        bool isOnPaper = control.Node.Parent is { } around && Panel.Around(around) is { IsInk: false };
        _ring = Node.Detached("FocusRing", isInterface: true);
        _ring.Rect!.Hang(Vector2.Zero, Vector2.One);
        _ring.Rect.SizeDelta = new Vector2(2 * Distance);
        _ring.AddComponent<LayoutElement>().LeaveOut = true;
        _ring.AddComponent(new Panel { Style = isOnPaper ? "focus" : "focus-on-ink", TakesTouches = false });
        _ring.SetParent(control.Node);
    }
}
