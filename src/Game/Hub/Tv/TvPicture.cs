using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The race's picture on a TV set, which shows only a band of it. The cameras frame an upright screen, so this opens their view
/// until the runners fit, and keeps the image in the shape of the window's 3D picture.
/// </summary>
public sealed class TvPicture : Component
{
    public float Magnification = 1;

    /// <summary>As <see cref="Camera.LensShift"/>.</summary>
    public Vector2 LensShift;

    protected override void OnLateFrame()
    {
        if (Node.GetComponent<RawImage>() is not { Texture: not null } image || UIManager.Instance.GetEngineTexture() is not { } texture) return;
        // A window that changes its size gets a new texture.
        image.Texture = texture;
        float height = UIManager.Instance.GetCanvasHeight();
        Rect.Size = new Vector2(height * texture.Width / texture.Height, height);
        if (RacetrackManager.Instance.Director?.CurrentCamera is { } camera) (camera.Magnification, camera.LensShift) = (Magnification, LensShift);
    }
}
