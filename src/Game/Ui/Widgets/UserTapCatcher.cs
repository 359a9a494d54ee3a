using Klavern.Engine;

namespace Klavern;

/// <summary>Shows a short mark at every touch, wherever it goes. Rewards that fly to the player's balances start from it.</summary>
public sealed class UserTapCatcher : Component
{
    private const double FadeSeconds = 0.3, GrowSeconds = 0.35;

    public UiRect PointerObject = null!;
    public Image PointerImage = null!;

    private Tween? _tapTween, _colorTween;

    protected override void OnCreate()
    {
        BkUtils.SetLocalScale(PointerObject.Node, 0);
        if (UIManager.Exists) UIManager.Instance.RegisterTapCursor(PointerObject.Node);
    }

    protected override void OnFrame()
    {
        if (InputSystem.Pointer.Phase != PointerPhase.Began) return;
        _tapTween?.Kill();
        _colorTween?.Kill();
        BkUtils.SetLocalScale(PointerObject.Node, 0);
        BkUtils.SetAlpha(PointerImage, 1);
        PointerObject.Node.Position = new(InputSystem.Pointer.Position, 0);
        _colorTween = PointerImage.ColorTo(Color.White.WithAlpha(0), FadeSeconds);
        _tapTween = PointerObject.Node.ScaleTo(1, GrowSeconds);
    }
}
