using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Runs the transitions of screens and popups. Touches are free again at the end, also when the view dies on its way.
/// Popups move in real time, since one can open while the game stands still.
/// </summary>
public sealed class TransitionManager : BkSingleton<TransitionManager>
{
    public const float SlideDistance = 1200;
    private const float SideOffset = 100;
    private const double BaseSeconds = 0.2;

    /// <summary>Raised when a screen or popup has arrived or is gone.</summary>
    public static BkEvent<UIScreenBase> OnScreenTransition = new();

    private UIScreenBase? _movingScreen;
    private readonly List<UIPopupBase> _movingPopups = [];

    public Vector2 GetCanvasSize() => new(UIManager.Instance.GetCanvasWidth(), UIManager.Instance.GetCanvasHeight());

    public void BringInFromRight(UIScreenBase screen) => BringIn(screen, GetCanvasSize().X + SideOffset);
    public void BringInFromLeft(UIScreenBase screen) => BringIn(screen, -(GetCanvasSize().X + SideOffset));
    public void BringInImmediate(UIScreenBase screen) => TransitionScreenComplete(screen);

    private void BringIn(UIScreenBase screen, float startX)
    {
        _movingScreen = screen;
        BkUtils.SetLocalPosX(screen.Node, startX);
        screen.Node.MoveXTo(0, BaseSeconds).Ease(Ease.OutSine).OnEnd(() => TransitionScreenComplete(screen));
    }

    /// <summary>Scales a popup in, two frames later, so that its content is complete before it is seen.</summary>
    public void ScaleIn(UIPopupBase popup)
    {
        _movingPopups.Add(popup);
        BkUtils.SetLocalScale(popup.Node, 0.9f);
        StartRoutine(Steps());

        IEnumerator<Wait?> Steps()
        {
            yield return Wait.EndOfFrame;
            yield return Wait.EndOfFrame;
            popup.Node.ScaleTo(1, BaseSeconds).Ease(Ease.OutQuint).On(TweenClock.Unscaled).OnEnd(() => TransitionPopupComplete(popup, destroy: false));
        }
    }

    public void ScaleOut(UIPopupBase popup)
    {
        _movingPopups.Add(popup);
        popup.Node.ScaleTo(0, BaseSeconds).Ease(Ease.OutSine).On(TweenClock.Unscaled).OnEnd(() => TransitionPopupComplete(popup, destroy: true));
    }

    public void Slide(UIPopupBase popup, float startY, float endY, bool destroyAtEnd)
    {
        _movingPopups.Add(popup);
        BkUtils.SetLocalPosY(popup.Node, startY);
        popup.Node.MoveYTo(endY, BaseSeconds * 2).Ease(Ease.OutSine).On(TweenClock.Unscaled).OnEnd(() => TransitionPopupComplete(popup, destroyAtEnd));
    }

    public void Appear(UIPopupBase popup) => TransitionPopupComplete(popup, destroy: false);
    public void Disappear(UIPopupBase popup) => TransitionPopupComplete(popup, destroy: true);

    private void TransitionScreenComplete(UIScreenBase screen)
    {
        _movingScreen = null;
        OnScreenTransition.Raise(screen);
        UIManager.Instance.EnableInputLockScreenAndOverlay(false);
    }

    private void TransitionPopupComplete(UIPopupBase popup, bool destroy)
    {
        _movingPopups.Remove(popup);
        OnScreenTransition.Raise(popup);
        UIManager.Instance.EnableInputLockPopups(false);
        if (destroy) popup.Node.Destroy();
    }

    protected override void OnLateFrame()
    {
        if (_movingScreen is { IsAlive: false })
        {
            _movingScreen = null;
            UIManager.Instance.EnableInputLockScreenAndOverlay(false);
        }
        if (_movingPopups.RemoveAll(static popup => !popup.IsAlive) > 0) UIManager.Instance.EnableInputLockPopups(false);
    }
}
