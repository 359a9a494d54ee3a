using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>
/// Replays decided races, one at a time: <see cref="PrepareRace"/>, <see cref="StartRace"/>, <see cref="Cleanup"/>. All that
/// belongs to one race hangs below its node; the racecourse itself stays.
/// </summary>
public sealed partial class RacetrackManager : BkSingleton<RacetrackManager>
{
    private const int SplinePoints = 128;
    private const float GateLeavesAfter = 5, SkipsTo = 0.9f;

    /// <summary>Raised when a race begins to load: whatever else moves in the world stops.</summary>
    public static BkEvent OnRaceSimLoadBegin = new();

    /// <summary>Raised once a race, when the winner passes the post.</summary>
    public static BkEvent OnRaceEnded = new();

    /// <summary>The race is over and its scene is gone.</summary>
    public static BkEvent OnRaceUnload = new();

    private RaceConditions? _conditions;

    public RacePath RacePath { get; private set; } = null!;

    /// <summary>The race on the track. Null between races, like the clock, the gate, the post and the director.</summary>
    public RaceResult? RaceResult { get; private set; }
    public RaceSimulator? Simulator { get; private set; }
    public GateManager? Gate { get; private set; }
    public Node? FinishLine { get; private set; }
    public BkRaceCameraDirector? Director { get; private set; }

    /// <summary>The field and its split times. They stay until the next race loads, so that listeners can still leave.</summary>
    public HorseCoordinator? Coordinator { get; private set; }
    public SplitTimeAnalyzer? SplitTimeAnalyzer { get; private set; }

    /// <summary>Whether the race is shown mirrored, from its lobby on: the track turns left, and this race turns right.</summary>
    public bool IsRaceInReverse => _conditions?.Direction == TrackDirections.TURN_RIGHT;

    /// <summary>Starts the race. One that is still loading starts as soon as it is ready.</summary>
    public void StartRace()
    {
        if (RaceResult == null)
        {
            Logger.Error("Trying to start a race without a pre-set config. Reloading the fake one that's built into the game.");
            PrepareRace(FrontEndRaceSimInterface.GetFakeRaceResult());
        }
        if (IsLoading)
        {
            _onLoaded += StartRace;
            return;
        }
        if (Simulator!.IsPlaying) return;
        Gate!.OpenFrontGates(immediate: false);
        Gate.MoveGate(GateLeavesAfter);
        foreach (var (entrant, result) in RaceResult!.Results)
        {
            if (ModelOf(entrant.Horse) is not { } actor) continue;
            actor.SetParticleVisibility(true);
            actor.HorseFurlongTimeSecs = (float)result.FurlongTimes[0];
            actor.DoGallop();
            actor.HorseAnimator.ShiftStride(SharedRandom.Value);
        }
        Director!.OnRaceStart();
        Simulator.TogglePlayback(true);
    }

    /// <summary>Seeks to the last tenth of the race, seen from the finish. The caller has faded the picture to black.</summary>
    public void SkipToEnd()
    {
        if (Director == null || IsLoading) return;
        foreach (var horse in RaceResult!.ResultsByHorse.Keys) horse.Model?.DoWhip();
        Gate!.Hide();
        foreach (var controller in Coordinator!.Controllers.Values) controller.EndLean();
        Director.CutAtOnce(RaceCameraLocation.FINISH_LINE_TELE);
        Coordinator.OnEnterFinalFurlong.Raise();
        Simulator!.SetPlaybackPercentage(SkipsTo);
        Simulator.SetPlaybackSpeed(1);
        Director.CatchUp();
    }

    public void TuneCameraForPlaybackSpeed(bool isFast) => Director?.TuneForSpeed(isFast);

    /// <summary>Shows the owners' pictures over their horses, in place of the player's marker.</summary>
    public void UpdateOnlineVisuals()
    {
        foreach (var (entrant, _) in RaceResult!.Results)
        {
            if (ModelOf(entrant.Horse) is not { } actor) continue;
            actor.SetOnlinePlayerIndicatorVisibility(true, SilkPictures.ToShow(entrant.Picture, entrant.Colors), Director?.CurrentCamera, isRacing: true);
            actor.SetIndicatorVisibility(false);
        }
    }

    /// <summary>Takes down whatever stands of a race or a lobby. A load that still runs ends without its callback.</summary>
    public void Cleanup()
    {
        StopRoutines();
        (IsLoading, _onLoaded) = (false, null);
        InRaceScreen.OnRaceStarted -= StartRace;
        OnlineInRaceScreen.OnRaceStarted -= StartRace;
        InRaceScreen.OnRaceSkipped -= SkipToEnd;
        WeatherManager.Cleanup();
        if (Coordinator != null) Coordinator.OnFinish -= HandleHorseFinish;
        BkUtils.DeleteChildren(Node);
        Simulator?.Destroy();
        (RaceResult, Simulator, Gate, FinishLine, Director, _conditions) = (null, null, null, null, null, null);
        (FootstepParticles, _nightTimeLights, _userTransform) = (null, null, null);
        if (UIManager.Exists) UIManager.Instance.RestoreEngineTexture();
        HorseTextures.UnloadRiders();
        CourseMaterials.UnloadGoingsAndSkies();
        GC.Collect();
        OnRaceUnload.Raise();
        NativeHeap.Trim();
    }

    protected override void OnCreate()
    {
        var spline = Node.AddComponent<Spline>();
        spline.Points = [.. Enumerable.Range(0, SplinePoints).Select(i => CoursePlan.PathPoint(i * CoursePlan.Lap / SplinePoints))];
        RacePath = new RacePath(spline.PositionAt);
        HorseActor.IsRaceInReverse = () => IsAlive && IsRaceInReverse;
    }

    private void HandleHorseFinish()
    {
        Coordinator!.OnFinish -= HandleHorseFinish;
        OnRaceEnded.Raise();
    }

    private static HorseActor? ModelOf(Horse horse)
    {
        if (horse.Model == null) Logger.Error($"Horse {horse.Name} is missing a model.");
        return horse.Model;
    }
}
