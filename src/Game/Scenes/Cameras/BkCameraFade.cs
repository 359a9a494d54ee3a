using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The screen fade: fades the picture to and from black, above the interface or below it, where only the 3D view is covered. Fades run on real time.
/// A new one does not stop another that still runs.
/// </summary>
public sealed class BkCameraFade : Component
{
    private static BkCameraFade? _instance;

    public CanvasGroup AboveUI = null!;
    public CanvasGroup BelowUI = null!;

    /// <summary>Fades from black to the clear picture.</summary>
    public static void DoFadeIn(float time, Action? onFadeComplete = null, bool aboveUI = false) =>
        Fade(1, 0, time, onFadeComplete, aboveUI);

    /// <summary>Fades to black. With a callback it stays black until that fades in again; without one it ends clear.</summary>
    public static void DoFadeOut(float time, Action? onFadeComplete = null, bool aboveUI = false) =>
        Fade(0, 1, time, onFadeComplete ?? (() => SetAlpha(0, aboveUI)), aboveUI);

    public static void SetBlack(bool aboveUI) => SetAlpha(1, aboveUI);

    protected override void OnCreate()
    {
        _instance = this;
        AboveUI.Alpha = BelowUI.Alpha = 0;
    }

    private static void Fade(float from, float to, float time, Action? onFadeComplete, bool aboveUI)
    {
        if (OverlayOf(aboveUI) is not { } overlay) return;
        overlay.Alpha = from;
        BkUtils.TweenNumber(from, to, time, alpha => overlay.Alpha = (float)alpha, onFadeComplete, isUnscaled: true);
    }

    private static void SetAlpha(float alpha, bool aboveUI)
    {
        if (OverlayOf(aboveUI) is { } overlay) overlay.Alpha = alpha;
    }

    private static CanvasGroup? OverlayOf(bool aboveUI) =>
        _instance is not { IsAlive: true } fade ? null : aboveUI ? fade.AboveUI : fade.BelowUI;
}
