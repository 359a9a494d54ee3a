using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Shows the player's horses in the barn, each in the spot where it belongs, and selects the spot that the camera looks
/// at. A horse is placed when the player first looks at it and stays until the stable changes.
/// </summary>
public sealed class Barn3DHelper : Component
{
    private const float NextFrame = 0.00001f;

    public static BkEvent OnBarnEnabled = new();
    public static BkEvent<BarnLocation> OnLocationSelected = new();

    private readonly OrderedDictionary<string, BarnLocation> _locations = [];
    private List<Horse> _orderedHorses = [];
    private BarnLocation? _selectedLocation;
    private HorseActor? _selectedOccupant;

    /// <summary>The open views that are about a horse, the newest last.</summary>
    private readonly List<(Component View, Horse Horse)> _subjects = [];

    /// <summary>Null while no barn is loaded.</summary>
    public static Barn3DHelper? Instance { get; private set; }

    public BarnLocation? SelectedLocation => _selectedLocation;

    /// <summary>The horse that stands beside the panel because of the newest view. An upright window has no room for it: there views cover the barn.</summary>
    private Horse? Subject => Canvas.PanelShare > 0 ? _subjects.LastOrDefault(each => each.View.IsAlive).Horse : null;

    /// <summary>Whether the barn is what the player sees behind the interface.</summary>
    public static bool IsShown => Instance?.Barn is { IsAlive: true, Active: true };

    /// <summary>Everything that is hidden with the barn.</summary>
    public Node? Barn;

    public List<Node> StallLocators = [];
    public List<Node> PastureLocators = [];
    public List<Node> HeroLocators = [];
    public BarnCamera BarnCamera = null!;

    /// <summary>
    /// Shows or hides the barn. Without a close-up the camera turns to the current horse on the next frame. The TV channel's race goes off the air: its cameras
    /// would take the picture back at its next start.
    /// </summary>
    public static void SetActive(bool isBarnActive, bool useHeroShot)
    {
        if (isBarnActive) FrontEndRaceSimInterface.Instance.StopPlaying();
        if (Instance is not { Barn: { IsAlive: true } barn } helper) return;
        barn.SetActive(isBarnActive);
        // A picture that nobody sees is not drawn, but the camera still follows what is selected.
        if (helper.BarnCamera.MyCamera is { } camera) camera.Enabled = isBarnActive;
        if (isBarnActive && !useHeroShot) helper.CallAfterUnscaled(NextFrame, helper.LookAtSubject);
    }

    /// <summary>
    /// Shows a horse beside the panel, behind a view that is about it: one's own stands in its spot, others in the aisle. It stays for as long as the view is
    /// the newest of those, whatever the screen below looks at. Null, as the view closes, brings the horse of the view below back, or else the player's
    /// current one.
    /// </summary>
    public static void ShowBehind(Component view, Horse? horse)
    {
        if (Instance is not { } helper) return;
        bool hadHorse = helper._subjects.RemoveAll(subject => subject.View == view) > 0;
        if (horse != null) helper._subjects.Add((view, horse));
        if (horse != null || hadHorse) helper.LookAtSubject();
    }

    /// <summary>Turns the barn's camera on or off, since other scenes bring a camera of their own.</summary>
    public void SetCameraActive(bool isActive) => BarnCamera.Node.SetActive(isActive);

    /// <summary>Puts one of the player's horses into its spot if need be and turns the camera to it, unless a view is about another.</summary>
    public void LookAtHorse(Horse horse)
    {
        if (Subject is { } subject) ShowBeside(subject);
        else TurnTo(horse);
    }

    /// <summary>Shows the horse close up, in a place of its own.</summary>
    public void MoveToHero(Horse horse, bool showJockey)
    {
        var location = _locations[BarnLocation.ToName(LocationType.HERO, FindOrMakeOpenSlot(LocationType.HERO))];
        location.AssignHorse(horse, showJockey);
        LookAtLocation(location);
    }

    public void LookAtLocation(BarnLocation location)
    {
        // Another horse in the same spot needs another lens; a close-up is the same horse again, and stays as the player has turned it.
        bool isOtherHorse = location.Occupant != _selectedOccupant && location.LocationType != LocationType.HERO;
        if (location != _selectedLocation || isOtherHorse)
        {
            (_selectedLocation, _selectedOccupant) = (location, location.Occupant);
            OnLocationSelected.Raise(location);
        }
        location.UpdateHorseAnimation();
    }

