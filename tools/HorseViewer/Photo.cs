using Klavern.Engine;
using SkiaSharp;

namespace Klavern.HorseViewer;

/// <summary>Pictures of what a camera sees, once everything before it is painted.</summary>
internal static class Photo
{
    public static void AwaitPaint()
    {
        do GameWindow.RunFrame();
        while (!TextureManager.Instance.AllPainted.IsCompleted);
        GameWindow.RunFrame();
    }

    public static void Take(Camera camera, RenderTexture target)
    {
        camera.Target = target;
        camera.DrawOnce();
        camera.Target = null;
    }

    /// <summary>The studio's horse on a transparent ground.</summary>
    public static SKImage CutOut(Studio studio, RenderTexture target)
    {
        studio.PlaceCamera();
        AwaitPaint();
        (studio.Camera.Clear, studio.Camera.Background) = (CameraClear.Color, Color.Clear);
        Take(studio.Camera, target);
        using var png = SKData.CreateCopy(target.EncodePng());
        return SKImage.FromEncodedData(png);
    }
}
