namespace Klavern;

/// <summary>The portrait after the finish: one runner from the front, in a shot that lasts until the race is left.</summary>
public sealed partial class BkRaceCameraDirector
{
    /// <summary>The portrait's camera. It belongs to no place of the track, so no cut leads to it.</summary>
    public BkRaceCamera Portrait = null!;

    private Horse? _portrayed;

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