    /// <summary>
    /// Where the horse belongs: in the stall of its stable slot, else in the pasture, whose spots the horses share.
    /// Another horse that stands there makes room.
    /// </summary>
    public BarnLocation GetLocationForHorse(Horse horse)
    {
        var type = User.Stable.GetLocationType(horse);
        var location = type switch
        {
            LocationType.STABLE => _locations[BarnLocation.ToName(type, User.Stable.GetStableSlotForHorse(horse))],
            LocationType.PASTURE => FindSpotOf(horse, type) ?? FindPastureSpot(horse),
            LocationType.HERO => FindSpotOf(horse, type) ?? _locations[BarnLocation.ToName(type, FindOrMakeOpenSlot(type))],
            _ => throw new InvalidOperationException($"{horse.Name} is in an unsupported location {type}."),
        };
        return location ?? throw new ArgumentNullException(nameof(horse), $"{horse.Name} does not exist in any location.");
    }

    /// <summary>Places the horses anew after a change of the stable. The selected one stays where it is, if it still belongs to the player.</summary>
    public void RefreshUserStable()
    {
        ResetLocations(keepCurrentSelection: _selectedLocation is { IsOccupied: true } selected && BelongsTo(selected, selected.Occupant!.MyHorse));
        _orderedHorses = User.Stable.OrderedHorses;
        if (_selectedLocation != null) LookAtLocation(_selectedLocation);
    }

    /// <summary>Builds the horse anew: a foal has grown up.</summary>
    public void RefreshHorse(Horse horse)
    {
        var location = GetLocationForHorse(horse);
        location.ClearHorse();
        if (location == _selectedLocation) LookAtHorse(horse);
    }

    public void ClearLocations(LocationType type)
    {
        foreach (var location in _locations.Values)
            if (location.LocationType == type) location.ClearHorse();
    }

    protected override void OnCreate()
    {
        Instance = this;
        Canvas.Moved += ShowWhenThereIsRoom;
    }

    /// <summary>
    /// Takes other horses out of the view. Neighbours in the pasture, which a wide picture would cut in two, are there again for the way to them; one in the
    /// aisle would stand before the stalls.
    /// </summary>
    private void ClearView()
    {
        foreach (var location in _locations.Values)
        {
            if (location is { LocationType: LocationType.PASTURE, IsOccupied: true }) location.Occupant!.Node.SetActive(location == _selectedLocation);
            if (location.LocationType == LocationType.HERO && location != _selectedLocation) location.ClearHorse();
        }
    }

    protected override void OnEnabled()
    {
        BarnCamera.OnArrived += ClearView;
        ResetLocations(keepCurrentSelection: false);
        _orderedHorses = User.Stable.OrderedHorses;
        User.Stable.OnStableUpdateFinished += RefreshUserStable;
        User.Stable.OnFoalMatured += RefreshHorse;
        OnBarnEnabled.Raise();
        CallAfterUnscaled(NextFrame, LookAtSubject);
    }

    protected override void OnDisabled()
    {
        BarnCamera.OnArrived -= ClearView;
        User.Stable.OnStableUpdateFinished -= RefreshUserStable;
        User.Stable.OnFoalMatured -= RefreshHorse;
        ResetLocations(keepCurrentSelection: false);
    }

    protected override void OnDestroyed()
    {
        Canvas.Moved -= ShowWhenThereIsRoom;
        foreach (var location in _locations.Values) location.StopListening();
        if (Instance == this) Instance = null;
    }

    /// <summary>Turns to the horse that the newest view is about, or else to the player's current one.</summary>
    private void LookAtSubject()
    {
        if (IsActiveAndEnabled && (Subject ?? User.CurrentHorse) is { } horse) LookAtHorse(horse);
    }

    /// <summary>The window can be pulled wide under an open view.</summary>
    private void ShowWhenThereIsRoom()
    {
        if (Subject is { } subject && subject.ID != _selectedLocation?.Occupant?.MyHorse.ID) LookAtSubject();
    }

