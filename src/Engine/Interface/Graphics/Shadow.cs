using System.Numerics;

namespace Klavern.Engine;

/// <summary>A drop shadow: draws the graphics of its node a second time below themselves, in one colour and moved.</summary>
public sealed class Shadow : Component
{
    private Color _color = new(0, 0, 0, 0.5f);
    private Vector2 _offset = new(1, -1);

    public Color Color
    {
        get => _color;
        set { _color = value; Canvas.Invalidate(); }
    }

    /// <summary>In canvas units, y up.</summary>
    public Vector2 Offset
    {
        get => _offset;
        set { _offset = value; Canvas.Invalidate(); }
    }

    protected override void OnEnabled() => Canvas.Invalidate();
    protected override void OnDisabled() => Canvas.Invalidate();
}
