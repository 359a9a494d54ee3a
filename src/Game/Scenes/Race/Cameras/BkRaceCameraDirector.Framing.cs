using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The framing: no camera has numbers of its own, its picture is made from the runners. The followed one comes first, then the player's, the leader and
/// the nearest, as long as nobody becomes too small. An upright picture shows the followed runner, and the player's with it when they are close.
/// </summary>
public sealed partial class BkRaceCameraDirector
{
    /// <summary>
    /// The largest share of the picture's height for the nearest runner; and the smallest to which it may shrink when the picture opens for the player's
    /// horse and the leader, for others, or for one that the picture's side would cut in two.
    /// </summary>
    private const float Largest = 0.3f, SmallestForOwn = 0.18f, Smallest = 0.2f, SmallestUncut = 0.165f;

    /// <summary>
    /// The same shares in a close-up: after some seconds a shot closes in on the followed runner, and so on in turns, or a long straight would be one picture.
    /// </summary>
    private const float LargestClose = 0.44f, SmallestForOwnClose = 0.34f, SmallestClose = 0.37f, SmallestUncutClose = 0.25f;
    private const double SecondsUntilCloseUp = 3, SecondsPerTurn = 5;

    /// <summary>The same shares on the way home, where the fight for the lead counts more than the whole field.</summary>
    private const float LargestAtHome = 0.4f, SmallestForOwnAtHome = 0.23f, SmallestAtHome = 0.29f;

    /// <summary>The same shares for a portrait.</summary>
    private const float LargestAlone = 0.46f, SmallestAlone = 0.36f;

    /// <summary>How much of the picture's height runners fill together, or one alone, and by how much they stand below its middle.</summary>
    private const float ShareOfHeight = 0.58f, ShareAlone = 0.78f, BelowMiddle = 0.11f;

    /// <summary>How much the gate stands below the middle: above it, so that its wheels are behind the odds.</summary>
    private const float GateBelowMiddle = -0.1f;

    /// <summary>How much of an upright picture's width two runners fill.</summary>
    private const float ShareOfWidth = 0.92f;

    /// <summary>How many times wider an upright picture may become for the player's horse.</summary>
    private const float WidestUpright = 1.5f;

    /// <summary>The room that a runner with its rider needs in the picture; with its marker; and with room to run into, the followed one most.</summary>
    private static readonly RunnerRoom Runner = new(2.9f, 0.9f, 0), Marked = Runner with { Height = 3.7f },
        Followed = Marked with { Ahead = 4.5f }, OnTrack = Marked with { Ahead = 2 };

    /// <summary>The height of a galloping runner with its rider.</summary>
    private const float HoofToCap = 2.75f;

    private static readonly CameraFrame PhotoFrame = new(-0.3f, 0, 2.3f, 2);

    private readonly SteadyFrame _wide = new(), _upright = new();
    private readonly Dictionary<HorseController, Vector3> _seenAt = [];
    private Camera? _framedCamera;
    private double _secondsInShot;

    /// <summary>The middle of the upright picture, seen from that of the canvas, in halves of its height.</summary>
    private Vector2 _stand;

    private static float FreeRoom => (Canvas.FreeRoom.Right - Canvas.FreeRoom.Left) / (Canvas.Size.Y / 2);
    private static float UprightRoom => 2 * Canvas.Size.X / Canvas.Size.Y;
    private bool IsCloseUp => !_isInHomeStretch && (_secondsInShot + SecondsPerTurn - SecondsUntilCloseUp) % (2 * SecondsPerTurn) >= SecondsPerTurn;
    private bool IsAtGate => _portrayed == null && Simulator is not { IsPlaying: true };

    private HorseController? RunnerInView => (_portrayed ?? FollowedHorse) is { } horse ? _horses.GetValueOrDefault(horse) : null;
    private HorseController? PlayersRunner => _myRace?.UserHorse is { } horse ? _horses.GetValueOrDefault(horse) : null;

    /// <summary>Moves the field to a point of an upright canvas, seen from its middle, where no board hides it.</summary>
    public void FrameAt(Vector2 point) => _stand = point / (Canvas.Size.Y / 2);

    public void FrameInMiddle(double seconds)
    {
        var from = _stand;
        Tweens.Start(this, seconds, () => share => _stand = from * (1 - share)).Ease(Ease.InOutSine);
    }

