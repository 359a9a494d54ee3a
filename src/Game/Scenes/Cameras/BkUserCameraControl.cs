using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Lets the player orbit a camera round a horse: a sideways drag over this rectangle spins the camera's pivot, which coasts on and comes to rest.
/// </summary>
public sealed class BkUserCameraControl : Component, IDragTarget
{
    public const float ZoomSpeedTouch = 0.3f;
    public static readonly (float Narrow, float Wide) ZoomBounds = (15, 55);

    private const double RestSeconds = 5;

    public Node? RotatingObject { get; set; }
    public Camera? AttachedCamera { get; set; }

    /// <summary>How fast the spin follows the finger, by the drag's share of the largest speed.</summary>
    public Curve DragDampingCurve = new(new CurveKey(0, 6), new CurveKey(1, 12));
    public float MaxRingSpeed = 30;

    /// <summary>Spin for each unit that the finger moves in one event.</summary>
    public float DragToRotateScale = 0.9f;

    /// <summary>Degrees per frame for each unit of spin.</summary>
    public float CameraRotationDamp = 0.4f;

    /// <summary>The speed below which the spin stops.</summary>
    public float RingDamping = 0.04f;

    /// <summary>How much speed a coasting spin loses, by its speed.</summary>
    public Curve RingDampingCurve = new(new CurveKey(0, 0.4f), new CurveKey(1, 3));

    private float _dragSpeed, _dragDamping, _ringSpeed = 0.05f;
    private bool _isDragging, _isSettled = true;
    private Vector3 _startTouchPosition, _onDragOldTouchPosition, _onDragCurrentTouchPosition;
    private double _lastDragActionTime;
    private bool _shouldClamp;
    private float _minClamp = 180, _maxClamp = 270;

    public DragAxes DragAxes => DragAxes.Horizontal;

    /// <param name="minClamp">With <paramref name="shouldClamp"/>, the pivot's heading stays between these angles.</param>
    public void Initialize(Node pivot, Camera? camera, bool shouldClamp, float minClamp, float maxClamp, bool shouldActivate)
    {
        (RotatingObject, AttachedCamera) = (pivot, camera);
        (_shouldClamp, _minClamp, _maxClamp) = (shouldClamp, minClamp, maxClamp);
        if (shouldActivate) Activate();
    }

    public void Activate()
    {
        Enabled = true;
        InputSystem.MultiTouch = true;
    }

    public void Deactivate()
    {
        InputSystem.MultiTouch = false;
        _isSettled = true;
        Enabled = false;
    }

    protected override void OnCreate() => Deactivate();
    protected override void OnDestroyed() => InputSystem.MultiTouch = false;

    public void OnBeginDrag(Pointer pointer)
    {
        if (InputSystem.TouchCount != 1) return;
        _isDragging = true;
        _isSettled = false;
        _startTouchPosition = _onDragOldTouchPosition = new Vector3(pointer.Position, 0);
    }

    public void OnDrag(Pointer pointer)
    {
        _onDragCurrentTouchPosition = new Vector3(pointer.Position, 0);
        _dragSpeed = (_onDragOldTouchPosition.X - _onDragCurrentTouchPosition.X) * DragToRotateScale;
        _onDragOldTouchPosition = _onDragCurrentTouchPosition;
    }

    public void OnEndDrag(Pointer pointer)
    {
        _isDragging = false;
        _lastDragActionTime = Clock.UnscaledTime;
    }

    protected override void OnFrame()
    {
        if (!_isSettled)
        {
            TurnPivot();
            _isSettled = !_isDragging && Clock.UnscaledTime - _lastDragActionTime > RestSeconds;
        }
        if (_isDragging) FollowFinger();
        else if (_ringSpeed != 0) Coast();
        if (AttachedCamera != null && InputSystem.MultiTouch && InputSystem.Wheel.Y != 0) Zoom(AttachedCamera);
    }

    private void FollowFinger()
    {
        _dragDamping = DragDampingCurve.Evaluate(Math.Clamp(MathF.Abs(_dragSpeed) / MaxRingSpeed, 0, 1));
        _dragSpeed = Math.Clamp(_dragSpeed, -MaxRingSpeed, MaxRingSpeed);
        _ringSpeed = float.Lerp(_ringSpeed, _dragSpeed, Math.Clamp(_dragDamping * (float)Clock.Delta, 0, 1));
    }

    private void Coast()
    {
        _ringSpeed += MathF.Sign(_ringSpeed) * RingDampingCurve.Evaluate(Math.Clamp(MathF.Abs(_ringSpeed), 0, 1)) * -0.1f;
        if (MathF.Abs(_ringSpeed) < RingDamping) _ringSpeed = 0;
    }

    /// <summary>Zooms with the mouse wheel, which stands for two fingers.</summary>
    private static void Zoom(Camera camera) =>
        camera.FieldOfView = Math.Clamp(camera.FieldOfView - InputSystem.Wheel.Y * ZoomSpeedTouch * 10, ZoomBounds.Narrow, ZoomBounds.Wide);

    private void TurnPivot()
    {
        if (RotatingObject is not { IsAlive: true } pivot) return;
        pivot.LocalRotation *= Angles.FromEuler(new Vector3(0, -_ringSpeed * CameraRotationDamp, 0));
        if (_shouldClamp) pivot.EulerAngles = new Vector3(0, Math.Clamp(pivot.EulerAngles.Y, _minClamp, _maxClamp), 0);
    }
}
