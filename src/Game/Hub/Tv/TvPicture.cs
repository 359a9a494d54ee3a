using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Frames the channel's race behind the interface: in an upright window the camera's view is widened until the runners fit into the part of the screen that the
/// interface leaves free.
/// </summary>
public sealed class TvPicture : Component
{
    public float Magnification = 1;

    /// <summary>Moves the picture, as <see cref="Camera.LensShift"/> does.</summary>
    public Vector2 LensShift;

    protected override void OnLateFrame()
    {
        if (RacetrackManager.Instance.Director?.CurrentCamera is { } camera) (camera.Magnification, camera.LensShift) = (Magnification, LensShift);
    }
}
