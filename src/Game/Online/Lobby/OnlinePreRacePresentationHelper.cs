using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The starting gate behind a lobby. Entrants walk into their stalls, and the camera turns to the latest.</summary>
public sealed class OnlinePreRacePresentationHelper : Component
{
    private const float HorseScale = 1.4f, WalkLength = 7, WalkSeconds = 3;

    /// <summary>How many stalls the picture shows beside a panel, and the time in which the camera slides along the gate.</summary>
    private const float StallsInView = 8, SlideSeconds = 0.8f;

    private Camera _preRaceCamera = null!;
    private HandHeldCam _handHeldCamera = null!;
    private GateManager _gateManager = null!;
    private float _slideSpeed;

    public List<PreRaceHorseController> PreRaceHorseControllers { get; } = [];

    /// <summary>The pivot that the player's drag turns.</summary>
    public Node PreRaceCameraContainer { get; private set; } = null!;

    public Node? CameraTarget => _handHeldCamera.Target;

    public void Initialize(Lobby lobby)
    {
        RacetrackManager.Instance.LoadPreRaceObjects(lobby.Race.Conditions);
        var objects = Layouts.Instantiate("Prefabs/Race/PreRaceHorses", Node);
        _preRaceCamera = objects.GetComponentInChildren<Camera>()!;
        _preRaceCamera.Enabled = false;
        _handHeldCamera = _preRaceCamera.Node.GetComponent<HandHeldCam>()!;
        PreRaceCameraContainer = _preRaceCamera.Node.Parent!;
        _gateManager = objects.GetComponentInChildren<GateManager>()!;
        _gateManager.OpenRearGates(immediate: true);
        _gateManager.SetShadowVisibility(lobby.Race.Conditions);
        for (int post = 1; post <= lobby.Race.Requirements.MaxEntrants; post++) AddStall(post, objects);
        WeatherManager.WeatherParticles?.Position = PreRaceCameraContainer.Position;
        OnlineHorseRow.OnHorseRowSelected += HandleHorseRowSelected;
        WagerHorseSelectorRow.OnWagerHorseSelected += HandleWagerRowSelected;
    }

    public void SetRealUser(RegistrationData entrant, bool walkToGate)
    {
        if (PreRaceHorseControllers.Count == 0) Logger.Error("PreRaceHorseControllers has not been initialized.");
        if (PreRaceHorseControllers.Find(each => each.PostPosition == entrant.PostPosition) is not { } stall) return;
        stall.AssignHorse(entrant.Horse, entrant.Colors, entrant.PostPosition, walkToGate);
        stall.MyVisualizer.SetOnlinePlayerIndicatorVisibility(true, SilkPictures.ToShow(entrant.Picture, entrant.Colors), _preRaceCamera);
        stall.Node.SetLayer(RenderLayer.TrackHorse);
        if (walkToGate) WalkIn(stall);
        else _gateManager.CloseRearGate(stall.PostPosition);
        _handHeldCamera.Target = stall.MyCameraContainer;
        if (_preRaceCamera.Enabled) return;
        _preRaceCamera.Enabled = true;
        RacetrackManager.Instance.ShowConditions();
        _preRaceCamera.Node.LocalPosition = _preRaceCamera.Node.LocalPosition with { X = BehindTheField() };
        _handHeldCamera.Snap();
    }

    public void LookAtAHorse(Horse horse)
    {
        if (PreRaceHorseControllers.Find(each => each.MyHorse == horse) is { } stall) _handHeldCamera.Target = stall.MyCameraContainer;
    }

    /// <summary>The camera slides along the gate: from the side, a rider is hidden by the posts of his stall.</summary>
    protected override void OnLateFrame()
    {
        if (!_preRaceCamera.Enabled) return;
        var camera = _preRaceCamera.Node;
        float x = Damping.Follow(camera.LocalPosition.X, BehindTheField(), ref _slideSpeed, SlideSeconds, (float)Clock.Delta);
        camera.LocalPosition = camera.LocalPosition with { X = x };

        var middle = camera.ToLocal(_gateManager.Node.ToWorld(new Vector3(x, 0, 0)));
        float aside = middle.X / middle.Z / MathF.Tan(_preRaceCamera.FieldOfView * MathF.PI / 360);
        if (_preRaceCamera.Frame is { } frame) _preRaceCamera.Frame = frame with { Middle = frame.Middle with { X = aside } };
    }

    /// <summary>Keeps the last picture of the gate, until the race has cameras of its own.</summary>
    public void HoldPicture() => _preRaceCamera.KeepsPicture = true;

    public void OnRaceStart()
    {
        RacetrackManager.Instance.UpdateOnlineVisuals();
        Cleanup();
    }

    public void Cleanup() => Node.Destroy();

    /// <summary>Behind the horse that is looked at, but no farther from the others than it needs: nobody wants to see empty stalls.</summary>
    private float BehindTheField()
    {
        var taken = PreRaceHorseControllers.FindAll(stall => stall.IsReal);
        float last = taken.Max(stall => stall.PostPosition), first = taken.Min(stall => stall.PostPosition), half = (StallsInView - 1) / 2;
        float looked = PreRaceHorseControllers.Find(stall => stall.MyCameraContainer == CameraTarget)?.PostPosition ?? first;
        float middle = last - first <= 2 * half ? (first + last) / 2 : Math.Clamp(looked, first + half, last - half);
        int stall = Math.Clamp((int)middle, 1, PreRaceHorseControllers.Count - 1);
        float from = _gateManager.GetLocationFromStallNumber(stall).X, to = _gateManager.GetLocationFromStallNumber(stall + 1).X;
        return float.Lerp(from, to, middle - stall) - _gateManager.Node.Position.X;
    }

    private void AddStall(int post, Node parent)
    {
        var container = new Node($"PreRaceHorseContainer{post - 1}", parent) { Position = _gateManager.GetLocationFromStallNumber(post) };
        Logger.Info($"{container.Name} going to {container.Position}");
        var horse = new Node("Horse", container) { LocalScale = new Vector3(HorseScale), LocalEulerAngles = new Vector3(0, 180, 0) };
        var stall = container.AddComponent<PreRaceHorseController>();
        stall.SetData(horse.AddComponent<HorseActor>(), new Node("CameraTarget", horse) { LocalPosition = new Vector3(0, 1, 1) }, post);
        horse.SetActive(false);
        PreRaceHorseControllers.Add(stall);
    }

    private void WalkIn(PreRaceHorseController stall)
    {
        var home = stall.Node.LocalPosition;
        stall.Node.LocalPosition = home + Vector3.UnitZ * WalkLength;
        stall.Node.MoveZTo(home.Z, WalkSeconds).Ease(Ease.Linear).OnEnd(() =>
        {
            stall.Stand();
            AudioManager.Instance?.PlayRearGateClose();
            _gateManager.CloseRearGate(stall.PostPosition);
        });
    }

    private void HandleHorseRowSelected(OnlineHorseRow row) => LookAtAHorse(row.MyHorse!);

    private void HandleWagerRowSelected(WagerHorseSelectorRow row) => LookAtAHorse(row.MyHorse!);
}
