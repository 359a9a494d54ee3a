/*
 * After the first frame CrossFade runs in a loop: it fades both pictures in opposite directions,
 * flips the direction for the next round and is called again when the fade ends.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Cross-fades between two stacked pictures, again and again.</summary>
public sealed class CrossFadeImage : Component
{
    private const double fadeTime = 0.5;

    public Graphic image01 = null!;
    public Graphic image02 = null!;
    /// <summary>How many seconds each picture stays.</summary>
    public double delay = 3;

    private readonly MeterTweens _tweens = new();
    private bool _bFadeFlip = true;

    protected override void OnFirstFrame()
    {
        BkUtils.SetAlpha(image01, 1);
        BkUtils.SetAlpha(image02, 0);
        CrossFade();
    }

    protected override void OnDestroyed() => _tweens.StopAll();

    private void CrossFade()
    {
        FadeTo(image02, _bFadeFlip ? 1 : 0);
        // Only this fade carries the callback; with it on both, each round would start two more.
        FadeTo(image01, _bFadeFlip ? 0 : 1, CrossFade);
        _bFadeFlip = !_bFadeFlip;
    }

    private void FadeTo(Graphic image, float alpha, Action? then = null) =>
        _tweens.Run(image.Node, image.Color.A, alpha, fadeTime, value => BkUtils.SetAlpha(image, (float)value), then, delay);
}
