using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>Dresses the track and puts a race on it, over several frames, so that the loading screen keeps moving.</summary>
public sealed partial class RacetrackManager
{
    private const float RunnerScale = 1.4f, PostInsidePath = 4;

    private Action? _onLoaded;
    private Node? _nightTimeLights, _userTransform;
    private List<Renderer>? _trackObjectRenderers;

    public bool IsLoading { get; private set; }

    /// <summary>
    /// Whether a decided race of the player's is about to show: what counts for its screens counts from here on. The channel's race has been seen.
    /// </summary>
    public static bool IsEntryLoading => Exists && Instance.IsLoading && !FrontEndRaceSimInterface.Instance.IsOnAir;

    /// <summary>The particles that hooves throw up from the present going.</summary>
    public Template? FootstepParticles { get; private set; }

    /// <summary>Loads a race. One that is still on the track is taken down first.</summary>
    /// <param name="onLoaded">Called when the field stands in the gate, every coat painted.</param>
    public void PrepareRace(RaceResult result, Action? onLoaded = null)
    {
        if (RaceResult != null) Cleanup();
        (RaceResult, IsLoading, _onLoaded) = (result, true, onLoaded);
        InRaceScreen.OnRaceStarted += StartRace;
        OnlineInRaceScreen.OnRaceStarted += StartRace;
        InRaceScreen.OnRaceSkipped += SkipToEnd;
        OnRaceSimLoadBegin.Raise();
        StartRoutine(LoadRaceAsync(result));
    }

    /// <summary>Sets up what is known before a race is decided, as a lobby shows it: weather, floodlights and going.</summary>
    public void LoadPreRaceObjects(RaceConditions conditions)
    {
        _conditions = conditions;
        WeatherManager.SetWeather(conditions);
        if (conditions.Time == TimeOfDay.NIGHT && _nightTimeLights == null)
        {
            _nightTimeLights = Layouts.Instantiate("Prefabs/Environment/NightTrackObjects", Node);
            _nightTimeLights.SetLayer(RenderLayer.TrackStatic);
        }
        InitializeTrackSurface(conditions.Surface ?? TrackSurfaces.DIRT);
    }

    /// <summary>
    /// Turns the picture to the race's direction and lets the rain fall over it. To be called when a camera begins to show the track: until then the barn is in
    /// the picture, which must not be mirrored, and has a roof.
    /// </summary>
    public void ShowConditions()
    {
        WeatherManager.RainOverlay?.SetActive(true);
        if (IsRaceInReverse && UIManager.Exists) UIManager.Instance.ReverseEngineTexture();
    }

    private static string? PanoramaAt(Locations location) => location switch
    {
        >= Locations.MUDWATER_RACEWAY and <= Locations.STEEL_COUNTRY_CASINO => "PanoCity",
        Locations.SHERWOOD_GREEN => null,
        >= Locations.INDIANAPOLIS_DOWNS and <= Locations.BAYSIDE_PARK => "PanoMountains02",
        >= Locations.DES_MOINES_RACEWAY and <= Locations.SOUTH_VALLEY => "PanoMountains",
        _ => null,
    };

    private void InitializeTrackSurface(TrackSurfaces surface)
    {
        bool isRaining = WeatherManager.Weather == WeatherConditions.RAINY;
        FootstepParticles ??= Layouts.Template("Environment/Particles/" + (isRaining ? "Splash" : surface.ToString()));
        string going = surface == TrackSurfaces.GRASS ? "GRASS" : isRaining ? "MUD" : "DIRT";
        var material = Assets.Load<Material>("Environment/Materials/" + going)?.Copy();
        _trackObjectRenderers ??= [.. World.FindAllWithTag(Racecourse.TrackTag).SelectMany(node => node.Components.OfType<Renderer>())];
        foreach (var renderer in _trackObjectRenderers) renderer.Material = material;
    }