    /// <summary>Takes the frame of a window's new shape at once: an upright one, widened, shows where the ground ends.</summary>
    private void FrameAnew() => _framedCamera = null;

    /// <summary>Frames the runners by the places at which they are drawn, not by those of the simulation's steps.</summary>
    protected override void OnLateFrame()
    {
        if (CurrentCamera is not { IsAlive: true } camera || RunnerInView is not { } runner) return;
        SteppedMotion.ShowWays();
        Frame(camera, runner);
        SteppedMotion.ShowTruePlaces();
    }

    private void Frame(Camera camera, HorseController runner)
    {
        float lens = 1 / MathF.Tan(camera.FieldOfView * MathF.PI / 360);
        _secondsInShot = camera == _framedCamera ? _secondsInShot + Clock.Delta : 0;
        var (wide, upright) = (WideFrame(camera.Node, runner), UprightFrame(camera.Node, runner, lens));
        var (from, to) = NotePlaces(camera.Node, runner);
        if (_slowMotion != null || camera != _framedCamera)
        {
            _wide.Cut(_slowMotion != null ? Scale(PhotoFrame, 1 / lens) : wide);
            _upright.Cut(upright);
        }
        else
        {
            if (from.Z > 0 && to.Z > 0) _wide.Carry(new Vector2(from.X, from.Y) / from.Z, new Vector2(to.X, to.Y) / to.Z, from.Z / to.Z);
            var subject = PictureArea.Of(runner.Node, camera.Node, Runner) ?? default;
            _wide.Follow(wide, subject, (float)Clock.Delta);
            _upright.Follow(upright, subject.Through(lens), (float)Clock.Delta);
        }
        (_framedCamera, camera.Frame) = (camera, Scale(_wide.Now, lens));
        if (FrontEndRaceSimInterface.Exists && FrontEndRaceSimInterface.Instance.IsRunning) return; // the TV set has a lens of its own
        camera.Magnification = 2 / _upright.Now.Size.Y;
        camera.LensShift = _stand - _upright.Now.Middle * camera.Magnification;
    }

    private static CameraFrame Scale(CameraFrame frame, float factor) => new(frame.Middle * factor, frame.Size * factor);

    /// <returns>Where the runner was seen in the last frame, and where it is now, from the camera.</returns>
    private (Vector3 From, Vector3 To) NotePlaces(Node camera, HorseController runner)
    {
        var from = _seenAt.GetValueOrDefault(runner);
        foreach (var each in _horses.Values) _seenAt[each] = camera.ToLocal(each.Node.Position);
        return (from, _seenAt[runner]);
    }

    /// <summary>The frame of a wide picture, in slopes as in <see cref="PictureArea"/>.</summary>
    private CameraFrame WideFrame(Node camera, HorseController runner)
    {
        var frame = IsAtGate ? FrameOfGate(camera) : _portrayed != null ? FrameOfPortrait(camera, runner) : FrameOfField(camera, runner);
        return frame?.Now ?? new CameraFrame(0, 0, FreeRoom / 2, 1);
    }

    private OpeningFrame? FrameOfGate(Node camera) => PictureArea.Of(RacetrackManager.Instance.Gate!.Corners(_horses.Count), camera) is { } gate
        ? new(gate, height: 0) { Shape = FreeRoom / 2, ShareOfHeight = ShareAlone, BelowMiddle = GateBelowMiddle }
        : null;

    private OpeningFrame? FrameOfPortrait(Node camera, HorseController runner)
    {
        if (PictureArea.Of(runner.Node, camera, Runner) is not { } area) return null;
        var frame = new OpeningFrame(area, HeightOf(runner, camera))
        {
            Shape = FreeRoom / 2, ShareOfHeight = ShareAlone, BelowMiddle = BelowMiddle, Largest = LargestAlone,
        };
        OpenForHalves(frame, camera, Runner, SmallestAlone, portrayed: runner);
        return frame;
    }

