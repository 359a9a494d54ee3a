namespace Klavern.Engine;

/// <summary>A clip at its place in time, and its blend weight: how much of the clips below it covers.</summary>
public sealed class PlayingClip(AnimationState state)
{
    public Clip Clip => state.Clip;

    /// <summary>Seconds since the clip began, within its length when it loops.</summary>
    public double Time { get; internal set; }

    public float Weight { get; internal set; }

    internal bool FadesOut { get; set; }
    internal bool HasEnded => !Clip.Loops && Time >= Clip.Length;

    internal void Advance(double seconds, double blendSeconds)
    {
        Time = Clip.Loops && double.IsFinite(Clip.Length) ? (Time + seconds) % Clip.Length : Math.Min(Time + seconds, Clip.Length);
        float step = state.FadeIn <= 0 ? 1 : (float)(blendSeconds / state.FadeIn);
        Weight = Math.Clamp(Weight + (FadesOut ? -step : step), 0, 1);
    }
}
