/*
 * Works on components of its own node: Initialize hands the target to those that follow and zoom,
 * if present. Show sets the shadow distance on the camera's own atmosphere, else on the current
 * one, then enables the camera.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Aims and switches a hand-held camera with a long lens.</summary>
public sealed class BroadcastCameraHelper : Component
{
    private const float ShadowDistance = 777;

    private Camera Camera => Node.GetComponent<Camera>()!;

    public void Initialize(Node target)
    {
        Node.GetComponent<HandHeldCam>()?.Target = target;
        Node.GetComponent<FieldOfViewTargeter>()?.Target = target;
    }

    public void Show()
    {
        (Camera.Atmosphere ?? Atmosphere.Current).ShadowDistance = ShadowDistance;
        Camera.Enabled = true;
    }

    public void Hide() => Camera.Enabled = false;
}
