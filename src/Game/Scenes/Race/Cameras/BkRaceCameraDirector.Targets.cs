using Klavern.Engine;

namespace Klavern;

/// <summary>Whom the cameras follow: one runner after the other, the player's pick, and on the way home whoever holds a place.</summary>
public sealed partial class BkRaceCameraDirector
{
    private const double SecondsPerRunner = 5, HomeStretchSeconds = 1;

    public static BkEvent<Horse> OnCameraTargetChanged = new();

    private OrderedDictionary<Horse, HorseController> _horses = [];

    /// <summary>The field as it stood when last looked at, the leader first.</summary>
    private List<HorseController>? _sortedHorses;

    /// <summary>The place in the field that the cameras follow; 0 is the lead.</summary>
    private int _cameraIndex;
    private DelayedCall? _autoTargetSwitcher, _homeStretchTargeter;

    public Horse? FollowedHorse { get; private set; }

    /// <summary>Follows the horse that the player has picked, until the next cut; on the way home the cameras stay with its place.</summary>
    public void FollowHorse(Horse horse)
    {
        if (horse.Model is not { } actor) return;
        KillAutoTargeter();
        SortHorses();
        SetCameraTarget(actor.Node, knownIndex: -1, shouldSnap: false);
    }

    /// <param name="knownIndex">The runner's place, or -1 to have it looked up.</param>
    public void SetCameraTarget(Node lookTarget, int knownIndex, bool shouldSnap)
    {
        foreach (var camera in RaceCameraArray) camera.SetTarget(lookTarget, shouldSnap);
        if (Clock.TimeScale == 0) CutToTarget();
        if (lookTarget.GetComponentInChildren<HorseActor>() is not { } actor)
        {
            Logger.Error("[BkRaceCameraDirector] SetCameraTarget failed to find a Horse class on " + lookTarget.Name);
            return;
        }
        FollowedHorse = actor.MyHorse;
        OnCameraTargetChanged.Raise(actor.MyHorse);
        if (knownIndex < 0 && _sortedHorses?.FindIndex(runner => runner.Node == actor.Node.Parent) is int place and >= 0) _cameraIndex = place;
    }

    /// <summary>Follows the runner in that place; 0 is the leader.</summary>
    public void SetCameraTarget(int index)
    {
        if ((_sortedHorses ?? SortHorses()).ElementAtOrDefault(index) is not { } runner) return;
        _cameraIndex = index;
        if (runner.Node.GetComponentInChildren<HorseActor>() is { } actor) SetCameraTarget(actor.Node, index, shouldSnap: false);
    }

    /// <summary>Frames the field anew after a seek, which has moved all of it.</summary>
    public void CatchUp()
    {
        SortHorses();
        if (_isInHomeStretch) SetCameraTarget(_cameraIndex);
        foreach (var camera in RaceCameraArray) camera.Snap();
    }

    /// <summary>Cuts to the new target in a paused race: no camera swings over then, and the marker would name a runner that is not in the picture.</summary>
    private void CutToTarget()
    {
        foreach (var camera in RaceCameraArray) camera.Snap();
        _framedCamera = null;
    }

    public void KillAutoTargeter() => _autoTargetSwitcher?.Cancel();

    /// <summary>Begins anew to follow one runner after the other. In an online race the cameras stay with the runner they are on.</summary>
    public void ResetAutoTargetToggle(bool restartToggle)
    {
        _cameraIndex = 0;
        if (restartToggle && string.IsNullOrEmpty(_myRace?.LobbyID)) DoAutoTargetToggle();
    }

    public void DoAutoTargetToggle()
    {
        KillAutoTargeter();
        _autoTargetSwitcher = BkUtils.CallbackWithDelay(FollowNextPlace, SecondsPerRunner);
    }

    private void OnMarkerTapped(RaceHudHorseComponent marker) => FollowHorse(marker.MyHorse);

    private void FollowNextPlace()
    {
        if (!IsAlive || SortHorses().Count == 0) return;
        SetCameraTarget((_cameraIndex + 1) % _horses.Count);
        DoAutoTargetToggle();
    }

    private void OnFinalStretch()
    {
        if (_isInHomeStretch) return;
        _isInHomeStretch = true;
        PhotoFinishWire?.OnRaceStart();
        // Over some distances the run for home begins in the last turn, and the field has yet to pass its last wire.
        Array.Find(Tripwires, wire => wire.AssociatedCamera == RaceCameraLocation.TURN_TWO_EXIT)?.DisableCollider();
        KillAutoTargeter();
        _cameraIndex = 0;
        SwitchCameraLocation(RaceCameraLocation.FINISH_LINE_TELE);
        FinalStretchTargeter();
    }

    private void FinalStretchTargeter()
    {
        if (!IsAlive) return;
        SortHorses();
        SetCameraTarget(_cameraIndex);
        _homeStretchTargeter = BkUtils.CallbackWithDelay(FinalStretchTargeter, HomeStretchSeconds);
    }

    /// <summary>The field from first to last. Runners that have finished keep their places.</summary>
    private List<HorseController> SortHorses() => _sortedHorses = [.. _horses.Values.OrderByDescending(runner => runner.PercentComplete)];
}
