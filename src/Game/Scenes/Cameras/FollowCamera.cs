using Klavern.Engine;

namespace Klavern;

/// <summary>Switches a camera that travels with its node.</summary>
public sealed class FollowCamera : Component
{
    public Camera FollowCam = null!;

    public void Show() => FollowCam.Enabled = true;
    public void Hide() => FollowCam.Enabled = false;
}
