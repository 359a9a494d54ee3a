using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Carries the barn's camera to the selected spot: it glides between spots of one kind and cuts through black to another
/// kind. The camera hangs below a rig that stands on the spot, so that a player can turn it round the horse.
/// </summary>
public sealed class BarnCamera : Component
{
    private const float FadeTime = 0.15f;
    private const float YawFromLocator = -10;

    /// <summary>
    /// The distance of the camera's near plane. The player may turn a close-up all the way round: posts and stalls that come between are cut away.
    /// </summary>
    private const float NearPlane = 0.3f, CloseUpNearPlane = 5.5f;

    /// <summary>The farthest near plane, on the way to a neighbour in the pasture: the camera passes through horses, which are cut away up to here.</summary>
    private const float FarthestNearPlane = 10;

    private const float ShareBeforeGround = 0.9f;

    /// <summary>The frames in which a view that shows the barn chooses its spot: none of them has drawn the barn yet.</summary>
    private const int FramesUntilSeen = 3;

    /// <summary>The camera's place below the rig, for all spots but the close-up.</summary>
    public static readonly Vector3 StandardPosition = new(12, 2, 18);

    public static readonly Vector3 CloseUpPosition = new(-4, 4, 15);

    /// <summary>Raised when the camera stands before the selected spot.</summary>
    public static BkEvent OnArrived = new();

    /// <summary>The rig on which the camera hangs.</summary>
    public Node ParentContainer = null!;

    /// <summary>
    /// The camera's lens. A close-up is taken with a wider one, or the rider would lose his head; a foal with a longer one, or it would be lost in the picture.
    /// </summary>
    public float FieldOfView = 36, CloseUpFieldOfView = 43, FoalFieldOfView = 26;

    public float MoveTime = 0.9f;
    public Ease MoveEase = Ease.InOutSine;
    public float RotationTime = 0.9f;
    public Ease RotationEase = Ease.InOutSine;

    private readonly List<Tween> _activeTweens = [];
    private HandHeldCam _handheldCamera = null!;
    private Node _target = null!;
    private Vector3 _targetRotation;
    private BarnFraming? _framing;
    private BarnFraming.Subject _subject;
    private float _targetFieldOfView;

    /// <summary>Whether the picture fades to black for a cut, which leads to whatever spot is the newest by then.</summary>
    private bool _camIsFading;

    private LocationType? _currentLocation;
    private int _framesShown;

    public Camera MyCamera { get; private set; } = null!;

    public void LookAtLocation(BarnLocation location)
    {
        bool wasSeen = _currentLocation != null && _framesShown >= FramesUntilSeen, isOtherKind = _currentLocation != location.LocationType;
        if (wasSeen && isOtherKind) MyCamera.KeepsPicture = true; // before the camera has moved
        Aim(location);
        KillTweens();
        if (!wasSeen) Arrive(); // nothing was to be seen before that could fade
        else if (!isOtherKind) MoveToLocation();
        else FadeToLocation(playBarnDoorSound: _currentLocation == LocationType.PASTURE || location.LocationType == LocationType.PASTURE);
        _currentLocation = location.LocationType;
    }

    /// <summary>Puts the camera at a spot without a way or a fade, for pictures.</summary>
    public void JumpTo(BarnLocation location)
    {
        Aim(location);
        StandAtTarget();
    }

    public void SetCameraYRotation(float y)
    {
        KillTweens();
        if (ParentContainer is { IsAlive: true } rig) BkUtils.SetLocalRotationY(rig, y);
    }

    /// <summary>Frames the horse for the photo mode, or for the stable home again.</summary>
    public void FramePhoto(bool isPhoto) => _framing?.IsPhoto = isPhoto;

    public void KillTweens()
    {
        foreach (var tween in _activeTweens) tween.Kill();
        _activeTweens.Clear();
    }

    /// <summary>Moves the camera to its target at once: a load would stop it half way, at another horse than the card's.</summary>
    private void FinishMove()
    {
        foreach (var tween in _activeTweens.ToArray()) tween.Complete();
        _activeTweens.Clear();
    }

