/*
 * Animates a single pooled icon through a chain of tweens, each stage starting the next when it
 * ends: Launch, Fall, Fly, Land and at last Reset, which hides the icon for its next use. Spawn
 * picks sprite and target and starts the chain. Since Reset kills the tweens, it can also break
 * off a flight at any stage.
 */
using System.Numerics;
using Klavern.Engine;
using static Klavern.DooberManager;

namespace Klavern;

/// <summary>One reward icon: it hops out, falls, and flies to its counter in the HUD.</summary>
public sealed class Doober : UIComponentBase
{
    private const float SidewaysSpeed = 125, HopSpeed = 250;
    private const double GrowSeconds = 0.5, SquashSeconds = 0.33, FlightSeconds = 0.75;

    private Node _targetObject = null!;
    private Vector3 _target;
    private float _upwardMovement;

    public void Spawn(DOOBER_TYPE type, double delay)
    {
        Reset();
        // Without a HUD there is no target, and the icon stays hidden as Reset left it.
        if (UIManager.Instance.GetHudScript() is not { } hud) return;
        (string? icon, _targetObject) = type switch
        {
            DOOBER_TYPE.CASH => ("ICON_CASH", hud.CashIconTransform),
            DOOBER_TYPE.HORSESHOES => ("ICON_HORSESHOES", hud.HorseshoesIconTransform),
            DOOBER_TYPE.ACTIONS => ("ICON_ACTIONS", hud.ActionsIconTransform),
            DOOBER_TYPE.VS => ("ICON_VSPOINTS", hud.OffScreenTop),
            _ => (null, hud.OffScreenTop),
        };
        _target = _targetObject.Position;
        var image = Node.GetComponent<Image>()!;
        if (icon != null) image.Sprite = GameData.GetCurrencyIcons()[icon];
        image.SetNativeSize();
        Node.SetActive(true);
        Node.LocalPosition = new Vector3(SharedRandom.Range(-20f, 20f), SharedRandom.Range(-20f, 20f), 0);
        Launch(delay);
    }

    public void Reset()
    {
        Node.KillTweens();
        BkUtils.ResetToZero(Node);
        // At scale 0 an icon that is already active can't be seen until its delay in Launch is
        // over.
        BkUtils.SetLocalScale(Node, 0);
        Node.SetActive(false);
    }

    private void Launch(double delay)
    {
        float x = SharedRandom.Range(-250f, 250f);
        _upwardMovement = SharedRandom.Range(20f, 250f);
        var start = Node.LocalPosition;
        // Time is distance over speed: from 0 to 250 takes 2 seconds. The vertical tween has its
        // own time and alone leads on to Fall.
        Node.MoveXTo(x, Math.Abs(x - start.X) / SidewaysSpeed).After(delay).Ease(Ease.OutSine);
        Node.MoveYTo(_upwardMovement, Math.Abs(_upwardMovement - start.Y) / HopSpeed).After(delay).Ease(Ease.OutSine)
            .OnStart(static () => AudioManager.Instance?.PlayDooberLaunch()).OnEnd(Fall);
        // Max keeps the divisor at 1 or more when x is near zero.
        Node.RotateBy(new Vector3(0, 0, SharedRandom.Range(-40, 40)), SidewaysSpeed / Math.Max(1, Math.Abs(x))).After(delay).Ease(Ease.OutSine);
        Node.ScaleTo(SharedRandom.Range(0.75f, 1f), GrowSeconds).After(delay);
    }

    /// <summary>
    /// The rise ended at _upwardMovement, so falling by the same amount ends at local height 0,
    /// whatever the random start: up to 100, then down in 0.4 seconds.
    /// </summary>
    private void Fall() => Node.MoveYTo(Node.LocalPosition.Y - _upwardMovement, _upwardMovement / HopSpeed).Ease(Ease.InSine).OnEnd(Fly);

    private void Fly()
    {
        Node.ScaleTo(0.75f * Node.LocalScale.X, SquashSeconds);
        bool isCounterShown = _targetObject is { IsAlive: true, ActiveInHierarchy: true };
        // The counter may have been hidden or destroyed since Spawn; the icon then leaves over the
        // top.
        if (!isCounterShown && UIManager.Instance.GetHudScript() is { } hud) _target = hud.OffScreenTop.Position;
        Node.MoveToWorld(_target, FlightSeconds).Ease(Ease.InSine).OnEnd(Land);
    }

    private void Land()
    {
        AudioManager.Instance?.PlayDooberLand();
        Node.KillTweens();
        Node.ScaleTo(0, SquashSeconds).Ease(Ease.InSine).OnEnd(Reset);
    }
}
