using Klavern.Engine;

namespace Klavern;

/// <summary>The name beside a button that is only an icon, shown while the mouse rests on it.</summary>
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
        if (isHovered == Caption.Node.Active) return;
        Caption.Node.SetActive(isHovered);
        Node.KillTweens();
        _group.Alpha = 0;
        if (isHovered) _group.AlphaTo(1, FadeSeconds).On(TweenClock.Unscaled);
    }
}
