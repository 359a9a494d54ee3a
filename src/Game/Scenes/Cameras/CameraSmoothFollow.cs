using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A follow camera: moves to its target at a limited speed, and copies the target's rotation.</summary>
public sealed class CameraSmoothFollow : Component
{
    public Node? CameraTarget;
    public bool MoveCameraAfterFrame = true;
    public float CameraMoveSpeed = 40;

    /// <summary>The farthest way to a new target that the camera moves; to one beyond it, it jumps.</summary>
    [Layout] private float MaxMoveDistance = 1;

    public void SetTarget(Node target, bool snap)
    {
        CameraTarget = target;
        float distance = Vector3.Distance(Node.Position, target.Position);
        Logger.Info($"Distance to {target.Name} is {distance}");
        if (distance <= MaxMoveDistance && !snap) return;
        Logger.Info("SNAPPING!");
        (Node.Position, Node.Rotation) = (target.Position, target.Rotation);
    }

    protected override void OnFrame() { if (!MoveCameraAfterFrame) Follow(); }
    protected override void OnLateFrame() { if (MoveCameraAfterFrame) Follow(); }

    private void Follow()
    {
        if (CameraTarget is not { IsAlive: true }) return;
        var way = CameraTarget.Position - Node.Position;
        float reach = CameraMoveSpeed * (float)Clock.Delta;
        Node.Position += way.Length() <= reach ? way : Vector3.Normalize(way) * reach;
        Node.Rotation = CameraTarget.Rotation;
    }
}
