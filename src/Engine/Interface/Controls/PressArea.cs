namespace Klavern.Engine;

/// <summary>Raises events when it is pressed and released: for what must be held.</summary>
public sealed class PressArea : Component, IPressTarget
{
    public BkEvent OnDown { get; set; } = new();
    public BkEvent OnUp { get; set; } = new();

    public void OnPointerDown(Pointer pointer) => OnDown.Raise();
    public void OnPointerUp(Pointer pointer) => OnUp.Raise();
    public void OnPointerClick(Pointer pointer) { }
}
