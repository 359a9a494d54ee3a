using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A horse's head and neck: a picture taken once, so that the head stays in it.</summary>
public sealed class HorseBust : Component
{
    /// <summary>Pixels for each unit of the canvas, so that it is sharp in a large window.</summary>
    private const int Sharpness = 2;

    /// <summary>Or it looks to the right.</summary>
    public bool LooksLeft;

    private RawImage Picture => Node.GetComponent<RawImage>()!;

    public void SetData(Horse horse)
    {
        int side = LooksLeft ? 1 : -1;
        // A foal carries its small head where a grown horse has its chest.
        var (ahead, height, fov) = horse.GetModule<AgingModule>().IsFoal ? (0.41f, 0.88f, 6.6f) : (0.93f, 1.66f, 11.5f);
        var framing = new HorsePreviewParams
        {
            CameraFov = fov, CameraPosition = new Vector3(side * ahead, height, 5.3f), HorseRotation = new Vector3(0, side * 75, 0),
        };
        Picture.Texture?.Dispose();
        Picture.Texture = PreviewManager.Instance.GenerateSnapshotOfHorse(horse, Sharpness * (int)Rect.Width, Sharpness * (int)Rect.Height, framing);
    }

    protected override void OnDestroyed() => Picture.Texture?.Dispose();
}
