using Klavern.Engine;

namespace Klavern;

/// <summary>The 3D picture behind the interface, counting numbers, and the photo.</summary>
public sealed partial class UIManager
{
    /// <summary>Of the canvas's own size, while the battery is spared.</summary>
    private const float EngineTextureShare = 0.75f;

    /// <summary>Cameras draw into the new texture.</summary>
    public static BkEvent<RenderTexture> ScreenResChanged = new();

    private readonly Dictionary<Text, Routine> _textAnimators = [];
    private RenderTexture? _engineTexture;

    public RenderTexture? GetEngineTexture() => _engineTexture;
    public void HideEngineTexture() => GameRenderTexture.Node.SetActive(false);
    public void ShowEngineTexture() => GameRenderTexture.Node.SetActive(true);

    /// <summary>As fine as the window shows it, unless the battery saver is on.</summary>
    internal void FitEngineTexture()
    {
        if (!GameWindow.IsOpen) return;
        float scale = PlayerSettings.IsOn(PlayerSettings.BatterySaverMode) ? EngineTextureShare : Canvas.Scale;
        int width = (int)MathF.Round(scale * GetCanvasWidth()), height = (int)MathF.Round(scale * GetCanvasHeight());
        if (_engineTexture?.Width != width || _engineTexture.Height != height) ChangeRenderTextureSize(width, height);
    }

    public void ChangeRenderTextureSize(float width, float height)
    {
        _engineTexture?.Dispose();
        _engineTexture = new RenderTexture((int)width, (int)height, smoothing: GraphicsSpeed.Smoothing);
        GameRenderTexture.Texture = _engineTexture;
        ScreenResChanged.Raise(_engineTexture);
    }

    /// <summary>Counts for a second, after a pause in game time. A newer count on the same text stops the older one.</summary>
    public void AnimateText(Text field, long from, long to, double delay = 0)
    {
        if (_textAnimators.Remove(field, out var running)) running.Stop();
        if (StartRoutine(Count(field, from, to, delay)) is { IsRunning: true } routine) _textAnimators[field] = routine;
    }

    private IEnumerator<Wait?> Count(Text field, long from, long to, double delay)
    {
        yield return Wait.Seconds(delay);
        if (!field.IsAlive) yield break;
        Punch(field);
        double start = Clock.Time;
        while (from != to && Clock.Time - start < 1)
        {
            Show(field, from + (to - from) * (Clock.Time - start));
            yield return Wait.EndOfFrame;
            if (!field.IsAlive) yield break;
        }
        Show(field, to);
        if (from != to) Punch(field);
        _textAnimators.Remove(field);
    }

    private static void Show(Text field, double value) =>
        field.Value = value <= 0 ? "0" : Math.Round(value).ToString("#,0", BkLoc.Culture);

    private static void Punch(Text field)
    {
        field.Node.KillTweens();
        BkUtils.SetLocalScale(field.Node, 1);
        BkUtils.PunchScale(field.Node);
    }
}
