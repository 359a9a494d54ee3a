using System.Numerics;

namespace Klavern.Engine;

/// <summary>A clipping mask: nothing below its node is drawn or touched outside the node's rectangle.</summary>
public sealed class Mask : PaintScope, ITouchFilter
{
    /// <summary>Rounds the corners of what is drawn; half the size makes a circle.</summary>
    public float Radius;

    protected internal override bool CoversOwnGraphics => false;

    public bool LetsTouch(Vector2 worldPoint) => Rect.Contains(worldPoint);

    protected internal override void Begin(Painter painter) => painter.PushClip(Rect.LocalMin, Rect.LocalMax, Radius);
    protected internal override void End(Painter painter) => painter.PopClip();
}
