namespace Klavern.Engine;

/// <summary>Tweens of colour, alpha and fill: <c>image.AlphaTo(0, 0.3).OnEnd(...)</c>.</summary>
public static class GraphicTweens
{
    public static Tween ColorTo(this Graphic graphic, Color color, double seconds) =>
        Tweens.Start(graphic, seconds, () =>
        {
            var from = graphic.Color;
            return t => graphic.Color = Color.Lerp(from, color, t);
        });

    /// <summary>The colour's own alpha; red, green and blue can change meanwhile.</summary>
    public static Tween AlphaTo(this Graphic graphic, float alpha, double seconds) =>
        Tweens.Start(graphic, seconds, () =>
        {
            float from = graphic.Color.A;
            return t => graphic.Color = graphic.Color.WithAlpha(Mix(from, alpha, t));
        });

    public static Tween AlphaTo(this CanvasGroup group, float alpha, double seconds) =>
        Tweens.Start(group, seconds, () =>
        {
            float from = group.Alpha;
            return t => group.Alpha = Mix(from, alpha, t);
        });

    /// <summary>A fade on top of the colour, which stays readable; it runs on real time, and a duration of 0 acts at once.</summary>
    public static Tween CrossFade(this Graphic graphic, float fade, double seconds) =>
        Tweens.Start(graphic, seconds, () =>
        {
            float from = graphic.Fade;
            return t => graphic.Fade = Mix(from, fade, t);
        }).On(TweenClock.Unscaled).Ease(Ease.Linear);

    public static Tween FillTo(this Image image, float amount, double seconds) =>
        Tweens.Start(image, seconds, () =>
        {
            float from = image.FillAmount;
            return t => image.FillAmount = Mix(from, amount, t);
        });

    /// <summary>A highlight sweeps across a button: it brightens and fades on its way from one local x to another.</summary>
    public static Tween Gleam(this Graphic highlight, float fromX, float toX, double delay)
    {
        highlight.Color = highlight.Color.WithAlpha(0);
        highlight.Node.LocalPosition = highlight.Node.LocalPosition with { X = fromX };
        return highlight.Node.MoveXTo(toX, 0.5).After(delay).OnStart(() => highlight.AlphaTo(0.5f, 0.1).OnEnd(() => highlight.AlphaTo(0, 0.3)));
    }

    private static float Mix(float from, float to, float t) => t == 1 ? to : from + (to - from) * t;
}
