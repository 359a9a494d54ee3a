namespace Klavern.Engine;

/// <summary>A button: raises its click when it is pressed and released.</summary>
public class Button : Control
{
    /// <summary>Listeners run in the order they were added.</summary>
    public BkEvent OnClick { get; set; } = new();

    /// <summary>Raised when the finger goes down, which may end in a click.</summary>
    public BkEvent OnDown { get; set; } = new();

    /// <summary>Does what a click does, usable or not.</summary>
    public void Press() => Click();

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        OnDown.Raise();
    }

    public override void OnPointerClick(Pointer pointer)
    {
        if (IsUsable) Click();
    }

    /// <summary>A button may do something first and call this later.</summary>
    protected virtual void Click() => OnClick.Raise();

    protected internal override void OnActivated()
    {
        if (IsUsable) Click();
    }
}
