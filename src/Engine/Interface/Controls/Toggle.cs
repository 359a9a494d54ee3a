namespace Klavern.Engine;

/// <summary>A control that is on or off: a switch, a tab, a filter.</summary>
public class Toggle : Control
{
    private const double SlideTime = 0.33;

    private bool _isOn;
    private ToggleGroup? _group;

    /// <summary>Shown only while the toggle is on.</summary>
    public Graphic? Mark;

    /// <summary>Slides to the right end while the toggle is on.</summary>
    public Node? Knob;

    /// <summary>Only on a change, also when code makes it.</summary>
    public BkEvent<bool> OnChange { get; set; } = new();

    public bool IsOn
    {
        get => _isOn;
        set
        {
            if (!SetSilently(value)) return;
            if (value) _group?.SwitchOthersOff(this);
            OnChange.Raise(value);
        }
    }

    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            _group?.Members.Remove(this);
            _group = value;
            value?.Members.Add(this);
        }
    }

    /// <summary>Changes the state without its event. True when it was another one.</summary>
    public bool SetSilently(bool isOn)
    {
        if (_isOn == isOn) return false;
        _isOn = isOn;
        if (!IsCreated) return true;
        RefreshState();
        SlideKnob(SlideTime);
        return true;
    }

    protected override bool IsSelected => _isOn;

    public override void OnPointerClick(Pointer pointer) => OnActivated();

    protected internal override void OnActivated()
    {
        if (IsUsable && !(_isOn && _group is { AllowsNone: false })) IsOn = !IsOn;
    }

    protected internal override void RefreshState()
    {
        base.RefreshState();
        if (Mark != null) Mark.Enabled = _isOn;
        if (Knob?.GetComponent<Panel>() is { } panel) panel.State = IsUsable ? "rest" : "disabled";
    }

    protected override void OnFirstFrame() => SlideKnob(0);

    private void SlideKnob(double seconds)
    {
        if (Knob is not { Rect: not null, Parent.Rect: { } track }) return;
        float end = (track.Width - track.Height) / 2;
        Knob.KillTweens();
        Knob.MoveXTo((track.LocalMin.X + track.LocalMax.X) / 2 + (_isOn ? end : -end), seconds).Ease(Ease.InOutSine).On(TweenClock.Unscaled);
    }

    /// <summary>Joins the group above, if there is one.</summary>
    protected override void OnCreate()
    {
        if (Node.GetComponentInParent<ToggleGroup>() is { } around) Group ??= around;
    }

    protected override void OnDestroyed() => Group = null;
}
