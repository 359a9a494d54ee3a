using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// For what belongs to the world and not to the panel: lays its node over the free room beside the panel, and over the canvas itself in a window
/// without one. Its parent fills the canvas.
/// </summary>
public sealed class FreeRoom : PaintScope
{
    /// <summary>In canvas units: on the widest screens arrows stay within reach of what they page.</summary>
    public float Widest = float.PositiveInfinity;

    protected override void OnCreate()
    {
        Canvas.Moved += Fit;
        Fit();
    }

    protected override void OnDestroyed() => Canvas.Moved -= Fit;

    protected internal override void Begin(Painter painter) => painter.PushWindow();
    protected internal override void End(Painter painter) => painter.PopClip();

    private void Fit()
    {
        var (left, right) = Canvas.FreeRoom;
        float beyond = MathF.Max(0, right - left - Widest) / 2, half = Canvas.Size.X / 2;
        Rect.OffsetMin = new Vector2(left + beyond + half, Rect.OffsetMin.Y);
        Rect.OffsetMax = new Vector2(right - beyond - half, Rect.OffsetMax.Y);
    }
}
