using System.Numerics;
using Klavern.Engine;
using static Klavern.RaceCameraLocation;

namespace Klavern;

/// <summary>Directs the broadcast of one race: cuts from camera to camera as the field sets off the trip-wires. Its delays run on real time.</summary>
public sealed partial class BkRaceCameraDirector : Component
{
    private const float FadeSeconds = 0.5f;

    /// <summary>The length from which on a race passes the stands twice.</summary>
    private const int TwoPassFurlongs = 9;

    public static BkEvent<Camera> OnCameraChange = new();

    public TrackCameraTripwire[] Tripwires = [];
    public BkRaceCamera[] RaceCameraArray = [];

    private RaceResult? _myRace;
    private HorseCoordinator? _coordinator;
    private BkRaceCamera[] _viableCameras = [];
    private int _viableCameraIndex;
    private bool _hasPassedStands, _isInHomeStretch;

    /// <summary>Counts the cuts without a fade: one whose fade began before the last of them is dropped.</summary>
    private int _immediateCuts;

    public bool CutsThroughBlack { get; set; } = true;
    public Camera? CurrentCamera { get; private set; }
    public RaceCameraLocation CurrentLocation { get; private set; }

    private int? Furlongs => _myRace?.Race.Conditions.Distance;

    /// <summary>Shows the player's horse in the gate.</summary>
    public void Initialize(RaceResult race, OrderedDictionary<Horse, HorseController> horses, Node userHorse)
    {
        (_myRace, _horses, _coordinator) = (race, horses, RacetrackManager.Instance.Coordinator!);
        TrackCameraTripwire.OnTripwireTriggered += HandleTripwireTriggered;
        RaceHudHorseComponent.OnTapped += OnMarkerTapped;
        Canvas.Moved += FrameAnew;
        _coordinator.OnEnterFinalFurlong += OnFinalStretch;
        AlignFinishLineCameraToFinishLine();
        SetCameraTarget(userHorse, knownIndex: -1, shouldSnap: false);
        EnableCameraAtLocation(BEAUTY_SHOT_INTRO);
    }

    /// <summary>A fade would swallow the jump from the gate, so the first cut is a hard one.</summary>
    public void OnRaceStart()
    {
        foreach (var wire in Tripwires) wire.OnRaceStart();
        if (Furlongs is >= 4 and <= 19) CutAtOnce(OpeningCamera(Furlongs.Value));
    }

    /// <summary>Cuts through black, unless that camera is live already.</summary>
    /// <param name="runner">Whom to follow from then on.</param>
    public void SwitchCameraLocation(RaceCameraLocation location, Node? runner = null)
    {
        if (location == CurrentLocation) return;
        if (!CutsThroughBlack)
        {
            Cut(location, runner);
            return;
        }
        int immediateCuts = _immediateCuts;
        // In fast forward the cuts follow each other so quickly that the picture would be dark for a third of the time.
        float seconds = FadeSeconds / MathF.Max(1, (float)(Simulator?.PlaybackSpeed ?? 1));
        BkCameraFade.DoFadeOut(seconds, () =>
        {
            if (IsAlive && immediateCuts == _immediateCuts) Cut(location, runner);
            BkCameraFade.DoFadeIn(seconds);
        });
    }

    /// <summary>Cuts without a fade, for a picture that is black already.</summary>
    public void CutAtOnce(RaceCameraLocation location)
    {
        _immediateCuts++;
        Cut(location, runner: null);
    }

    public void EnableCameraAtLocation(RaceCameraLocation location)
    {
        _viableCameras = [RaceCamAtLocation(location), .. OthersInSightOf(location).Select(RaceCamAtLocation)];
        foreach (var camera in RaceCameraArray)
        {
            camera.MyCamera.Enabled = camera.MyLocation == location;
            if (!camera.MyCamera.Enabled) continue;
            CurrentLocation = location;
            GoLive(camera);
        }
    }

    /// <summary>Cuts to the next of the cameras that see this part of the track.</summary>
    public void DoCameraToggle()
    {
        if (_viableCameras.Length == 0) return;
        if (_viableCameraIndex >= _viableCameras.Length) _viableCameraIndex = 0;
        var next = _viableCameras[_viableCameraIndex++];
        foreach (var camera in RaceCameraArray) camera.MyCamera.Enabled = camera == next;
        GoLive(next);
    }

    public BkRaceCamera RaceCamAtLocation(RaceCameraLocation location) =>
        RaceCameraArray.LastOrDefault(camera => camera.MyLocation == location) ?? RaceCameraArray[0];

