using Klavern.Engine;

namespace Klavern;

/// <summary>The portrait after the finish: one runner from the front, in a shot that lasts until the race is left.</summary>
public sealed partial class BkRaceCameraDirector
{
    /// <summary>The portrait's camera. It belongs to no place of the track, so no cut leads to it.</summary>
    public BkRaceCamera Portrait = null!;

    /// <summary>So long the winner is seen passing the post.</summary>
    private const double SecondsAtPost = 0.9;

    private Horse? _portrayed;

    /// <summary>Portrays the horse once the picture has stayed at the post for a moment.</summary>
    public void PortrayAfterFinish(Horse horse) => BkUtils.CallbackWithDelay(() =>
    {
        if (IsAlive) Portray(horse);
    }, SecondsAtPost);

    public void Portray(Horse horse)
    {
        if (!_horses.TryGetValue(horse, out var runner) || _portrayed == horse) return;
        BreakOffPhotoFinish();
        _slowMotion = null;
        KillTripwires();
        PhotoFinishWire?.DisableCollider();
        KillAutoTargeter();
        _homeStretchTargeter?.Cancel();
        _immediateCuts++;
        _portrayed = horse;
        foreach (var each in _horses.Keys) each.Model?.HideIndicators();

        Portrait.Node.GetComponent<CameraBeforeRunner>()!.Ride(runner, _horses.Values);
        Portrait.SetTarget(horse.Model!.Node, shouldSnap: true);
        foreach (var camera in RaceCameraArray) camera.MyCamera.Enabled = false;
        Portrait.MyCamera.Enabled = true;
        GoLive(Portrait);
    }
}
