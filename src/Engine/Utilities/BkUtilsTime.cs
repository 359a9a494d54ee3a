namespace Klavern.Engine;

/// <summary>Adds delayed calls, number tweens, time scale and frame rate to <see cref="BkUtils"/>.</summary>
public static class BkUtilsTime
{
    /// <summary>The preference: 1 draws fewer frames.</summary>
    public const string BatterySaver = "SettingBatterySaverMode";

    private const double SaverStep = 0.03, FullStep = 0.02;
    private const float PunchSize = 0.11f;
    private const double PunchSeconds = 0.22;

    private static double _stepPerTimeScale = FullStep;

    extension(BkUtils)
    {
        /// <summary>Calls once after real time, also while the game is paused.</summary>
        public static DelayedCall CallbackWithDelay(Action callback, double delay) => Tweens.Call(delay, callback);

        /// <summary>Always linear.</summary>
        public static Tween TweenNumber(double numFrom, double numTo, double time, Action<double>? onUpdate = null,
            Action? onComplete = null, double delay = 0, bool isUnscaled = false)
        {
            var tween = Tweens.Number(numFrom, numTo, time, onUpdate).After(delay);
            if (isUnscaled) tween.On(TweenClock.Unscaled);
            if (onComplete != null) tween.OnEnd(onComplete);
            return tween;
        }

        /// <summary>There and back again, <paramref name="repeat"/> ways in all, with the default ease.</summary>
        public static Tween TweenNumber(double numFrom, double numTo, double time, int repeat, Action<double> onUpdate) =>
            Tweens.Number(numFrom, numTo, time, onUpdate).Ease(Ease.OutQuad).Loop(repeat, LoopKind.BackAndForth);

        public static Tween PunchScale(Node target, double delay = 0, Action? callback = null)
        {
            var punch = target.Punch(new(PunchSize), PunchSeconds).After(delay);
            if (callback != null) punch.OnEnd(callback);
            return punch;
        }

        public static Tween DoLocalMoveYRectTransform(UiRect rectTransform, float start, float end, double duration,
            Action<float>? onUpdate = null, Action? onComplete = null) =>
            BkUtils.TweenNumber(start, end, duration, value =>
            {
                rectTransform.AnchoredPosition = rectTransform.AnchoredPosition with { Y = (float)value };
                onUpdate?.Invoke((float)value);
            }, onComplete);

        /// <summary>Keeps the number of fixed steps per real second the same at any speed.</summary>
        public static void SetTimeScale(double newScale)
        {
            Clock.TimeScale = newScale;
            Clock.FixedStep = _stepPerTimeScale * newScale;
        }

        /// <summary>Applies the player's setting; the saver is on unless it was switched off.</summary>
        public static void SetupBatterySaver()
        {
            bool isSaving = Preferences.GetInt(BatterySaver, 1) == 1;
            _stepPerTimeScale = isSaving ? SaverStep : FullStep;
            GameWindow.FramesPerSecond = isSaving ? 30 : 60;
            GameWindow.SyncToScreen = !isSaving;
            BkUtils.SetTimeScale(1);
        }
    }
}
