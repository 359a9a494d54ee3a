using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The channel's race, which runs behind the interface: in an upright window this opens its cameras' view until the runners fit into the picture that
/// the ink leaves free.
/// </summary>
public sealed class TvPicture : Component
{
    public float Magnification = 1;

    /// <summary>As <see cref="Camera.LensShift"/>.</summary>
    public Vector2 LensShift;

    protected override void OnLateFrame()
    {
        if (RacetrackManager.Instance.Director?.CurrentCamera is { } camera) (camera.Magnification, camera.LensShift) = (Magnification, LensShift);
    }
}
