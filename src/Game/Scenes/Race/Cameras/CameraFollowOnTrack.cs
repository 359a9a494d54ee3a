using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A wire camera: slides along a straight beside a runner.</summary>
public sealed class CameraFollowOnTrack : Component
{
    /// <summary>The node below that shakes on the way: a shake of this one would spoil its gliding.</summary>
    public Node? Lens;

    public float CameraMoveSpeed = 40;

    /// <summary>How far from the runner the camera stands on the world's Z axis.</summary>
    public float Z_OFFSET = 20;

    /// <summary>The distance from its place beyond which the camera jumps there.</summary>
    public float MAX_DISTANCE = 40;
    public float SHAKE_INTENSITY = 0.002f;

    /// <summary>The seconds in which the camera moves over to another runner.</summary>
    public float HandOverTime;

    private HandOver _handOver;

    public Node? CameraTarget { get; private set; }

    public void SetTarget(Node target, bool snap)
    {
        CameraTarget = target;
        if (snap) Snap();
    }

    public void Snap()
    {
        _handOver = default;
        if (CameraTarget is { IsAlive: true }) Node.Position = Node.Position with { Z = CameraTarget.Position.Z + Z_OFFSET };
    }

    protected override void OnFixedStep()
    {
        if (CameraTarget is not { IsAlive: true }) return;
        float seconds = (float)Clock.FixedStep, reach = CameraMoveSpeed * seconds;
        float way = _handOver.PlaceOf(CameraTarget, HandOverTime, seconds).Z + Z_OFFSET - Node.Position.Z;
        Node.Position += Vector3.UnitZ * (MathF.Abs(way) > MAX_DISTANCE ? way : Math.Clamp(way, -reach, reach));
    }

    protected override void OnLateFrame()
    {
        if (Lens == null || Clock.Delta <= 0) return;
        (Lens.LocalPosition, Lens.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        CameraShake.Jolt(Lens, SHAKE_INTENSITY);
    }
}
