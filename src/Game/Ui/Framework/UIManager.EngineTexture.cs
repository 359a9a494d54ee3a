using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The render texture that shows the 3D scene behind the interface.</summary>
public sealed partial class UIManager
{
    /// <summary>The size of the render texture as a share of the canvas's own, while the battery saver is on.</summary>
    private const float EngineTextureShare = 0.75f;

    private const double DimSeconds = 0.5;
    private static readonly Color Dimmed = new(0.34f, 0.42f, 0.38f);

    /// <summary>Raised with a new render texture, into which the cameras must draw from now on.</summary>
    public static BkEvent<RenderTexture> ScreenResChanged = new();

    private RenderTexture? _engineTexture;
    private bool _isReversed;
    private Tween? _panelMove;
    private float _panelGoal;
    private bool _isPanelAway, _isDim;

    /// <summary>
    /// Whether the 3D scene is covered, by a screen's background or by a popup that takes the screens' place. Beside the panel of a wide window it is seen all
    /// the same.
    /// </summary>
    public bool IsWorldCovered => StaticBackground.Alpha >= 1 || !LayerScreen.Active;

    /// <summary>
    /// Whether the 3D scene need not move: all of it is covered, or there is no fast graphics card and a still picture must do beside the panel.
    /// </summary>
    public bool IsWorldAtRest => IsWorldCovered && (Canvas.PanelShare <= 0 || !GraphicsSpeed.IsFast);

    public RenderTexture? GetEngineTexture() => _engineTexture;
    public void HideEngineTexture() => GameRenderTexture.Node.SetActive(false);
    public void ShowEngineTexture() => GameRenderTexture.Node.SetActive(true);

    /// <summary>Shows the 3D scene mirrored until the race is over.</summary>
    public void ReverseEngineTexture()
    {
        RacetrackManager.OnRaceUnload -= RestoreEngineTexture;
        RacetrackManager.OnRaceUnload += RestoreEngineTexture;
        ShowReversed(true);
    }

    public void RestoreEngineTexture()
    {
        RacetrackManager.OnRaceUnload -= RestoreEngineTexture;
        ShowReversed(false);
    }

    /// <summary>Dims the 3D scene to a backdrop, or lights it again.</summary>
    public void DimWorld(bool isDim)
    {
        if (_isDim == isDim) return;
        _isDim = isDim;
        GameRenderTexture.ColorTo(isDim ? Dimmed : Color.White, DimSeconds);
    }

    private void ShowReversed(bool isReversed)
    {
        _isReversed = isReversed;
        GameRenderTexture.Node.LocalScale = new Vector3(isReversed ? -1 : 1, 1, 1);
        _engineTexture?.IsShownMirrored = isReversed;
    }

    /// <summary>
    /// Moves the panel of a wide window away or back, for a view that is all picture: the 3D scene takes its room as well. The next screen brings the panel
    /// back, and so does a popup for as long as it shows.
    /// </summary>
    public void MovePanelAway(bool isAway, double seconds)
    {
        _isPanelAway = isAway;
        MovePanel(seconds);
    }

    internal void MovePanel(double seconds)
    {
        float from = Canvas.PanelAway, to = _isPanelAway && !PopupLoader.AnyPopupsShown ? 1 : 0;
        if (_panelGoal == to && seconds > 0) return;
        _panelGoal = to;
        _panelMove?.Kill();
        if (from != to) _panelMove = Tweens.Start(this, seconds, () => share => Canvas.PanelAway = float.Lerp(from, to, share)).Ease(Ease.InOutSine);
    }

    /// <summary>Fits the render texture to the window: as wide as that, and as fine, unless the battery saver is on or the machine is too slow.</summary>
    internal void FitEngineTexture()
    {
        if (!GameWindow.IsOpen) return;
        float scale = PlayerSettings.IsOn(PlayerSettings.BatterySaverMode) ? EngineTextureShare : Canvas.Scale;
        scale *= GraphicsSpeed.ShareInTime(scale * Canvas.WindowWidth, scale * GetCanvasHeight());
        int width = (int)MathF.Round(scale * Canvas.WindowWidth), height = (int)MathF.Round(scale * GetCanvasHeight());
        if (_engineTexture?.Width == width && _engineTexture.Height == height) return;
        Logger.Info($"*********~~~~~~~~~~ CREATED RENDER TEXTURE AT {width}, {height}");
        ChangeRenderTextureSize(width, height);
    }

    public void ChangeRenderTextureSize(float width, float height)
    {
        _engineTexture?.Dispose();
        _engineTexture = GraphicsSpeed.MakeLivePicture((int)width, (int)height);
        _engineTexture.IsShownMirrored = _isReversed;
        GameRenderTexture.Texture = _engineTexture;
        ScreenResChanged.Raise(_engineTexture);
    }
}
