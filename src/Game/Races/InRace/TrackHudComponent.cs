using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The track strip: a bar that fills as the leader runs, and above it the runners' markers in the order of the race.</summary>
public sealed class TrackHudComponent : Component
{
    /// <summary>How long the markers keep their first, random order: out of the gate there is none yet.</summary>
    private const double UnsortedSeconds = 2;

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

    /// <summary>The markers as they stand in their slots.</summary>
    private readonly List<RaceHudHorseComponent> _hudComponents = [];

    /// <summary>The markers' slots, from the rear of the field to its head.</summary>
    private readonly List<Node> _placeholderContainers = [];

    private HorseCoordinator? _coordinator;
    private float _startPosX;
    private bool _isSorting;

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

        CallAfterUnscaled(UnsortedSeconds, () => _isSorting = true);
        RaceHudHorseComponent.OnTapped += OnHorseIconTapped;
        BkRaceCameraDirector.OnCameraTargetChanged += OnCameraTargetChanged;
        InRaceScreen.OnRaceSkipped += StandInOrder;
    }

    protected override void OnFrame()
    {
        if (_coordinator == null) return;
        TrackLengthMeter.FillAmount = _coordinator.PercentComplete;
        BkUtils.SetLocalPosX(GroupHolder.Node, float.Lerp(_startPosX, -_startPosX, _coordinator.PercentComplete));
        if (_isSorting) SortMarkers(_coordinator.SortedHorses);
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

    /// <summary>
    /// Lets neighbours change places as soon as their horses have, at any speed of the replay. Only two pass each other at a time,
    /// however far a marker has to go, so none is ever hidden behind others.
    /// </summary>
    private void SortMarkers(List<Horse> field)
    {
        foreach (var marker in _hudComponents) marker.Position = field.IndexOf(marker.MyHorse);
        for (int slot = _hudComponents.Count - 1; slot > 0; slot--)
        {
            var (behind, ahead) = (_hudComponents[slot - 1], _hudComponents[slot]);
            if (behind.Position < ahead.Position || behind.IsPassing || ahead.IsPassing) continue;
            (_hudComponents[slot - 1], _hudComponents[slot]) = (ahead, behind);
            behind.PassInto(_placeholderContainers[slot], isAbove: true);
            ahead.PassInto(_placeholderContainers[slot - 1], isAbove: false);
        }
    }

    /// <summary>After a skip the race is over before all have passed each other, and the black picture hides the leap.</summary>
    private void StandInOrder()
    {
        var field = _coordinator!.SortedHorses;
        _hudComponents.Sort((one, other) => field.IndexOf(one.MyHorse).CompareTo(field.IndexOf(other.MyHorse)));
        foreach (var (slot, marker) in _hudComponents.Index()) marker.StandIn(_placeholderContainers[slot]);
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
