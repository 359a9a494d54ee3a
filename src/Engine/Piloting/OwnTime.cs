namespace Klavern.Engine;

/// <summary>
/// The stopwatch for hitches: what a frame costs the main thread, without the drawing of 3D scenes and the wait for the screen.
/// Except on Windows it counts processor time, so a busy machine changes it little.
/// </summary>
internal static class OwnTime
{
    private static double _since, _frame, _longest;

    /// <summary>Of all frames since the last call, in seconds.</summary>
    public static double TakeLongestFrame()
    {
        double longest = _longest;
        _longest = 0;
        return longest;
    }

    public static void Start()
    {
        if (Lockstep.IsOn) _since = SystemClocks.ThreadTime;
    }

    public static void Stop()
    {
        if (Lockstep.IsOn) _frame += SystemClocks.ThreadTime - _since;
    }

    public static void EndFrame()
    {
        Stop();
        (_longest, _frame) = (Math.Max(_longest, _frame), 0);
    }
}
