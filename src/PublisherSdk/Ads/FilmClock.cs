using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>Counts a film's seconds down. Only those count that were shown: not a stall, and not a minimised window.</summary>
public sealed class FilmClock : Component
{
    private const double LongestFrame = 0.25;

    public float Seconds = 7;
    public Text Countdown = null!;
    public Image Progress = null!;
    public Node WhilePlaying = null!, AfterTheEnd = null!;

    internal void Run(Func<bool> isPaused, Action onEnded) => StartRoutine(Count(isPaused, onEnded));

    private IEnumerator<Wait?> Count(Func<bool> isPaused, Action onEnded)
    {
        for (double shown = 0; shown < Seconds; shown += isPaused() ? 0 : Math.Min(Clock.UnscaledDelta, LongestFrame))
        {
            Countdown.Value = VtUtils.ToText(Math.Ceiling(Seconds - shown))!;
            Progress.FillAmount = (float)(1 - shown / Seconds);
            yield return null;
        }
        WhilePlaying.SetActive(false);
        AfterTheEnd.SetActive(true);
        onEnded();
    }
}
