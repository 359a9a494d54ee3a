using System.Numerics;

namespace Klavern.Engine;

public enum PointerPhase { Hovering, Began, Moved, Resting, Ended }

/// <summary>The mouse pointer, as of this frame. Positions are in interface world space, so that the feel of a drag does not depend on the window.</summary>
public sealed class Pointer
{
    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    public PointerPhase Phase { get; internal set; }

    /// <summary>Where the running or the last touch began.</summary>
    public Vector2 Start { get; internal set; }

    public bool IsTouching => Phase is not (PointerPhase.Hovering or PointerPhase.Ended);

    /// <summary>When it last moved, in <see cref="Clock.UnscaledTime"/>.</summary>
    public double MovedAt { get; internal set; } = double.NegativeInfinity;

    /// <summary>False until the pointer was first seen over the window, and while it is outside.</summary>
    public bool IsPresent { get; internal set; }
}
