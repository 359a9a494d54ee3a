/*
 * ScreenStart sizes both layers from the canvas and starts them through CheckRain, which also
 * stops and restarts them for a pause. Each layer then runs its own loop, in which DoRain calls
 * itself whenever its tween ends.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Rain over the 3D picture: two large layers that fall in short jerks, and stand still while the race is paused.</summary>
public sealed class UIRainOverlay : UIScreenBase
{
    private const float NearSize = 2, FarSize = 2.25f;

    public Image? RainSprite;
    public Image? RainSprite02;
    public float RainRangeXPos = 320;
    public float rainSpeed = 200;
    public float RainDistance = 20;
    public float SizeFactor = 1;

    protected override void ScreenStart()
    {
        var canvas = TransitionManager.Instance.GetCanvasSize() * SizeFactor;
        if (RainSprite != null) RainSprite.Rect.Size = canvas * NearSize;
        if (RainSprite02 != null) RainSprite02.Rect.Size = canvas * FarSize;
        CheckRain(isPaused: false);
    }

    public void CheckRain(bool isPaused)
    {
        if (RainSprite == null || RainSprite02 == null)
        {
            EngineLog.Warning("Rain sprite is null.  Ignoring rain.");
            return;
        }
        foreach (var layer in (Node[])[RainSprite.Node, RainSprite02.Node])
        {
            if (isPaused) layer.KillTweens();
            else DoRain(layer);
        }
    }

    private void DoRain(Node layer)
    {
        // Ends a loop that still runs, so that a repeated CheckRain(false) does not leave two on
        // one layer.
        layer.KillTweens();
        BkUtils.SetLocalPosX(layer, SharedRandom.Range(-RainRangeXPos, RainRangeXPos));
        BkUtils.SetLocalPosY(layer, 0);
        // Distance over speed gives the seconds: by default 20 / 200 = 0.1, about ten jerks a
        // second.
        layer.MoveYTo(-RainDistance, RainDistance / rainSpeed).Ease(Ease.Linear).OnEnd(() => DoRain(layer));
    }
}
