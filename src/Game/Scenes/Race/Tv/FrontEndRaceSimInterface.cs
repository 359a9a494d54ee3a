using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>
/// The race on the TV channel, behind the hub and its menus: the player's latest, or the one that ships with the game. Orders to seek and steer that
/// come while it loads wait until it runs.
/// </summary>
public sealed class FrontEndRaceSimInterface : BkSingleton<FrontEndRaceSimInterface>
{
    private enum Stage { Idle, Loading, Preloaded, Running }

    private const double SecondsAfterFinish = 6;

    private RaceResult? _localRaceResult;
    private double _secondsSinceFinish;
    private bool _repeats;
    private Stage _stage;
    private Action? _whenLoaded;

    /// <summary>Whether the channel's race is on the track or on its way there.</summary>
    public bool IsOnAir => _stage != Stage.Idle;
    public bool IsRunning => _stage == Stage.Running;
    public bool HasEnded => IsRunning && Track.Coordinator!.PercentComplete >= 1;

    private static RacetrackManager Track => RacetrackManager.Instance;

    /// <summary>Makes the race that ships with the game anew, with horses of its own.</summary>
    public static RaceResult GetFakeRaceResult()
    {
        var texts = GameData.GetFakeTvRace();
        return RaceResult.Of(KlavernJson.Read<OfflineRaceEvent>(texts.FakeOfflineRaceEvent)!,
            KlavernJson.Read<Model.RaceResponse>(texts.FakeRaceResponse)!, texts.FakeStrongestEffect);
    }

    /// <summary>Keeps a result for the next showing; a race that is on the track stays.</summary>
    public void StoreOffRaceResult(RaceResult result) => _localRaceResult = result;

    public void PreloadGenericRace(Action? onLoaded = null)
    {
        if (_stage != Stage.Idle)
        {
            WhenLoaded(onLoaded);
            return;
        }
        var race = _localRaceResult ??= GetFakeRaceResult();
        Track.PrepareRace(race, OnLoaded);
        SceneLoader.Instance.LoadRaceScene(race.Race.Conditions, onComplete: null);
        (_stage, _whenLoaded) = (Stage.Loading, onLoaded);
    }

    /// <summary>Shows the race behind the hub and its menus, again and again, until the stable or another race takes its place.</summary>
    public void StayOnAir()
    {
        if (Barn3DHelper.IsShown) return;
        _repeats = true;
        if (!IsRunning) ShowGenericRace();
    }

    /// <summary>Starts the channel's race, unless it is running.</summary>
    public void ShowGenericRace() => PreloadGenericRace(() =>
    {
        _stage = Stage.Running;
        // A broadcast in the background has no black between its shots.
        Track.Director!.CutsThroughBlack = false;
        Track.RaceResult!.UserHorse!.Model!.SetIndicatorVisibility(false);
        Track.StartRace();
    });

    /// <summary>Shows the running race again from its gate.</summary>
    public void ShowAgain()
    {
        if (!IsRunning) return;
        Track.Cleanup();
        ShowGenericRace();
    }

    /// <summary>
    /// Starts the race again some seconds after its end, as soon as somebody sees it. Where menus stop its picture, that grows dim: horses in full stride that
    /// stand still look like a crash.
    /// </summary>
    protected override void OnFrame()
    {
        if (UIManager.Exists) UIManager.Instance.DimWorld(IsRunning && UIManager.Instance.IsWorldAtRest && Canvas.PanelShare > 0);
        if (!_repeats || !HasEnded || UIManager.Instance.IsWorldAtRest) return;
        if ((_secondsSinceFinish += Clock.UnscaledDelta) >= SecondsAfterFinish) ShowAgain();
    }

    /// <summary>Takes the channel's race off the track. A stored race that has not been shown yet is kept.</summary>
    public void StopPlaying()
    {
        _repeats = false;
        if (_stage == Stage.Idle) return;
        _localRaceResult = null;
        Track.Cleanup();
        LightingScenarioSwitcher.Instance?.LoadDayLighting(isRaining: false, isOvercast: false);
    }

    public void SetRaceCompletionPercentage(float fraction) => WhenLoaded(() =>
    {
        Logger.Info($"Setting to {fraction}");
        Track.Simulator!.SetPlaybackPercentage(fraction);
        Track.Director!.CatchUp();
    });

    public void SetCameraLocation(RaceCameraLocation location) => WhenLoaded(() => Track.Director!.SwitchCameraLocation(location));

    public void SetCameraTarget(int index) => WhenLoaded(() => Track.Director!.SetCameraTarget(index));

    /// <summary>Keeps the cameras on a runner, without cuts, until the run for home.</summary>
    public void SetAndLockCameraTarget(Node target) => WhenLoaded(() =>
    {
        Track.Director!.KillTripwires();
        Track.Director.KillAutoTargeter();
        Track.Director.SetCameraTarget(target, knownIndex: -1, shouldSnap: false);
    });

    /// <summary>Keeps the cameras on a runner by its name, for callers who ask before the horses are there.</summary>
    public void SetAndLockCameraTarget(string horseName) => WhenLoaded(() =>
    {
        if (Track.RaceResult!.ResultsByHorse.Keys.FirstOrDefault(horse => horse.Name == horseName)?.Model is { } actor) SetAndLockCameraTarget(actor.Node);
    });

    protected override void OnCreate() => RacetrackManager.OnRaceUnload += OnRaceUnload;
    protected override void OnSingletonDestroy() => RacetrackManager.OnRaceUnload -= OnRaceUnload;

    private void WhenLoaded(Action? action)
    {
        if (_stage == Stage.Loading) _whenLoaded += action;
        else if (_stage != Stage.Idle) action?.Invoke();
    }

    private void OnLoaded()
    {
        var waiting = _whenLoaded;
        (_stage, _whenLoaded) = (Stage.Preloaded, null);
        waiting?.Invoke();
    }

    /// <summary>Marks the channel as idle, also when a real race takes the track.</summary>
    private void OnRaceUnload() => (_stage, _whenLoaded, _secondsSinceFinish) = (Stage.Idle, null, 0);
}
