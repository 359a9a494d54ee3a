using Klavern.Engine;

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
}
