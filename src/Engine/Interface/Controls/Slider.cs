using System.Numerics;

namespace Klavern.Engine;

/// <summary>A slider: chooses a number by moving a knob.</summary>
public sealed class Slider : Control, IDragTarget
{
    private float _value, _minimum, _maximum = 1;

    public float Minimum { get => _minimum; set { _minimum = value; Value = _value; Show(); } }
    public float Maximum { get => _maximum; set { _maximum = value; Value = _value; Show(); } }

    /// <summary>Only steps of this size from the minimum on; 0 takes any value.</summary>
    public float Step;

    /// <summary>Hangs between the ends of its parent.</summary>
    public Node? Knob;

    /// <summary>Grows from the left end to the knob.</summary>
    public Node? Bar;

    /// <summary>On each change, also by code.</summary>
    public BkEvent<float> OnChange { get; set; } = new();

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, _minimum, Math.Max(_minimum, _maximum));
            if (Step > 0) value = Math.Min(_maximum, _minimum + MathF.Round((value - _minimum) / Step) * Step);
            if (value == _value) return;
            _value = value;
            Show();
            OnChange.Raise(value);
        }
    }

    public DragAxes DragAxes => DragAxes.Horizontal;

    public override void OnPointerClick(Pointer pointer) => Follow(pointer);
    public void OnBeginDrag(Pointer pointer) { }
    public void OnDrag(Pointer pointer) => Follow(pointer);
    public void OnEndDrag(Pointer pointer) { }

    protected internal override void OnKeys()
    {
        float step = Step > 0 ? Step : (_maximum - _minimum) / 20;
        if (Keys.WasStruck(Key.Left)) Value -= step;
        if (Keys.WasStruck(Key.Right)) Value += step;
    }

    protected override void OnCreate() => Show();

    private void Follow(Pointer pointer)
    {
        if (!IsUsable || Track.ToLocal(pointer.Position) is not { } place || Track.Width <= 0) return;
        Value = _minimum + (place.X - Track.LocalMin.X) / Track.Width * (_maximum - _minimum);
    }

    /// <summary>The knob's middle moves over this length.</summary>
    private UiRect Track => Knob?.Parent?.Rect ?? Rect;

    private void Show()
    {
        float share = _maximum > _minimum ? (_value - _minimum) / (_maximum - _minimum) : 0;
        if (Knob?.Rect is { } knob)
        {
            knob.AnchorMin = new Vector2(share, knob.AnchorMin.Y);
            knob.AnchorMax = new Vector2(share, knob.AnchorMax.Y);
        }
        if (Bar?.Rect is { } bar) bar.AnchorMax = new Vector2(share, bar.AnchorMax.Y);
    }
}