    protected override void OnCreate()
    {
        MyCamera = Node.GetComponent<Camera>()!;
        _handheldCamera = Node.GetComponent<HandHeldCam>()!;
        _framing = Node.GetComponent<BarnFraming>();
    }

    protected override void OnLateFrame()
    {
        _framesShown = MyCamera.Enabled ? _framesShown + 1 : 0;
        MyCamera.NearPlane = _currentLocation switch
        {
            LocationType.HERO => CloseUpNearPlane,
            LocationType.PASTURE => Math.Clamp(MyCamera.DepthOfNearestGround(_target.Position.Y) * ShareBeforeGround, NearPlane, FarthestNearPlane),
            _ => NearPlane,
        };
    }

    protected override void OnEnabled()
    {
        _framesShown = 0; // What another scene has covered was not seen, and needs no fade.
        RacetrackManager.OnRaceSimLoadBegin += FinishMove;
        Barn3DHelper.OnLocationSelected += LookAtLocation;
    }

    protected override void OnDisabled()
    {
        RacetrackManager.OnRaceSimLoadBegin -= FinishMove;
        Barn3DHelper.OnLocationSelected -= LookAtLocation;
    }

    private void Aim(BarnLocation location)
    {
        _target = location.Transform;
        Node.LocalPosition = location.LocationType == LocationType.HERO ? CloseUpPosition : StandardPosition;
        _targetRotation = _target.LocalEulerAngles + new Vector3(0, YawFromLocator, 0);
        bool isFoal = location.IsOccupied && location.Occupant!.MyHorse.GetModule<AgingModule>().IsFoal;
        (_subject, _targetFieldOfView) = location.LocationType == LocationType.HERO ? (BarnFraming.Subject.CloseUp, CloseUpFieldOfView)
            : isFoal ? (BarnFraming.Subject.Foal, FoalFieldOfView) : (BarnFraming.Subject.Horse, FieldOfView);
    }

    private void MoveToLocation()
    {
        if (_camIsFading) return;
        _framing?.Turn(_subject, _target);
        _handheldCamera.Target = ParentContainer;
        _activeTweens.Add(ParentContainer.MoveToWorld(_target.Position, MoveTime).Ease(MoveEase));
        _activeTweens.Add(ParentContainer.RotateTo(_targetRotation, RotationTime).Ease(RotationEase).OnEnd(SettleCamera));
        float from = MyCamera.FieldOfView, usual = _framing?.UsualFieldOfView ?? from;
        _activeTweens.Add(Tweens.Start(this, MoveTime, () => t =>
        {
            MyCamera.FieldOfView = float.Lerp(from, _targetFieldOfView, t);
            _framing?.UsualFieldOfView = float.Lerp(usual, _targetFieldOfView, t);
        }).Ease(MoveEase));
    }

    /// <summary>
    /// Cuts to another spot through black. The spot that is left and the camera's own place change at once, so the old picture stays until it is black.
    /// </summary>
    private void FadeToLocation(bool playBarnDoorSound)
    {
        _camIsFading = true;
        if (playBarnDoorSound) AudioManager.Instance?.PlayBarnDoorCreak();
        BkCameraFade.DoFadeOut(FadeTime, Arrive, aboveUI: false);
    }

    /// <summary>Puts the camera at its target while the picture is black, and fades in again, even when the barn has gone first.</summary>
    private void Arrive()
    {
        BkCameraFade.DoFadeIn(FadeTime, aboveUI: false);
        if (!IsAlive) return;
        _camIsFading = MyCamera.KeepsPicture = false;
        if (_target.IsAlive) StandAtTarget();
    }

    private void StandAtTarget()
    {
        KillTweens();
        ParentContainer.Position = _target.Position;
        ParentContainer.EulerAngles = _targetRotation;
        MyCamera.FieldOfView = _targetFieldOfView;
        _framing?.Cut(_subject, _target, _targetFieldOfView);
        SettleCamera();
        AimAtOnce();
    }

    private void SettleCamera()
    {
        _handheldCamera.Target = _target;
        OnArrived.Raise();
    }

    private void AimAtOnce()
    {
        _handheldCamera.Enabled = false;
        Node.LocalRotation = Angles.Look(-Node.LocalPosition, Vector3.UnitY);
        _handheldCamera.Enabled = true;
    }
}
