/*
 * Holds the camera and pose settings that HorsePreviewer.ApplyPreviewParams copies onto a
 * portrait's stage. The presets are computed properties that build a new object on each read, so a
 * caller can adjust one without changing it for others.
 */
using System.Numerics;

namespace Klavern;

/// <summary>How a horse stands for its portrait. Angles are in degrees. Every preset is the caller's own.</summary>
public sealed class HorsePreviewParams
{
    public float CameraFov { get; set; } = 30;
    public Vector3 CameraPosition { get; set; } = new(0, 1, 7);
    public Vector3 CameraRotation { get; set; } = new(0, 180, 0);
    /// <summary>
    /// A Y above 0 also tells the horse's rig that it is seen from the left.
    /// </summary>
    public Vector3 HorseRotation { get; set; }
    /// <summary>
    /// Also lowers the horse a little and has the portrait redrawn less often.
    /// </summary>
    public bool IsHorseInFrozenGallop { get; set; }
    public bool IsJockeyShown { get; set; }

    public static HorsePreviewParams Default => new();
    public static HorsePreviewParams AngledFacingRight => new() { HorseRotation = new Vector3(0, -51, 0) };
    public static HorsePreviewParams AngledFacingLeft => new() { HorseRotation = new Vector3(0, 51, 0) };

    public static HorsePreviewParams AngledWithJockeyFacingRight => new()
    {
        CameraPosition = new Vector3(-0.48f, 1.15f, 5.25f),
        HorseRotation = new Vector3(0, -51, 0),
        IsJockeyShown = true,
    };

    public static HorsePreviewParams Sideways => new()
    {
        CameraFov = 24,
        CameraPosition = new Vector3(0, 1, 5.3f),
        HorseRotation = new Vector3(0, -90, 0),
    };

    public static HorsePreviewParams SidewaysWithJockeyRunning
    {
        get
        {
            // Sideways returns a fresh object, so setting flags on it leaves that preset
            // unchanged.
            var preset = Sideways;
            preset.IsHorseInFrozenGallop = preset.IsJockeyShown = true;
            return preset;
        }
    }
}
