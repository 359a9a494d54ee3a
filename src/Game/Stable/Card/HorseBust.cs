using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A horse's head and neck, looking to the right: a picture taken once.</summary>
public sealed class HorseBust : Component
{
    /// <summary>Pixels for each unit of the canvas, so that it is sharp in a large window.</summary>
    private const int Sharpness = 2;

    private RawImage Picture => Node.GetComponent<RawImage>()!;

    public void SetData(Horse horse)
    {
        var framing = new HorsePreviewParams { CameraFov = 11.5f, CameraPosition = new Vector3(-0.93f, 1.66f, 5.3f), HorseRotation = new Vector3(0, -75, 0) };
        Picture.Texture?.Dispose();
        Picture.Texture = PreviewManager.Instance.GenerateSnapshotOfHorse(horse, Sharpness * (int)Rect.Width, Sharpness * (int)Rect.Height, framing);
    }

    protected override void OnDestroyed() => Picture.Texture?.Dispose();
}
