using Klavern.Engine;

namespace Klavern;

/// <summary>The running number tweens of one widget, one for each part that they move: a new one takes the place of the old.</summary>
internal sealed class MeterTweens
{
    private readonly Dictionary<Node, Tween> _running = [];

    /// <summary>Counts a number evenly from one value to another, for one part of the widget. When the part is gone, all tweens of the widget stop.</summary>
    public void Run(Node part, double from, double to, double seconds, Action<double> onValue, Action? onEnd = null, double delay = 0)
    {
        Stop(part);
        _running[part] = BkUtils.TweenNumber(from, to, seconds, value =>
        {
            if (part.IsAlive) onValue(value);
            else StopAll();
        }, onEnd, delay);
    }

    public void Stop(Node part)
    {
        if (_running.Remove(part, out var tween)) tween.Kill();
    }

    public void StopAll()
    {
        foreach (var tween in _running.Values) tween.Kill();
        _running.Clear();
    }
}
