using System.Numerics;

namespace Klavern.Engine;

/// <summary>Dispatches each frame's pointer and wheel to the components they are meant for.</summary>
public static class TouchRouter
{
    /// <summary>Canvas units after which a press becomes a drag.</summary>
    public const float DragThreshold = 10;

    /// <summary>A mouse that has rested for so long is not on its way to anything.</summary>
    private const double SecondsOfAim = 1;

    private static Node? _touched, _pressed;
    private static IDragTarget? _dragged;
    private static Control? _hovered;

    /// <summary>What the finger went down on; null when it touches nothing.</summary>
    public static Node? TouchedNode => _touched is { IsAlive: true } ? _touched : null;

    /// <summary>Whether the finger went down on the node or on something below it.</summary>
    public static bool Touches(Node node)
    {
        for (var touched = TouchedNode; touched != null; touched = touched.Parent)
            if (touched == node) return true;
        return false;
    }

    /// <summary>
    /// Whether the player may be about to press something on the node: the mouse rests on it or moves, maybe towards it, or a button there is still at
    /// work. What changes by itself waits that long.
    /// </summary>
    public static bool IsAimedAt(Node node)
    {
        var pointer = InputSystem.Pointer;
        return pointer.IsPresent && (pointer.IsTouching || Clock.UnscaledTime - pointer.MovedAt < SecondsOfAim || node.Rect?.Contains(pointer.Position) == true)
            || node.GetComponentsInChildren<Control>().Any(control => control.IsPointedAt);
    }

    /// <summary>The running press will not become a click.</summary>
    public static void CancelPress()
    {
        var pressed = _pressed;
        _pressed = null;
        Tell(pressed, static target => target.OnPointerUp(InputSystem.Pointer));
    }

    internal static void Deliver()
    {
        var pointer = InputSystem.Pointer;
        var hit = pointer.IsPresent ? HitTest.At(pointer.Position) : null;
        Hover(hit, pointer);
        switch (pointer.Phase)
        {
            case PointerPhase.Began: Press(hit, pointer); break;
            case PointerPhase.Moved: Move(pointer); break;
            case PointerPhase.Ended: Release(hit, pointer); break;
        }
        if (InputSystem.Wheel != Vector2.Zero) TurnWheel(hit);
    }

    /// <summary>While a finger is down, only what it went down on can light up.</summary>
    private static void Hover(Node? hit, Pointer pointer)
    {
        var control = pointer.IsTouching && pointer.Phase != PointerPhase.Began ? _hovered : NodeOf<Control>(hit)?.GetComponent<Control>();
        if (control != _hovered && _hovered is { IsAlive: true }) _hovered.IsHovered = false;
        _hovered = control is { IsAlive: true } ? control : null;
        if (_hovered != null) _hovered.IsHovered = Contains(_hovered.Node, hit);
    }

    private static void Press(Node? hit, Pointer pointer)
    {
        _touched = hit;
        _pressed = NodeOf<IPressTarget>(hit);
        Focus.FollowTouch(_pressed?.GetComponent<Control>());
        Tell(_pressed, static target => target.OnPointerDown(InputSystem.Pointer));
    }

    private static void Move(Pointer pointer)
    {
        if (_dragged == null) TryBeginDrag(pointer);
        else if (_dragged is Component { IsActiveAndEnabled: false }) EndDrag(pointer);
        else _dragged.OnDrag(pointer);
    }

    private static void TryBeginDrag(Pointer pointer)
    {
        var way = pointer.Position - pointer.Start;
        if (way.Length() < DragThreshold) return;
        var axis = MathF.Abs(way.X) >= MathF.Abs(way.Y) ? DragAxes.Horizontal : DragAxes.Vertical;
        for (var node = TouchedNode; node != null; node = node.Parent)
            foreach (var component in node.Components)
            {
                if (component is not IDragTarget target || !component.IsActiveAndEnabled || (target.DragAxes & axis) == 0) continue;
                if (node != _pressed) CancelPress();
                _dragged = target;
                target.OnBeginDrag(pointer);
                target.OnDrag(pointer);
                return;
            }
    }

    private static void Release(Node? hit, Pointer pointer)
    {
        if (pointer.Delta != Vector2.Zero) Move(pointer);
        var pressed = _pressed;
        bool isClick = _dragged == null && pressed != null && (NodeOf<IPressTarget>(hit) == pressed || HasSlidAway(pressed, pointer));
        _touched = null;
        CancelPress();
        EndDrag(pointer);
        if (isClick) Tell(pressed, static target => target.OnPointerClick(InputSystem.Pointer));
    }

    /// <summary>Whether the pressed node has moved on below a resting finger, as all does that slides into view: that is a click as well.</summary>
    private static bool HasSlidAway(Node pressed, Pointer pointer) =>
        pressed.IsAlive && (pointer.Position - pointer.Start).Length() < DragThreshold && HitTest.IsReachable(pressed);

    private static void EndDrag(Pointer pointer)
    {
        var dragged = _dragged;
        _dragged = null;
        if (dragged is Component { IsAlive: true }) dragged.OnEndDrag(pointer);
    }

    private static void TurnWheel(Node? hit)
    {
        for (var node = hit; node != null; node = node.Parent)
            foreach (var component in node.Components)
                if (component is IWheelTarget target && component.IsActiveAndEnabled && target.OnWheel(InputSystem.Wheel)) return;
    }

    /// <summary>The nearest node that handles events of this kind; a switched off component handles none.</summary>
    private static Node? NodeOf<T>(Node? node) where T : class
    {
        for (; node != null; node = node.Parent)
        {
            var components = node.Components;
            for (int i = 0; i < components.Count; i++)
                if (components[i] is T && components[i].Enabled) return node;
        }
        return null;
    }

    /// <summary>Calls all press targets of a node, of which any may destroy the others.</summary>
    private static void Tell(Node? node, Action<IPressTarget> message)
    {
        if (node is not { ActiveInHierarchy: true }) return;
        foreach (var component in node.Components.ToArray())
            if (component is IPressTarget target && component is { Enabled: true, IsAlive: true }) message(target);
    }

    private static bool Contains(Node ancestor, Node? node)
    {
        for (; node != null; node = node.Parent)
            if (node == ancestor) return true;
        return false;
    }

    internal static void Reset()
    {
        _touched = null;
        _pressed = null;
        _dragged = null;
        _hovered = null;
    }
}