    /// <summary>Over the TV channel's race the barn opens for the horse, except in the hub, which is about that race.</summary>
    private void ShowBeside(Horse horse)
    {
        if (!IsShown && FrontEndRaceSimInterface.Instance.IsOnAir && UIManager.Instance.CurrentScreen != Screens.Screen_ZAVORHome)
            SetActive(isBarnActive: true, useHeroShot: true);
        if (User.Stable.FindLivingHorse(horse.ID) is { } own) TurnTo(own);
        else if (_selectedLocation is not { LocationType: LocationType.HERO, IsOccupied: true } shown || shown.Occupant!.MyHorse.ID != horse.ID)
        {
            ClearLocations(LocationType.HERO);
            MoveToHero(horse, showJockey: false);
        }
    }

    private void TurnTo(Horse horse)
    {
        var location = GetLocationForHorse(horse);
        if (location.IsOccupied && location.Occupant!.MyHorse.ID != horse.ID)
            throw new InvalidOperationException($"{location.Occupant.MyHorse.Name} is in a location that should be occupied by {horse.Name}.");
        if (!location.IsOccupied) location.AssignHorse(horse, showJockeyInHeroShot: true);
        location.Occupant!.Node.SetActive(true);
        LookAtLocation(location);
    }

    /// <summary>Whether a horse still belongs into its spot. One that moved to another stall leaves its old one to the next.</summary>
    private static bool BelongsTo(BarnLocation location, Horse horse) =>
        User.Stable.HorsesByID.ContainsKey(horse.ID) && (location.LocationType == LocationType.HERO
            || location.LocationType == User.Stable.GetLocationType(horse)
            && (location.LocationType != LocationType.STABLE || location.Index == User.Stable.GetStableSlotForHorse(horse)));

    private BarnLocation? FindSpotOf(Horse horse, LocationType type) =>
        _locations.Values.FirstOrDefault(location => location.LocationType == type && location.IsOccupied && location.Occupant!.MyHorse == horse);

    private BarnLocation? FindPastureSpot(Horse horse)
    {
        int index = (OrderOf(horse) - User.Stable.StableHorses.Count) % PastureLocators.Count;
        string name = BarnLocation.ToName(LocationType.PASTURE, index);
        if (!_locations.TryGetValue(name, out var location))
        {
            Logger.Error("!!! FAILED TO FIND BARNLOCKEY IN LOCATIONS: " + name);
            return null;
        }
        if (location.IsOccupied && location.Occupant!.MyHorse.ID != horse.ID) location.ClearHorse();
        return location;
    }

    /// <summary>The horse's place in the player's order, which is read again for a horse that came after the last update of the stable.</summary>
    private int OrderOf(Horse horse)
    {
        int order = _orderedHorses.FindIndex(IsSame);
        if (order >= 0) return order;
        _orderedHorses = User.Stable.OrderedHorses;
        return _orderedHorses.FindIndex(IsSame);

        bool IsSame(Horse other) => other.ID == horse.ID;
    }

    private int FindOrMakeOpenSlot(LocationType type)
    {
        foreach (var location in _locations.Values)
            if (location.LocationType == type && !location.IsOccupied) return location.Index;

        int next = _selectedLocation?.LocationType == type ? _selectedLocation.Index + 1 : 0;
        if (!_locations.ContainsKey(BarnLocation.ToName(type, next))) next = 0;
        _locations[BarnLocation.ToName(type, next)].ClearHorse();
        return next;
    }

    private void ResetLocations(bool keepCurrentSelection)
    {
        var kept = keepCurrentSelection ? _selectedLocation : null;
        foreach (var location in _locations.Values)
        {
            if (location == kept) continue;
            location.ClearHorse();
            location.StopListening();
        }
        _locations.Clear();
        AddLocations(LocationType.STABLE, StallLocators, kept);
        AddLocations(LocationType.PASTURE, PastureLocators, kept);
        AddLocations(LocationType.HERO, HeroLocators, kept);
    }

    private void AddLocations(LocationType type, List<Node> locators, BarnLocation? kept)
    {
        for (int i = 0; i < locators.Count; i++)
        {
            var location = BarnLocation.CreateLocation(type, i, locators[i]);
            if (kept?.Name == location.Name) location = kept;
            else location.StartListening();
            _locations[location.Name] = location;
        }
    }
}
