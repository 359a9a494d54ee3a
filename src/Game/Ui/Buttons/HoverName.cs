using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The name beside a button that is only an icon. It comes with the mouse, not when a popup closes above a resting one: there it would stand in the way
/// of what the player has come back to.
/// </summary>
public sealed class HoverName : Component
{
    private const double FadeSeconds = 0.12;

    public Text Caption = null!;

    private CanvasGroup _group = null!;

    protected override void OnCreate()
    {
        _group = Node.GetOrAddComponent<CanvasGroup>();
        _group.Alpha = 0;
        Caption.Node.SetActive(false);
    }

    protected override void OnFrame()
    {
        bool isHovered = Node.Parent?.GetComponent<Control>() is { IsHovered: true };
        bool isShown = isHovered && (Caption.Node.Active || InputSystem.Pointer.Delta != Vector2.Zero);
        if (isShown == Caption.Node.Active) return;
        Caption.Node.SetActive(isShown);
        Node.KillTweens();
        _group.Alpha = 0;
        if (isShown) _group.AlphaTo(1, FadeSeconds).On(TweenClock.Unscaled);
    }
}
