using System.Numerics;

namespace Klavern.Engine;

/// <summary>Base of everything visible on an interface node. Parents are drawn before children, later siblings on top.</summary>
public abstract class Graphic : Component
{
    private Color? _color;
    private string? _tone;
    private bool? _takesTouches;
    private Beside? _beside;
    private float _fade = 1, _seenScale;

    /// <summary>Until it is set, texts and glyphs take the colour that suits the panel below them; the rest is white.</summary>
    public Color Color
    {
        get => _color ?? OwnColor;
        set => Change(ref _color, value);
    }

    /// <summary>A colour of the theme ("text-soft", "good"), in the shade that suits the panel below. A set <see cref="Color"/> wins.</summary>
    public string? Tone
    {
        get => _tone;
        set => Change(ref _tone, value);
    }

    /// <summary>False while the theme chooses the colour.</summary>
    protected bool HasOwnColor => _color != null;

    /// <summary>Drawn in the colour of the text around it.</summary>
    protected virtual bool TakesTextColor => false;

    private Color OwnColor
    {
        get
        {
            if (_tone == null && !TakesTextColor) return Color.White;
            var ground = Panel.Around(Node);
            if (_tone != null) return Theme.Current.Color(_tone, ground?.IsInk ?? true);
            return ground?.Text ?? Theme.Current.Color("text-on-ink");
        }
    }

    /// <summary>A second alpha that multiplies the colour's own, which stays readable; cross-fades drive it.</summary>
    public float Fade
    {
        get => _fade;
        set => Change(ref _fade, value);
    }

    /// <summary>Whether it stops a touch, seen or not. Until it is set, panels and input locks do; texts and pictures don't.</summary>
    public bool TakesTouches
    {
        get => _takesTouches ?? (!IsPassive || Node.Tag == Leftovers.LockTag);
        set => _takesTouches = value;
    }

    protected virtual bool IsPassive => false;

    /// <summary>Until it is set, only shades, scrims, fades and backdrops reach beyond the canvas.</summary>
    public Beside Beside
    {
        get => _beside ?? OwnBeside;
        set => Change(ref _beside, value);
    }

    protected virtual Beside OwnBeside => Beside.Nothing;

    /// <summary>False when there is nothing to draw, such as an image without a sprite.</summary>
    public virtual bool IsDrawn => true;

    /// <summary>What it needs at the given width, for layout groups; zero when it takes any size.</summary>
    public virtual Vector2 PreferredSize(float width) => Vector2.Zero;

    /// <summary>How far up the node's children are drawn.</summary>
    internal virtual float ContentLift => 0;

    /// <summary>Draws into the node's rectangle, in local units.</summary>
    protected internal abstract void Paint(Painter painter);

    internal float SettledScale { get; private set; }

    /// <summary>Takes over a new scale when it was the same in two drawings, and asks for the second one.</summary>
    internal void SettleScale(float scale)
    {
        if (SettledScale == 0) SettledScale = Math.Max(scale, Canvas.Scale);
        if (scale == SettledScale) { _seenScale = scale; return; }
        if (scale == _seenScale) SettledScale = scale;
        else Canvas.InvalidateNext();
        _seenScale = scale;
    }

    /// <summary>Sets a field that is visible, and has the canvas drawn again if that changed something.</summary>
    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Canvas.Invalidate();
    }

    protected override void OnEnabled() => Canvas.Invalidate();
    protected override void OnDisabled() => Canvas.Invalidate();
}
