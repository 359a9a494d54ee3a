using Klavern.Engine;

namespace Klavern;

/// <summary>Shows an image of closed eyes for a moment, now and then.</summary>
public sealed class EyeBlink : Component
{
    [Layout] private double closedEyeDuration = 0.1;
    [Layout] private double minBlinkDuration = 0.75;
    [Layout] private double maxBlinkDuration = 3;

    /// <summary>How the lids close and open again within a blink.</summary>
    [Layout] private Curve eyeCurve = new(new CurveKey(0, 0), new CurveKey(0.3f, 1), new CurveKey(0.7f, 1), new CurveKey(1, 0));

    private Graphic? _eyes;
    private Tween? _blinkTween;

    protected override void OnFirstFrame()
    {
        _eyes = Node.GetComponent<Graphic>();
        Blink();
    }

    private void Blink()
    {
        if (_eyes == null) return;
        _eyes.Color = _eyes.Color.WithAlpha(0);
        _blinkTween = Tweens.Number(0, 1, closedEyeDuration, share => _eyes.Color = _eyes.Color.WithAlpha(eyeCurve.Evaluate((float)share)))
            .After(SharedRandom.Range((float)minBlinkDuration, (float)maxBlinkDuration))
            .OnEnd(Blink);
    }

    protected override void OnDestroyed() => _blinkTween?.Kill();
}
