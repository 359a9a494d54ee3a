using Klavern.Engine;

namespace Klavern;

/// <summary>
/// A trip-wire: a <see cref="TriggerBox"/> across the track. The first runner through it asks for a cut; every runner learns
/// from it that a turn begins or ends.
/// </summary>
public sealed class TrackCameraTripwire : Component
{
    private const double SecondsUntilArmedAgain = 30;

    /// <summary>The events of the three kinds of trip-wire: a cut, the beginning of a turn, its end. All carry the runner's node.</summary>
    public static BkEvent<RaceCameraLocation, Node> OnTripwireTriggered = new();
    public static BkEvent<Node> OnLeanStartTripwireTriggered = new();
    public static BkEvent<Node> OnLeanEndTripwireTriggered = new();

    public RaceCameraLocation AssociatedCamera;
    public bool EnabledOnCreate;
    public bool IsLeaningStartTripwire;
    public bool IsLeaningEndTripwire;

    private bool _isRaceCameraTriggerActive;
    private DelayedCall? _reEnableTimer;

    public void OnRaceStart() => _isRaceCameraTriggerActive = true;

    /// <summary>Turns off the cuts; runners still lean into the turns.</summary>
    public void DisableCollider()
    {
        _reEnableTimer?.Cancel();
        _isRaceCameraTriggerActive = false;
    }

    protected override void OnCreate()
    {
        _isRaceCameraTriggerActive = EnabledOnCreate;
        Node.GetComponent<TriggerBox>()!.Entered += OnEntered;
    }

    protected override void OnDestroyed() => _reEnableTimer?.Cancel();

    private void OnEntered(Collider collider)
    {
        if (collider.Node.GetComponentInParent<HorseController>() is not { } runner) return;
        if (IsLeaningStartTripwire) OnLeanStartTripwireTriggered.Raise(runner.Node);
        if (IsLeaningEndTripwire) OnLeanEndTripwireTriggered.Raise(runner.Node);
        if (!_isRaceCameraTriggerActive) return;
        DisableCollider();
        _reEnableTimer = BkUtils.CallbackWithDelay(OnRaceStart, SecondsUntilArmedAgain);
        OnTripwireTriggered.Raise(AssociatedCamera, runner.Node);
    }
}
