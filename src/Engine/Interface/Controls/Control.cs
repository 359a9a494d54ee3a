namespace Klavern.Engine;

/// <summary>
/// Base of the controls that a player can press or type into. It keeps track of mouse, press, focus and usability and shows them on its graphic.
/// </summary>
public abstract class Control : Component, IPressTarget
{
    private bool _usable = true, _isHovered, _isPressed, _isFocused;

    /// <summary>What shows the state; without one, the graphic on the control's own node.</summary>
    public Graphic? TargetGraphic;

    /// <summary>False stops it from working, not from being touched.</summary>
    public bool Usable { get => _usable; set => Set(ref _usable, value); }

    /// <summary>Also false while a group above is switched off.</summary>
    public bool IsUsable
    {
        get
        {
            if (!_usable) return false;
            for (var node = Node; node != null; node = node.Parent)
                if (node.GetComponent<CanvasGroup>() is { Enabled: true, Usable: false }) return false;
            return true;
        }
    }

    public bool IsHovered { get => _isHovered; internal set => Set(ref _isHovered, value); }
    public bool IsPressed { get => _isPressed; private set => Set(ref _isPressed, value); }

    /// <summary>Whether the pointer is on it or holds it: neither the control nor what it leads to may change then.</summary>
    public virtual bool IsPointedAt => _isHovered || _isPressed;

    /// <summary>Has the keyboard.</summary>
    public bool IsFocused
    {
        get => _isFocused;
        internal set
        {
            if (_isFocused == value) return;
            Set(ref _isFocused, value);
            OnFocus(value);
        }
    }

    /// <summary>False for controls that show the keyboard's focus themselves.</summary>
    protected internal virtual bool ShowsRing => true;

    /// <summary>"On" for a toggle or a tab.</summary>
    protected virtual bool IsSelected => false;

    /// <summary>The name that the theme gives to the look of this moment.</summary>
    public virtual string State =>
        !IsUsable ? "disabled" :
        IsPressed && IsHovered ? "pressed" :
        IsSelected ? "selected" :
        IsHovered ? "hover" : "rest";

    protected Graphic? ShownGraphic => TargetGraphic ??= Node.GetComponent<Graphic>();

    public virtual void OnPointerDown(Pointer pointer)
    {
        if (IsUsable) IsPressed = true;
    }

    public virtual void OnPointerUp(Pointer pointer) => IsPressed = false;

    public virtual void OnPointerClick(Pointer pointer) { }

    /// <summary>Enter or the space bar while it has the focus.</summary>
    protected internal virtual void OnActivated() { }

    /// <summary>It got or lost the keyboard.</summary>
    protected internal virtual void OnFocus(bool isFocused) { }

    /// <summary>Keys while it has the focus.</summary>
    protected internal virtual void OnKeys() { }

    protected override void OnEnabled() => RefreshState();

    protected override void OnDisabled()
    {
        _isHovered = _isPressed = false;
        if (Focus.Current == this) Focus.Clear();
    }

    protected internal virtual void RefreshState()
    {
        if (ShownGraphic is Panel panel) panel.State = State;
    }

    private void Set(ref bool field, bool value)
    {
        if (field == value) return;
        field = value;
        if (IsCreated && IsAlive) RefreshState();
    }
}
