namespace Klavern;

/// <summary>Follows the clock of a replay. It must not subscribe or unsubscribe while it is being told.</summary>
public interface IRaceSimulationTickListener
{
    /// <param name="playbackTime">Seconds since the start; after a seek it may be earlier than the last.</param>
    void RenderPlayback(double playbackTime);

    /// <param name="playbackSpeed">0 is a pause.</param>
    void ChangePlaybackSpeed(double playbackSpeed);
}
