using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A billboard: shows its front to a camera, upright on the screen.</summary>
public sealed class CameraFacing : Component
{
    private Camera? _camera;

    public void SetCamera(Camera camera) => _camera = camera;

    protected override void OnCreate() => BkRaceCameraDirector.OnCameraChange += SetCamera;
    protected override void OnDestroyed() => BkRaceCameraDirector.OnCameraChange -= SetCamera;

    protected override void OnFirstFrame()
    {
        if (HorseActor.IsRaceInReverse()) Node.LocalScale *= new Vector3(-1, 1, 1);
    }

    /// <summary>Turns the billboard after the camera has moved.</summary>
    protected override void OnLateFrame()
    {
        if (_camera is { IsAlive: true }) Node.Rotation = Angles.Look(-_camera.Node.Forward, _camera.Node.Up);
    }
}
