using Klavern.Engine;

namespace Klavern;

/// <summary>One of the barn's spots. It owns the model of the horse that stands there.</summary>
public sealed class BarnLocation
{
    private const float HeroTurn = -54, HeroShift = 0.4f;

    /// <summary>Raised when a horse has been placed in a spot.</summary>
    public static BkEvent<BarnLocation, Horse> OnLocationFilled = new();

    private BarnLocation(LocationType type, int index, Node locator) => (LocationType, Index, Transform) = (type, index, locator);

    public LocationType LocationType { get; }
    public int Index { get; }
    public Node Transform { get; }
    public HorseActor? Occupant { get; private set; }

    public bool IsOccupied => Occupant is { IsAlive: true, MyHorse: not null };
    public string Name => ToName(LocationType, Index);

    /// <summary>The headings between which the camera can swing without looking through a wall.</summary>
    public (float Min, float Max) CameraHeadings => LocationType switch
    {
        LocationType.PASTURE => (Transform.LocalEulerAngles.Y - BarnPlan.PastureSwing, Transform.LocalEulerAngles.Y),
        LocationType.STABLE when Index >= BarnPlan.StallsPerSide => (40, 80),
        _ => (180, 270),
    };

    public static string ToName(LocationType type, int index) => $"{type} {index}";

    public static BarnLocation CreateLocation(LocationType type, int index, Node locator) => type switch
    {
        LocationType.STABLE or LocationType.PASTURE or LocationType.HERO => new BarnLocation(type, index, locator),
        _ => throw new ArgumentOutOfRangeException(nameof(type), $"Location type {type} is not recognized."),
    };

    public void AssignHorse(Horse horse, bool showJockeyInHeroShot)
    {
        var actor = Occupant = PreviewManager.PrepareModel(horse);
        OnLocationFilled.Raise(this, horse);
        actor.Node.SetParent(Transform);
        BkUtils.ResetToZero(actor.Node, resetScale: true);
        actor.ApplyTeamColors(1, User.Game.Colors);
        ContactShadow.AddTo(actor.Node, LocationType switch
        {
            LocationType.STABLE => ContactShadow.OnStraw,
            LocationType.HERO => ContactShadow.OnCobbles,
            _ => ContactShadow.OnGround,
        });
        BkUtils.ChangeLayerOnObjectAndChildren(actor.Node, RenderLayer.BarnHorse);
        BkUtils.SetLocalScale(actor.Node, BarnPlan.Metre);
        actor.DoIdle();

        bool showsJockey = LocationType == LocationType.HERO && showJockeyInHeroShot;
        actor.SetJockeyVisibility(showsJockey, showsJockey);
        if (LocationType == LocationType.HERO) PoseForCloseUp(actor.Node.Children[0]);
        UpdateHorseAnimation();
    }

    public void UpdateHorseAnimation()
    {
        if (!IsOccupied) return;
        if (Occupant!.MyHorse.IsResting) Occupant.DoTiredIdle();
        else Occupant.DoIdle((int)HorseIdleIndex.StepForwardStepBack);
    }

    public void ClearHorse()
    {
        if (Occupant is { IsAlive: true }) Occupant.Node.Destroy();
        Occupant = null;
    }

    internal void StartListening() => OnLocationFilled += ValidateHorseAssignment;
    internal void StopListening() => OnLocationFilled -= ValidateHorseAssignment;

    /// <summary>Clears this spot when its horse has been placed in another one: a horse stands only in the newest.</summary>
    private void ValidateHorseAssignment(BarnLocation filled, Horse horse)
    {
        if (filled == this || !IsOccupied || Occupant!.MyHorse.ID != horse.ID) return;
        Logger.Debug($"{horse.Name} is in two locations at once.  Clearing from {Name} and moving to {filled.Name}.");
        ClearHorse();
    }

    private static void PoseForCloseUp(Node model)
    {
        model.LocalEulerAngles = model.LocalEulerAngles with { Y = HeroTurn };
        model.LocalPosition = model.LocalPosition with { X = HeroShift, Y = -BarnPlan.HeroHeight / BarnPlan.Metre };
    }
}
