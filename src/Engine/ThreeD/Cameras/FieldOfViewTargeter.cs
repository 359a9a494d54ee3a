using System.Numerics;

namespace Klavern.Engine;

/// <summary>Opens and closes its camera's view so that a target keeps its size in the picture.</summary>
public sealed class FieldOfViewTargeter : Component
{
    private Camera? _camera;
    private Node? _target;
    private float _size, _speed;

    /// <summary>Larger shows more around the target.</summary>
    public float Zoom = 2;

    /// <summary>Damping time in seconds.</summary>
    public float AdjustTime = 1;

    public Node? Target
    {
        get => _target;
        set
        {
            _target = value;
            _size = value == null ? 0 : SizeOf(value);
        }
    }

    public void SetZoom(float zoom) => Zoom = zoom;

    protected override void OnCreate() => _camera = Node.GetComponent<Camera>();
    protected override void OnEnabled() => _speed = 0;

    protected override void OnLateFrame()
    {
        if (_camera == null || _target is not { IsAlive: true }) return;
        if (_size <= 0) _size = SizeOf(_target);
        float distance = MathF.Max(0.1f, Vector3.Distance(Node.Position, _target.Position));
        float wanted = Math.Clamp(MathF.Atan2(_size, distance) * 180 / MathF.PI * Zoom, 1, 120);
        _camera.FieldOfView = Damping.Follow(_camera.FieldOfView, wanted, ref _speed, AdjustTime, (float)Clock.Delta);
    }

    private static float SizeOf(Node target)
    {
        var bounds = default(Ball);
        foreach (var renderer in target.GetComponentsInChildren<Renderer>()) bounds = bounds.With(renderer.Bounds);
        return bounds.Radius;
    }
}
