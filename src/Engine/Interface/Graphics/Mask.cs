using System.Numerics;

namespace Klavern.Engine;

/// <summary>Nothing below its node is drawn or touched outside the node's rectangle.</summary>
public sealed class Mask : PaintScope, ITouchFilter
{
    protected internal override bool CoversOwnGraphics => false;

    public bool LetsTouch(Vector2 worldPoint) => Rect.Contains(worldPoint);

    protected internal override void Begin(Painter painter) => painter.PushClip(Rect.LocalMin, Rect.LocalMax);
    protected internal override void End(Painter painter) => painter.PopClip();
}
