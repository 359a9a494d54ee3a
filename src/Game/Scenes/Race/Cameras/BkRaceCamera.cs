using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>One camera of the broadcast. What it can do depends on the components beside it, all of which may be absent.</summary>
public sealed class BkRaceCamera : Component
{
    private const float ZoomSeconds = 8, SwapSeconds = 0.5f, HandHeldPause = 1, Locked = 0.001f;

    public RaceCameraLocation MyLocation;

    /// <summary>The camera itself, on a node below, which can shake while this one glides.</summary>
    public Camera MyCamera = null!;

    /// <summary>The range of the zoom. A larger one shows more around the runner.</summary>
    public float MinZoom = 8;
    public float MaxZoom = 16;
    public bool ShouldZoomInOnActivate;
    public bool ShouldZoomOutOnActivate;

    public float StartYRotation;
    public float EndYRotation = 90;
    public float RotationTime = 20;
    public bool ShouldRotateOnActivate;

    public bool AutoAddRenderTextureHelper = true;

    private Node? _lookTarget;
    private float _origTrackingSpeed;
    private Vector3 _origAim;
    private DelayedCall? _handheldDeadener;
    private Tween? _fovZoomer, _rotationTweener, _targetSwapSmoother;

    private HandHeldCam? HandHeldCamera => Node.GetComponent<HandHeldCam>();
    private LookAtFollower? Looker => Node.GetComponent<LookAtFollower>();
    private LookAtFollower? TargetLooker => Looker is HandHeldCam ? null : Looker;
    private CameraFollowOnTrack? Follower => Node.GetComponent<CameraFollowOnTrack>();
    private CameraMover? MyCameraMover => Node.GetComponent<CameraMover>();
    private FieldOfViewTargeter? FovTargeter => MyCamera.Node.GetComponent<FieldOfViewTargeter>();

    public void SetTarget(Node lookTarget, bool shouldSnap)
    {
        if (lookTarget == _lookTarget) return;
        _lookTarget = lookTarget;
        if (HandHeldCamera is { } handHeld && handHeld.Target != lookTarget)
        {
            (handHeld.Enabled, handHeld.Target) = (false, lookTarget);
            _handheldDeadener?.Cancel();
            _handheldDeadener = BkUtils.CallbackWithDelay(() => handHeld.Enabled = true, HandHeldPause);
        }
        if (TargetLooker is { } looker) Swap(looker, lookTarget);
        FovTargeter?.Target = lookTarget;
        Follower?.SetTarget(lookTarget, shouldSnap);
    }

    /// <summary>Starts the camera's own movements and frames its runner, when it goes live.</summary>
    public void Activate()
    {
        MyCameraMover?.MoveToPositionTwo();
        if (ShouldZoomInOnActivate) ZoomIn(ZoomSeconds);
        else if (ShouldZoomOutOnActivate) ZoomOut(ZoomSeconds);
        if (ShouldRotateOnActivate) Rotate();
        Snap();
    }

    /// <summary>Frames the runner at once, without swinging in.</summary>
    public void Snap()
    {
        Follower?.Snap();
        Looker?.Snap();
        FovTargeter?.Snap();
    }

    public void ZoomIn(float seconds) => Zoom(MaxZoom, MinZoom, seconds);
    public void ZoomOut(float seconds) => Zoom(MinZoom, MaxZoom, seconds);

    public void ForceZoom(float fieldOfView)
    {
        _fovZoomer?.Kill();
        MyCamera.FieldOfView = fieldOfView;
    }

    /// <summary>Closes in on a point of the runner, and leaves the field of view to <see cref="ForceZoom"/>.</summary>
    public void CloseIn(Vector3 aim)
    {
        FovTargeter?.Enabled = false;
        Looker?.Aim = aim;
        Looker?.Snap();
        Node.GetComponent<SteppedMotion>()?.Snap();
    }

    /// <summary>Goes back from a close-up to the camera's usual picture.</summary>
    public void PullBack()
    {
        FovTargeter?.Enabled = true;
        if (Looker is { Aim: var from } looker) Tweens.Start(looker, SwapSeconds, () => share => looker.Aim = Vector3.Lerp(from, _origAim, share));
    }

    /// <summary>Pans to and fro for ever.</summary>
    public void Rotate()
    {
        _rotationTweener?.Kill();
        BkUtils.SetLocalRotationY(Node, StartYRotation);
        _rotationTweener = BkUtils.TweenNumber(StartYRotation, EndYRotation, RotationTime, yaw => BkUtils.SetLocalRotationY(Node, (float)yaw))
            .Loop(kind: LoopKind.BackAndForth);
    }

    public void TuneForSpeed(bool isFast) => Looker?.FollowSpeed = isFast ? Locked : _origTrackingSpeed;

    protected override void OnCreate()
    {
        if (AutoAddRenderTextureHelper) MyCamera.Node.AddComponent(new BkRenderTextureHelper { IsAlwaysOnItsWay = true });
        _origTrackingSpeed = Looker?.FollowSpeed ?? 0;
        _origAim = Looker?.Aim ?? default;
    }

    protected override void OnDestroyed()
    {
        _handheldDeadener?.Cancel();
        _fovZoomer?.Kill();
        _rotationTweener?.Kill();
        _targetSwapSmoother?.Kill();
    }

    private void Swap(LookAtFollower looker, Node target)
    {
        _targetSwapSmoother?.Kill();
        _targetSwapSmoother = BkUtils.TweenNumber(2 * _origTrackingSpeed, _origTrackingSpeed, SwapSeconds, speed => looker.FollowSpeed = (float)speed);
        looker.Target = target;
    }

    private void Zoom(float from, float to, float seconds)
    {
        if (FovTargeter is not { } targeter) return;
        _fovZoomer?.Kill();
        targeter.SetZoom(from);
        _fovZoomer = BkUtils.TweenNumber(from, to, seconds, zoom => targeter.SetZoom((float)zoom));
    }
}