    private IEnumerator<Wait?> LoadRaceAsync(RaceResult race)
    {
        int furlongs = race.Race.Conditions.Distance ?? throw new InvalidOperationException("A race without a distance cannot be loaded.");
        var coats = TextureManager.Instance.PaintCoats(race.ResultsByHorse.Keys);
        // On the first start the course may still be in the making.
        var course = GameWindow.IsOpen ? Lockstep.Await(CourseModel.Ready) : Task.CompletedTask;
        while (!course.IsCompleted) yield return null;
        LoadPreRaceObjects(race.Race.Conditions);
        if (PanoramaAt(race.Race.Location) is { } panorama) Layouts.Instantiate("Prefabs/Environment/" + panorama, Node);
        RacePath.PrepareRace(furlongs);
        Simulator = Node.AddComponent<RaceSimulator>();
        Simulator.Initialize(race.WinningTime);
        yield return null;

        InitializeGate(race.Race.Conditions);
        for (int i = 0; i < race.Results.Count; i++)
        {
            AddHorse(race.Results[i].Entrant, HorseIdleIndexHelper.Derive(i));
            yield return null;
        }
        var textures = Task.WhenAll(Renderer.PaintAhead(Node), Racecourse.PaintAhead());
        MarkPlayer(race.UserHorse!.Model!);

        Coordinator = new Node("Field", Node).AddComponent<HorseCoordinator>();
        Coordinator.Initialize(race.Results, RacePath);
        Coordinator.OnFinish += HandleHorseFinish;
        SplitTimeAnalyzer = new SplitTimeAnalyzer(race);
        InitializeFinishLine(furlongs, race.Race.Location);
        // Before there is a camera, which would paint on the spot what it sees.
        do yield return null;
        while (!textures.IsCompleted);

        Director = Layouts.Instantiate<BkRaceCameraDirector>("Prefabs/BkRaceCameraDirector", Node);
        Director.Initialize(race, Coordinator.Controllers, _userTransform!);
        ShowConditions();
        yield return null;

        while (!coats.IsCompleted) yield return null;
        // Better now, behind the loading screen, than in the middle of the race.
        GC.Collect();
        var onLoaded = _onLoaded;
        (IsLoading, _onLoaded) = (false, null);
        onLoaded?.Invoke();
    }

    private void InitializeGate(RaceConditions conditions)
    {
        Gate = Layouts.Instantiate<GateManager>("Prefabs/Environment/DoubleGate", Node);
        Gate.Node.Position = RacePath.GetPointAtDistance(0).Position;
        bool isOnBackStraight = Gate.Node.Position.X > 0;
        Gate.Node.LocalEulerAngles = new Vector3(0, isOnBackStraight ? 180 : 0, 0);
        Gate.SetShadowVisibility(conditions);
    }

    private void AddHorse(RegistrationData entrant, int idleIndex)
    {
        var actor = new Node(entrant.Horse.Name, Node).AddComponent<HorseActor>();
        actor.AssignHorse(entrant.Horse);
        actor.Node.SetLayer(RenderLayer.TrackHorse);
        actor.Node.LocalScale = new Vector3(RunnerScale);
        actor.ApplyTeamColors(entrant.PostPosition, entrant.Colors);
        actor.InitializeParticles(FootstepParticles!);
        actor.SetIndicatorVisibility(false);
        actor.DoIdle(idleIndex);
    }

    private void MarkPlayer(HorseActor actor)
    {
        actor.SetIndicatorVisibility(true);
        _userTransform = actor.Node;
        WeatherManager.WeatherParticles?.SetParent(_userTransform);
    }

    private void InitializeFinishLine(int furlongs, Locations location)
    {
        string path = FinishLineAssets.GetFinishLinePathForTrack(location);
        if (!Assets.Exists<LayoutFile>(path))
        {
            Logger.Warning("Couldnt find a finish line at " + path);
            return;
        }
        var finish = RacePath.GetPointAtDistance(RacePath.ToDistance(furlongs));
        FinishLine = Layouts.Instantiate(path, Node);
        FinishLine.Rotation = Angles.Look(-finish.Right, Vector3.UnitY);
        FinishLine.Position = finish.Position - finish.Right * PostInsidePath;
    }
}