    public void KillTripwires()
    {
        foreach (var wire in Tripwires) wire.DisableCollider();
    }

    public void TuneForSpeed(bool isFast)
    {
        foreach (var camera in RaceCameraArray) camera.TuneForSpeed(isFast);
    }

    protected override void OnDestroyed()
    {
        KillAutoTargeter();
        _homeStretchTargeter?.Cancel();
        BreakOffPhotoFinish();
        TrackCameraTripwire.OnTripwireTriggered -= HandleTripwireTriggered;
        RaceHudHorseComponent.OnTapped -= OnMarkerTapped;
        Canvas.Moved -= FrameAnew;
        if (_coordinator != null) _coordinator.OnEnterFinalFurlong -= OnFinalStretch;
    }

    private void Cut(RaceCameraLocation location, Node? runner)
    {
        KillAutoTargeter();
        ResetAutoTargetToggle(restartToggle: location != FINISH_LINE_TELE);
        SortHorses();
        if (location == FINISH_LINE_TELE)
        {
            // Parked beside the last turn, it would stand between this camera and the field.
            RacetrackManager.Instance.Gate?.Hide();
            SetCameraTarget(_cameraIndex);
        }
        if (runner != null) SetCameraTarget(runner, knownIndex: -1, shouldSnap: true);
        EnableCameraAtLocation(location);
    }

    private void GoLive(BkRaceCamera camera)
    {
        CurrentCamera = camera.MyCamera;
        OnCameraChange.Raise(camera.MyCamera);
        camera.Activate();
    }

    private void HandleTripwireTriggered(RaceCameraLocation location, Node runner)
    {
        float lead = Lead();
        if (location == PHOTO_FINISH && DeservesPhotoFinish(lead))
        {
            ShowPhotoFinish(runner);
            return;
        }
        if (location == FINISH_LINE_OR_FRONT_STRETCH)
        {
            // After a skip the first pass that is seen is the finish.
            bool hasLapToGo = Furlongs >= TwoPassFurlongs && !_hasPassedStands && !_isInHomeStretch;
            _hasPassedStands = true;
            location = hasLapToGo ? FRONT_STRETCH_TELE : FINISH_LINE_TELE;
        }
        SwitchCameraLocation(location == PHOTO_FINISH ? FINISH_LINE_TELE : location, runner);
    }

    private void AlignFinishLineCameraToFinishLine()
    {
        if (RacetrackManager.Instance.FinishLine is not { } finish) return;
        if (Array.Find(RaceCameraArray, each => each.MyLocation == FINISH_LINE_TELE) is { } camera) BkUtils.SetLocalPosZ(camera.Node, finish.Position.Z);
        PhotoFinishWire?.Node.Position += Vector3.UnitZ * finish.Position.Z;
    }

    private static RaceCameraLocation OpeningCamera(int furlongs) => RacePath.StartsLike(furlongs) switch
    {
        6 => BACK_STRETCH_TELE,
        8 => FRONT_STRETCH_TELE,
        9 or 10 => FRONT_STRETCH_WIRE,
        _ => BACK_STRETCH_WIRE,
    };

    private static RaceCameraLocation[] OthersInSightOf(RaceCameraLocation location) => location switch
    {
        FRONT_STRETCH_WIRE => [FRONT_STRETCH_TELE, FINISH_LINE_TELE, FINISH_LINE_WIRE],
        BACK_STRETCH_WIRE => [BACK_STRETCH_TELE],
        TURN_ONE_ENTRY => [TURN_ONE_WIRE, FRONT_STRETCH_TELE],
        TURN_ONE_WIRE or TURN_ONE_EXIT => [BACK_STRETCH_TELE, FINISH_LINE_WIRE],
        TURN_TWO_ENTRY => [BACK_STRETCH_TELE, TURN_TWO_WIRE, TURN_TWO_EXIT],
        TURN_TWO_WIRE => [FRONT_STRETCH_TELE, TURN_TWO_EXIT],
        TURN_TWO_EXIT => [FRONT_STRETCH_WIRE, FRONT_STRETCH_TELE, FINISH_LINE_TELE, FINISH_LINE_WIRE],
        BACK_STRETCH_TELE => [BACK_STRETCH_WIRE],
        FRONT_STRETCH_TELE => [FRONT_STRETCH_WIRE, FINISH_LINE_TELE, FINISH_LINE_WIRE],
        FINISH_LINE_TELE or FINISH_LINE_WIRE => [FRONT_STRETCH_WIRE, FRONT_STRETCH_TELE],
        _ => [],
    };
}
