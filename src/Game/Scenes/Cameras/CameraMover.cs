/*
 * Tweens position, rotation and field of view between two stored poses. MoveToPositionTwo snaps to
 * the first pose and starts the tweens; when the field of view tween ends, it calls
 * MoveToPositionOne, which snaps to the second pose and, with YOYO, moves back and so closes the
 * loop. Each move stops the tweens of the one before.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Moves the camera on or below its node from one pose to another, once or to and fro.</summary>
public sealed class CameraMover : Component
{
    public static BkEvent<CameraMover> OnMoveComplete = new();

    public float MOVE_TIME;
    public bool YOYO;
    public bool PlayOnCreate = true;
    public bool HideOnCreate = true;
    public bool AlsoRotate = true;
    /// <summary>
    /// Puts only the position tween on the fixed step; rotation and field of view do not read it.
    /// </summary>
    public bool MoveOnFixedStep;
    public Ease TRANSLATION_EASE;
    public Ease ROTATION_EASE;

    public Vector3 FirstPosition, SecondPosition;
    public Quaternion FirstRotation = Quaternion.Identity, SecondRotation = Quaternion.Identity;
    public float FirstFov = 60, SecondFov = 60;

    private Tween? _fovTweener;

    private Camera Camera => Node.GetComponentInChildren<Camera>(includeInactive: true)!;

    public void MoveToPositionTwo()
    {
        GoToFirst();
        Camera.Enabled = true;
        DoCameraMove(SecondPosition, SecondRotation, SecondFov, MoveToPositionOne);
    }

    public void MoveToPositionOne()
    {
        // Lands exactly on the second pose, whatever the tweens' last step left. Without YOYO the
        // move ends here.
        GoToSecond();
        if (YOYO) DoCameraMove(FirstPosition, FirstRotation, FirstFov, MoveToPositionTwo);
    }

    public void GoToFirst() => GoTo(FirstPosition, FirstRotation, FirstFov);
    public void GoToSecond() => GoTo(SecondPosition, SecondRotation, SecondFov);

    public void DoCameraMove(Vector3 position, Quaternion rotation, float fieldOfView, Action? onComplete)
    {
        Stop();
        Node.SetActive(true);
        Node.MoveTo(position, MOVE_TIME).Ease(TRANSLATION_EASE).On(MoveOnFixedStep ? TweenClock.FixedStep : TweenClock.Scaled);
        if (AlsoRotate) Node.RotateTo(Angles.ToEuler(rotation), MOVE_TIME).Ease(ROTATION_EASE);
        // This tween alone carries the completion callback, so killing it also breaks the chain of
        // moves.
        _fovTweener = BkUtils.TweenNumber(Camera.FieldOfView, fieldOfView, MOVE_TIME, FovUpdate, onComplete);
    }

    public void StopAndKill()
    {
        Stop();
        Camera.Enabled = false;
    }

    public void RaiseOnComplete() => OnMoveComplete.Raise(this);
    public void SetCurAsFirst() => (FirstPosition, FirstRotation, FirstFov) = (Node.LocalPosition, Node.LocalRotation, Camera.FieldOfView);
    public void SetCurAsSecond() => (SecondPosition, SecondRotation, SecondFov) = (Node.LocalPosition, Node.LocalRotation, Camera.FieldOfView);

    protected override void OnCreate()
    {
        // PlayOnCreate wins: HideOnCreate counts only when nothing plays.
        if (PlayOnCreate) MoveToPositionTwo();
        else if (HideOnCreate) Node.SetActive(false);
    }

    protected override void OnDestroyed() => _fovTweener?.Kill();

    private void FovUpdate(double fieldOfView)
    {
        // The tween runs on a number, not on the node, so it must be ended here if it outlives the
        // component.
        if (IsAlive) Camera.FieldOfView = (float)fieldOfView;
        else _fovTweener?.Kill();
    }

    private void GoTo(Vector3 position, Quaternion rotation, float fieldOfView)
    {
        (Node.LocalPosition, Camera.FieldOfView) = (position, fieldOfView);
        if (AlsoRotate) Node.LocalRotation = rotation;
    }

    private void Stop()
    {
        _fovTweener?.Kill();
        Node.KillTweens();
    }
}
