namespace Klavern.Engine;

/// <summary>
/// The stopwatch for hitches: what a frame costs the main thread, without the drawing of 3D scenes and the wait for the screen.
/// Except on Windows it counts processor time, so a busy machine changes it little.
/// </summary>
internal static class OwnTime
{
    private static double _since, _frame, _longest;
    private static bool _counts;

    /// <summary>Of all frames since the last call, in seconds.</summary>
    public static double TakeLongestFrame()
    {
        double longest = _longest;
        _longest = 0;
        return longest;
    }

    /// <summary>Starts or stops the watch, in a piloted game; whether it ran before.</summary>
    public static bool Count(bool counts)
    {
        bool counted = _counts;
        if (!Lockstep.IsOn || counts == counted) return counted;
        double now = SystemClocks.ThreadTime;
        if (counted) _frame += now - _since;
        (_since, _counts) = (now, counts);
        return counted;
    }

    public static void EndFrame()
    {
        Count(false);
        (_longest, _frame) = (Math.Max(_longest, _frame), 0);
    }
}
