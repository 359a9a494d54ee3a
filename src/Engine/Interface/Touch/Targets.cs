using System.Numerics;

namespace Klavern.Engine;

/// <summary>A component that answers presses. The topmost graphic under the finger is hit; its nearest such ancestor gets the press.</summary>
public interface IPressTarget
{
    void OnPointerDown(Pointer pointer);

    /// <summary>Also when the finger has left or a drag took over; only a click counts.</summary>
    void OnPointerUp(Pointer pointer);

    /// <summary>Pressed and released on the same target.</summary>
    void OnPointerClick(Pointer pointer);
}

[Flags]
public enum DragAxes { None = 0, Horizontal = 1, Vertical = 2, Both = 3 }

/// <summary>
/// A component that can be dragged. After a short way the nearest one that drags along it takes the finger
/// over, and what was pressed gets no click. A drag that began always ends, also when the component is switched off.
/// </summary>
public interface IDragTarget
{
    DragAxes DragAxes { get; }
    void OnBeginDrag(Pointer pointer);
    void OnDrag(Pointer pointer);
    void OnEndDrag(Pointer pointer);
}

/// <summary>A component that the wheel moves.</summary>
public interface IWheelTarget
{
    /// <summary>False hands the wheel on to the next one above.</summary>
    bool OnWheel(Vector2 notches);
}

/// <summary>Decides whether its node and everything below it can be hit at a point.</summary>
public interface ITouchFilter
{
    bool LetsTouch(Vector2 worldPoint);
}
