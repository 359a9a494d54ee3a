using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The render texture that shows the 3D scene behind the interface.</summary>
public sealed partial class UIManager
{
    /// <summary>Of the canvas's own size, while the battery is spared.</summary>
    private const float EngineTextureShare = 0.75f;

    /// <summary>Cameras draw into the new texture.</summary>
    public static BkEvent<RenderTexture> ScreenResChanged = new();

    private RenderTexture? _engineTexture;

    public RenderTexture? GetEngineTexture() => _engineTexture;
    public void HideEngineTexture() => GameRenderTexture.Node.SetActive(false);
    public void ShowEngineTexture() => GameRenderTexture.Node.SetActive(true);

    /// <summary>Shows the world mirrored until the race is over.</summary>
    public void ReverseEngineTexture()
    {
        RacetrackManager.OnRaceUnload -= RestoreEngineTexture;
        RacetrackManager.OnRaceUnload += RestoreEngineTexture;
        GameRenderTexture.Node.LocalScale = new Vector3(-1, 1, 1);
    }

    public void RestoreEngineTexture()
    {
        RacetrackManager.OnRaceUnload -= RestoreEngineTexture;
        GameRenderTexture.Node.LocalScale = Vector3.One;
    }

    /// <summary>As wide as the window, and as fine as that shows it unless the battery saver is on.</summary>
    internal void FitEngineTexture()
    {
        if (!GameWindow.IsOpen) return;
        float scale = PlayerSettings.IsOn(PlayerSettings.BatterySaverMode) ? EngineTextureShare : Canvas.Scale;
        int width = (int)MathF.Round(scale * Canvas.WindowWidth), height = (int)MathF.Round(scale * GetCanvasHeight());
        if (_engineTexture?.Width == width && _engineTexture.Height == height) return;
        Logger.Info($"Created a render texture of {width} x {height}");
        ChangeRenderTextureSize(width, height);
    }

    public void ChangeRenderTextureSize(float width, float height)
    {
        _engineTexture?.Dispose();
        _engineTexture = GraphicsSpeed.MakeLivePicture((int)width, (int)height);
        GameRenderTexture.Texture = _engineTexture;
        ScreenResChanged.Raise(_engineTexture);
    }
}
