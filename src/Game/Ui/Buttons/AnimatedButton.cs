using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The game's button: it sounds, sinks and bounces, and only then clicks. Popups take no touches meanwhile,
/// and further presses are ignored.
/// </summary>
public sealed class AnimatedButton : Button
{
    private const double BounceSeconds = 0.25;

    private bool _isBusy;
    private double _pressedAt;
    private Vector3 _ownScale;

    /// <summary>Also until it has clicked: what a finger has chosen must not turn into something else meanwhile.</summary>
    public override bool IsPointedAt => _isBusy || base.IsPointedAt;

    private bool IsBouncing => _isBusy && Clock.UnscaledTime - _pressedAt < BounceSeconds;
    private Node AnimatedNode => TargetGraphic?.Node ?? Node;

    /// <summary>Presses the button from another control of the layout.</summary>
    public void ButtonStandardClicked() => Click();

    /// <summary>
    /// Clicks unless another button still bounces: a popup that arrives or leaves lifts the lock early, and a second button must not click behind the first
    /// one's back.
    /// </summary>
    public override void OnPointerClick(Pointer pointer)
    {
        if (!World.FindAll<AnimatedButton>().Exists(button => button.IsBouncing)) base.OnPointerClick(pointer);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _ownScale = AnimatedNode.LocalScale;
    }

    protected override void Click()
    {
        if (!Usable || _isBusy) return;
        (_isBusy, _pressedAt) = (true, Clock.UnscaledTime);
        AudioManager.Instance?.PlayButtonSound();
        UIManager.Instance.EnableInputLockPopups(true);
        Scale(0.95f, 0.05, Ease.InSine, () => Scale(1.05f, 0.07, Ease.InSine, () => Scale(1, 0.03, Ease.OutSine, Finish)));
    }

    protected override void OnDestroyed()
    {
        if (_isBusy && UIManager.Exists) UIManager.Instance.EnableInputLockPopups(false);
        base.OnDestroyed();
    }

    private void Scale(float scale, double seconds, Ease ease, Action then) =>
        AnimatedNode.ScaleTo(_ownScale * scale, seconds).Ease(ease).On(TweenClock.Unscaled).OnEnd(then);

    private void Finish()
    {
        _isBusy = false;
        UIManager.Instance.EnableInputLockPopups(false);
        base.Click();
    }
}
