namespace Klavern.Engine;

/// <summary>Smooth damping: follows a moving goal without overshooting it.</summary>
public static class Damping
{
    /// <param name="speed">Kept by the caller between steps.</param>
    /// <param name="time">Roughly how many seconds the value lags behind; 0.001 locks it to the goal.</param>
    public static float Follow(float value, float goal, ref float speed, float time, float seconds)
    {
        if (seconds <= 0) return value;
        float pull = 2 / MathF.Max(0.0001f, time), x = pull * seconds;
        float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        float away = value - goal, push = (speed + pull * away) * seconds;
        speed = (speed - pull * push) * decay;
        float next = goal + (away + push) * decay;
        if (away < 0 != next < goal || away == 0)
        {
            next = goal;
            speed = (next - value) / seconds;
        }
        return next;
    }

    /// <summary>Follows an angle in degrees, by the shorter way round.</summary>
    public static float FollowAngle(float value, float goal, ref float speed, float time, float seconds) =>
        Follow(value, value + Angles.Turn(value, goal), ref speed, time, seconds);
}
