using Klavern.Engine;

namespace Klavern;

/// <summary>A toggle that says in words whether it is on.</summary>
public sealed class ToggleSwitch : Component
{
    private const double TweenTime = 0.33;
    private const float KnobX = 30;

    /// <summary>The knob.</summary>
    public Graphic SliderButton = null!;
    public Text VauleLabel = null!;

    private Toggle _myToggle = null!;
    private Color _sliderButtonNormalColor;

    protected override void OnCreate()
    {
        _myToggle = Node.GetComponent<Toggle>()!;
        _sliderButtonNormalColor = SliderButton.Color;
        BkLoc.OnLanguageChanged += OnToggleChanged;
    }

    protected override void OnFirstFrame() => OnToggleChanged();
    protected override void OnDestroyed() => BkLoc.OnLanguageChanged -= OnToggleChanged;

    /// <summary>Called by the layout, which also sets the first state, before the switch lives.</summary>
    public void OnToggleChanged()
    {
        if (!IsCreated) return;
        bool isOn = _myToggle.IsOn;
        SliderButton.Node.KillTweens();
        SliderButton.Node.MoveXTo(isOn ? KnobX : -KnobX, TweenTime);
        SliderButton.ColorTo(isOn ? _sliderButtonNormalColor : Color.White, TweenTime);
        VauleLabel.Value = BkLoc.T(isOn ? "TOGGLEON" : "TOGGLEOFF");
    }
}
