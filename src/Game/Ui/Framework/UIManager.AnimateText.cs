using Klavern.Engine;

namespace Klavern;

/// <summary>Numbers that count to their new value.</summary>
public sealed partial class UIManager
{
    private const double CountSeconds = 1;

    private readonly Dictionary<Text, Routine> _textAnimators = [];

    /// <summary>Counts a text from one number to another. It begins after a pause in game time; a newer count on the same text stops the older one.</summary>
    public void AnimateText(Text field, long from, long to, double delay = 0)
    {
        if (StopAnimatingText(field)) Logger.Info($"{field.Node.Name} is already animating. Killing and restarting with new values: {from}-> {to}");
        if (StartRoutine(Count(field, from, to, delay)) is { IsRunning: true } routine) _textAnimators[field] = routine;
    }

    /// <summary>Stops the count on a text before it is written by other means. True when one was running.</summary>
    public bool StopAnimatingText(Text field)
    {
        if (!_textAnimators.Remove(field, out var running)) return false;
        running.Stop();
        return true;
    }

    private IEnumerator<Wait?> Count(Text field, long from, long to, double delay)
    {
        yield return Wait.Seconds(delay);
        double start = Clock.Time;
        if (field.IsAlive) Punch(field);
        while (field.IsAlive && from != to && Clock.Time - start < CountSeconds)
        {
            Show(field, from + (to - from) * (Clock.Time - start) / CountSeconds);
            yield return Wait.EndOfFrame;
        }
        _textAnimators.Remove(field);
        if (!field.IsAlive) yield break;
        Show(field, to);
        if (from != to) Punch(field);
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
