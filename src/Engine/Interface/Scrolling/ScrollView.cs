using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Scrolls a content that is longer than its window: by dragging, with a fling that runs out, by wheel and by code. The window is the content's
/// parent; a <see cref="Mask"/> there hides the rest.
/// </summary>
public sealed class ScrollView : Component, IDragTarget, IWheelTarget
{
    private const float Friction = 2.2f, ReturnRate = 14, WheelRate = 20, SlowestFling = 12, WheelStep = 90;

    private Swipe _swipe;
    private bool _isDragged;
    private float _wheelWay;
    private Vector2 _reported = new(-1, -1);

    public Axis Axis = Axis.Vertical;

    /// <summary>What moves; without one, the first child.</summary>
    public Node? Content;

    /// <summary>Whether it goes on after the finger has let go.</summary>
    public bool Inertia = true;

    /// <summary>How far the content follows a finger beyond its ends, as a share of the way; 0 stops there.</summary>
    public float Give = 0.4f;

    /// <summary>Whenever the content has moved: across and up, 1 being the right end and the top.</summary>
    public BkEvent<Vector2> OnScroll { get; set; } = new();

    /// <summary>Canvas units a second towards the end of the content.</summary>
    public float Velocity { get; set; }

    /// <summary>How much of the content has passed the start of the window.</summary>
    public float Offset
    {
        get
        {
            if (Mover is not { } content || content.Node.Parent?.Rect is not { } window) return 0;
            return Axis == Axis.Horizontal
                ? window.LocalMin.X - content.LocalMin.X - content.PivotInParent.X
                : content.PivotInParent.Y + content.LocalMax.Y - window.LocalMax.Y;
        }
        set
        {
            float way = value - Offset;
            if (Mover is not { } content || MathF.Abs(way) < 0.001f) return;
            content.AnchoredPosition += Axis == Axis.Horizontal ? new Vector2(-way, 0) : new Vector2(0, way);
            Report();
        }
    }

    /// <summary>The offset at which the end of the content is seen.</summary>
    public float Range =>
        Mover is { } content && content.Node.Parent?.Rect is { } window
            ? Math.Max(0, content.Size[(int)Axis] - window.Size[(int)Axis])
            : 0;

    /// <summary>1 is the top of a vertical list and the right end of a horizontal one.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            float range = Range, share = range > 0 ? Math.Clamp(Offset / range, 0, 1) : 0;
            return Axis == Axis.Horizontal ? new Vector2(share, 1) : new Vector2(0, 1 - share);
        }
        set => JumpTo(Range * (Axis == Axis.Horizontal ? value.X : 1 - value.Y));
    }

    public void ScrollToTop() => JumpTo(0);
    public void ScrollToEnd() => JumpTo(Range);

    /// <summary>Scrolls just as far as it takes to see the rectangle.</summary>
    public void Reveal(UiRect rect)
    {
        if (Mover?.Node.Parent?.Rect is not { } window) return;
        if (window.ToLocal(rect.ToWorld(rect.LocalMin)) is not { } low || window.ToLocal(rect.ToWorld(rect.LocalMax)) is not { } high) return;
        int axis = (int)Axis;
        float way = Math.Min(0, low[axis] - window.LocalMin[axis]) + Math.Max(0, high[axis] - window.LocalMax[axis]);
        if (way != 0) JumpTo(Math.Clamp(Offset + (Axis == Axis.Horizontal ? way : -way), 0, Range));
    }

    public DragAxes DragAxes => Axis == Axis.Horizontal ? DragAxes.Horizontal : DragAxes.Vertical;

    public void OnBeginDrag(Pointer pointer)
    {
        _isDragged = true;
        _wheelWay = Velocity = 0;
        _swipe.Begin();
    }

    public void OnDrag(Pointer pointer)
    {
        float way = Axis == Axis.Horizontal ? -pointer.Delta.X : pointer.Delta.Y;
        float offset = Offset, range = Range;
        bool leaves = offset + way < 0 && way < 0 || offset + way > range && way > 0;
        offset += leaves ? way * Give : way;
        Offset = Give > 0 ? offset : Math.Clamp(offset, 0, range);
        _swipe.Move(way);
    }

    public void OnEndDrag(Pointer pointer)
    {
        _isDragged = false;
        Velocity = Inertia && Enabled ? _swipe.LetGo() : 0;
    }

    public bool OnWheel(Vector2 notches)
    {
        if (Range <= 0 || Axis == Axis.Horizontal && notches.X == 0 && StandsInVerticalList(Node)) return false;
        float turned = Axis == Axis.Horizontal && notches.X != 0 ? notches.X : notches.Y;
        _wheelWay = Math.Clamp(Offset + _wheelWay - turned * WheelStep, 0, Range) - Offset;
        Velocity = 0;
        return true;
    }

    /// <summary>
    /// Whether the node stands in a vertical list: a wheel that turns up and down is then meant for the list, not for what moves sideways in it.
    /// </summary>
    internal static bool StandsInVerticalList(Node node) =>
        node.Parent?.GetComponentInParent<ScrollView>() is { Axis: Axis.Vertical, Range: > 0 };

    protected override void OnFrame()
    {
        if (_isDragged)
        {
            _swipe.EndFrame();
            return;
        }
        float seconds = (float)Math.Min(Clock.UnscaledDelta, 0.05);
        bool isHeld = InputSystem.Pointer.IsTouching && TouchRouter.Touches(Node);
        if (isHeld && Velocity != 0) Catch();
        else if (_wheelWay != 0) GlideByWheel(seconds);
        else if (Velocity != 0) Coast(seconds);
        else if (!isHeld) ReturnToContent(seconds);
    }

    /// <summary>A finger on a running list stops it, and presses nothing.</summary>
    private void Catch()
    {
        if (MathF.Abs(Velocity) > SlowestFling * 8) TouchRouter.CancelPress();
        Velocity = 0;
    }

    private void GlideByWheel(float seconds)
    {
        float way = MathF.Abs(_wheelWay) < 0.5f ? _wheelWay : _wheelWay * (1 - MathF.Exp(-WheelRate * seconds));
        _wheelWay -= way;
        Offset += way;
    }

    private void Coast(float seconds)
    {
        float range = Range, offset = Offset;
        bool isOutside = offset < 0 || offset > range;
        Velocity *= MathF.Exp(-Friction * (isOutside ? 8 : 1) * seconds);
        offset += Velocity * seconds;
        Offset = Give > 0 ? offset : Math.Clamp(offset, 0, range);
        if (MathF.Abs(Velocity) < SlowestFling || Give <= 0 && (offset <= 0 || offset >= range)) Velocity = 0;
    }

    private void ReturnToContent(float seconds)
    {
        float offset = Offset, way = Math.Clamp(offset, 0, Range) - offset;
        if (way != 0) Offset = offset + (MathF.Abs(way) < 0.5f ? way : way * (1 - MathF.Exp(-ReturnRate * seconds)));
    }

    private void JumpTo(float offset)
    {
        Velocity = _wheelWay = 0;
        Offset = offset;
    }

    private void Report()
    {
        var position = NormalizedPosition;
        if (position == _reported) return;
        _reported = position;
        OnScroll.Raise(position);
    }

    private UiRect? Mover =>
        Content is { IsAlive: true } ? Content.Rect : Node.Children.Count > 0 ? Node.Children[0].Rect : null;
}
