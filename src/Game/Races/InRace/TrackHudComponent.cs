using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The track strip: a bar that fills as the leader runs, and above it the runners' markers in the order of the race.</summary>
public sealed class TrackHudComponent : Component
{
    private const double RefreshSeconds = 2, SlideSeconds = 1;

    /// <summary>How far the row of markers may reach beyond the bar, both ends together.</summary>
    private const float Overhang = 32;

    public Image TrackLengthMeter = null!;
    public Template PlaceholderContainer = null!;
    public Template HorseDisplayTemplate = null!;
    public Row GroupHolder = null!;
    public Node YouMarker = null!;
    public Node CameraMarker = null!;
    public Node FinishMarkerLeft = null!;
    public Node FinishMarkerRight = null!;

    private readonly List<RaceHudHorseComponent> _hudComponents = [];

    /// <summary>The markers' slots, from the rear of the field to its head.</summary>
    private readonly List<Node> _placeholderContainers = [];

    private HorseCoordinator? _coordinator;
    private float _startPosX;

    protected override void OnFirstFrame()
    {
        if (RacetrackManager.Instance is not { RaceResult: { } race, Coordinator: { } coordinator }) return;
        _coordinator = coordinator;
        bool isClockwise = race.Race.Conditions.Direction == TrackDirections.TURN_RIGHT;
        TrackLengthMeter.Fill = isClockwise ? ImageFill.FromRight : ImageFill.FromLeft;
        FinishMarkerLeft.SetActive(isClockwise);
        FinishMarkerRight.SetActive(!isClockwise);
        GroupHolder.Reversed = isClockwise;
        InitHorses(race);
        _startPosX = (TrackLengthMeter.Rect.Width + Overhang - GroupHolder.Rect.Width) * (isClockwise ? 0.5f : -0.5f);

        CallAfterUnscaled(RefreshSeconds, SortMarkers);
        RaceHudHorseComponent.OnTapped += OnHorseIconTapped;
        BkRaceCameraDirector.OnCameraTargetChanged += OnCameraTargetChanged;
    }

    protected override void OnFrame()
    {
        if (_coordinator == null) return;
        TrackLengthMeter.FillAmount = _coordinator.PercentComplete;
        BkUtils.SetLocalPosX(GroupHolder.Node, float.Lerp(_startPosX, -_startPosX, _coordinator.PercentComplete));
    }

    /// <summary>Makes the markers, in a random order, because the results list the winner first.</summary>
    private void InitHorses(RaceResult race)
    {
        RegistrationData[] entrants = [.. race.Results.Select(entry => entry.Entrant)];
        BkUtils.KnuthShuffle(SharedRandom.NewSource(), entrants);
        foreach (var entrant in entrants)
        {
            var slot = PlaceholderContainer.Instantiate(GroupHolder.Node);
            var marker = HorseDisplayTemplate.Instantiate<RaceHudHorseComponent>(slot);
            marker.SetData(entrant.Horse, entrant.PostPosition);
            _placeholderContainers.Add(slot);
            _hudComponents.Add(marker);
            if (!entrant.IsUser) continue;
            Mount(YouMarker, marker.YouMarkerMount);
            Mount(CameraMarker, marker.CameraMarkerMount);
        }
    }

    private void SortMarkers()
    {
        foreach (var marker in _hudComponents)
        {
            marker.Position = _coordinator!.SortedHorses.IndexOf(marker.MyHorse);
            var slot = _placeholderContainers[marker.Position];
            if (marker.Node.Parent == slot) continue;
            marker.Node.KillTweens();
            marker.Node.SetParent(slot, Placement.KeepWorld);
            marker.Node.MoveXTo(0, SlideSeconds);
        }
        CallAfterUnscaled(RefreshSeconds, SortMarkers);
    }

    private void OnHorseIconTapped(RaceHudHorseComponent marker) => Mount(CameraMarker, marker.CameraMarkerMount);

    private void OnCameraTargetChanged(Horse horse)
    {
        if (_hudComponents.Find(marker => marker.MyHorse == horse) is { } followed) OnHorseIconTapped(followed);
    }

    private static void Mount(Node sign, Node mount)
    {
        sign.SetParent(mount);
        sign.LocalPosition = Vector3.Zero;
        sign.SetActive(true);
    }
}
