using System.Numerics;

namespace Klavern.Engine;

/// <summary>Zooms its camera so that a target keeps its size in the picture.</summary>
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

    /// <summary>Frames the target at once.</summary>
    public void Snap()
    {
        _speed = 0;
        if (Wanted() is { } wanted) _camera?.FieldOfView = wanted;
    }

    protected override void OnCreate() => _camera = Node.GetComponent<Camera>();
    protected override void OnEnabled() => _speed = 0;

    protected override void OnLateFrame()
    {
        if (_camera != null && Wanted() is { } wanted)
            _camera.FieldOfView = Damping.Follow(_camera.FieldOfView, wanted, ref _speed, AdjustTime, (float)Clock.Delta);
    }

    private float? Wanted()
    {
        if (_target is not { IsAlive: true }) return null;
        if (_size <= 0) _size = SizeOf(_target);
        float distance = MathF.Max(0.1f, Vector3.Distance(Node.Position, _target.Position));
        return Math.Clamp(MathF.Atan2(_size, distance) * 180 / MathF.PI * Zoom, 1, 120);
    }

    /// <summary>The radius of the model alone: not the dust behind it, the rain around it or a marker above it.</summary>
    private static float SizeOf(Node target)
    {
        if (target.GetComponentInChildren<SkinnedModel>() is { } model) return model.Bounds.Radius;
        var bounds = default(Ball);
        foreach (var renderer in target.GetComponentsInChildren<Renderer>())
            if (renderer is not ParticleRenderer) bounds = bounds.With(renderer.Bounds);
        return bounds.Radius;
    }
}
