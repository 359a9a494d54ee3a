using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The tutorial's highlight: frames the control in question and follows it. It only points: the whole screen can still be touched.
/// </summary>
public sealed class TutorialLockScreen : UIScreenBase
{
    private const float OutlineAlpha = 0.75f;
    private const double PulseSeconds = 0.7, SheenSeconds = 0.5, SecondsBetweenSheens = 1;

    public Image FullScreenBlocker = null!;
    public UiRect Keyhole = null!;
    public Graphic Outline = null!;
    public Node Sheen = null!;

    private readonly EngineLogger _log = new("TutorialLockScreen");
    private Node[] _keyholeObjects = [];
    private Vector2 _lastTargetPosition, _lastTargetSize;

    /// <summary>Raised when another control is highlighted, or none any more.</summary>
    public BkEvent OnPointed { get; set; } = new();

    /// <summary>The control that is highlighted now.</summary>
    public UiRect? Target { get; private set; }

    /// <summary>What lies over the control while it shows: then nothing is framed.</summary>
    public Node? Cover { get; set; }

    protected override void OnCreate()
    {
        FullScreenBlocker.TakesTouches = false;
        Keyhole.Node.SetActive(false);
        _keyholeObjects = [Outline.Node];
    }

    protected override void ScreenStart()
    {
        BkUtils.SetAlpha(Outline, OutlineAlpha);
        Outline.AlphaTo(0, PulseSeconds).Loop(kind: LoopKind.BackAndForth);
    }

    /// <param name="target">What to point at; null, when it was not found, takes the highlight away.</param>
    /// <param name="showBouncyArrows">With a pulsing frame and a sheen: the player shall press it.</param>
    public void Lock(UiRect? target, bool showBouncyArrows)
    {
        Unlock();
        if (target is not { Node.IsAlive: true })
        {
            _log.Warning("There is no control to highlight.");
            return;
        }
        Target = target;
        Keyhole.Node.SetActive(true);
        foreach (var part in _keyholeObjects) part.SetActive(showBouncyArrows);
        PlaceKeyhole(target);
        if (showBouncyArrows) DoSheen(2 * target.Width);
        OnPointed.Raise();
    }

    public void Unlock()
    {
        Target = null;
        Keyhole.Node.SetActive(false);
        foreach (var part in _keyholeObjects) part.SetActive(false);
        Sheen.KillTweens();
        Sheen.SetActive(false);
        OnPointed.Raise();
    }

    /// <summary>Sweeps a gleam over the control, and again after a pause.</summary>
    public void DoSheen(float endPos)
    {
        Sheen.SetActive(false);
        BkUtils.ResetToZero(Sheen, resetScale: true);
        Sheen.MoveXTo(endPos, SheenSeconds).Ease(Ease.InOutSine).After(SecondsBetweenSheens)
            .OnStart(() => Sheen.SetActive(true))
            .OnEnd(() => DoSheen(endPos));
    }

    /// <summary>Moves the frame after everything else has moved, so that it never lags behind.</summary>
    protected override void OnLateFrame()
    {
        if (Target == null) return;
        if (!Target.Node.IsAlive)
        {
            Unlock();
            return;
        }
        // The loading screen hides the control, but lies below this one.
        Keyhole.Node.SetActive(!UIManager.Instance.LoadingScreen.Node.Active && Cover is not { IsAlive: true, ActiveInHierarchy: true });
        if (Target.WorldCenter != _lastTargetPosition || Target.Size != _lastTargetSize)
        {
            _log.Debug($"--- TUTORIAL LOCK MOVING --- {Target.Node.Name} last pos: {_lastTargetPosition} cur pos: {Target.WorldCenter}");
            PlaceKeyhole(Target);
        }
    }

    private void PlaceKeyhole(UiRect target)
    {
        (_lastTargetPosition, _lastTargetSize) = (target.WorldCenter, target.Size);
        Keyhole.Size = _lastTargetSize;
        Keyhole.Node.Position = new Vector3(_lastTargetPosition, Keyhole.Node.Position.Z);
    }
}
