using System.Numerics;

namespace Klavern.Engine;

/// <summary>Sets the alpha and the input of its node and everything below it. Groups nest, and can come and go while the game runs.</summary>
public sealed class CanvasGroup : PaintScope, ITouchFilter
{
    private float _alpha = 1;
    private bool _usable = true;

    /// <summary>Multiplies the alpha of the whole subtree.</summary>
    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value) return;
            _alpha = value;
            Canvas.Invalidate();
        }
    }

    /// <summary>False switches off all controls below; they still stop touches.</summary>
    public bool Usable
    {
        get => _usable;
        set
        {
            if (_usable == value) return;
            _usable = value;
            RefreshControls();
        }
    }

    /// <summary>Touches pass through the subtree to what lies behind.</summary>
    public bool LetsTouchesThrough;

    public bool LetsTouch(Vector2 worldPoint) => !LetsTouchesThrough;

    protected internal override void Begin(Painter painter) => painter.PushAlpha(_alpha);
    protected internal override void End(Painter painter) => painter.PopAlpha();

    protected override void OnEnabled() => RefreshControls();

    protected override void OnDisabled() => RefreshControls();

    private void RefreshControls()
    {
        Canvas.Invalidate();
        if (!Node.IsAlive) return;
        foreach (var control in Node.GetComponentsInChildren<Control>()) control.RefreshState();
    }
}