    private OpeningFrame? FrameOfField(Node camera, HorseController runner)
    {
        if (PictureArea.Of(runner.Node, camera, _isInHomeStretch || IsCloseUp ? OnTrack : Followed) is not { } area) return null;
        var frame = new OpeningFrame(area, HeightOf(runner, camera))
        {
            Shape = FreeRoom / 2, ShareOfHeight = ShareOfHeight, BelowMiddle = BelowMiddle,
            Largest = _isInHomeStretch ? LargestAtHome : IsCloseUp ? LargestClose : Largest,
        };
        foreach (var (other, smallest) in OthersThan(runner))
            if (PictureArea.Of(other.Node, camera, OnTrack) is { } its) frame.OpenFor(its, HeightOf(other, camera), smallest);
        OpenForHalves(frame, camera, OnTrack, IsCloseUp ? SmallestUncutClose : SmallestUncut);
        return frame;
    }

    /// <summary>Opens the frame for runners that its sides cut in two.</summary>
    /// <param name="portrayed">The frame's only subject: it opens only for those in front of this one, which must keep its size however near they come.</param>
    private void OpenForHalves(OpeningFrame frame, Node camera, RunnerRoom room, float smallest, HorseController? portrayed = null)
    {
        foreach (var other in _horses.Values)
        {
            float height = HeightOf(other, camera), leastHeight = portrayed == null ? 0 : HeightOf(portrayed, camera);
            if (height <= leastHeight) continue;
            if (PictureArea.Of(other.Node, camera, Runner) is { } body && body.IsCutBySidesOf(frame.Now))
                frame.OpenFor(PictureArea.Of(other.Node, camera, room) ?? body, portrayed == null ? height : leastHeight, smallest);
        }
    }

    /// <summary>The other runners, the player's and the leader first, each with the smallest share for the nearest when the picture opens for it.</summary>
    private IEnumerable<(HorseController Runner, float Smallest)> OthersThan(HorseController runner)
    {
        var (own, first) = (PlayersRunner, _horses.Values.MaxBy(each => each.PercentComplete));
        var (smallestForOwn, smallest) = _isInHomeStretch ? (SmallestForOwnAtHome, SmallestAtHome)
            : IsCloseUp ? (SmallestForOwnClose, SmallestClose) : (SmallestForOwn, Smallest);
        if (own != null && own != runner) yield return (own, smallestForOwn);
        if (first != null && first != runner && first != own) yield return (first, smallestForOwn);
        foreach (var each in _horses.Values.OrderBy(each => Vector3.DistanceSquared(each.Node.Position, runner.Node.Position)))
            if (each != runner && each != own && each != first) yield return (each, smallest);
    }

    /// <summary>A runner's height in the picture, as a slope.</summary>
    private static float HeightOf(HorseController runner, Node camera) => HoofToCap / Vector3.Distance(runner.Node.Position, camera.Position);

    /// <summary>
    /// The frame of an upright picture, in halves of its height. It opens, and moves sideways, no more than the player's horse needs, or one that is portrayed.
    /// </summary>
    private CameraFrame UprightFrame(Node camera, HorseController runner, float lens)
    {
        float room = UprightRoom;
        var usual = new CameraFrame(0, 0, room, 2);
        var other = _portrayed != null ? runner : PlayersRunner;
        if (IsAtGate || _slowMotion != null || other == null || other == runner && _portrayed == null) return usual;
        if (PictureArea.Of(runner.Node, camera, Runner) is not { } its || PictureArea.Of(other.Node, camera, Runner) is not { } players) return usual;
        var area = its.With(players);
        float opening = MathF.Max(1, area.Size.X * lens / room / ShareOfWidth), half = opening * room * ShareOfWidth / 2;
        if (opening > WidestUpright) return usual with { Middle = new Vector2(AwayFromHalf(players.Through(lens), its.Through(lens), room / 2), 0) };
        float middle = Math.Clamp(0, area.Max.X * lens - half, area.Min.X * lens + half + 0.001f);
        return new CameraFrame(middle, 0, room * opening, 2 * opening);
    }

    /// <summary>How far the picture's middle moves aside so that its edge does not cut a runner in two; 0 when the followed one would leave it.</summary>
    private static float AwayFromHalf(PictureArea runner, PictureArea followed, float half)
    {
        float aside = runner.Min.X < half && runner.Max.X > half ? runner.Min.X - half : runner.Min.X < -half && runner.Max.X > -half ? runner.Max.X + half : 0;
        return followed.Min.X > aside - half && followed.Max.X < aside + half ? aside : 0;
    }
}
