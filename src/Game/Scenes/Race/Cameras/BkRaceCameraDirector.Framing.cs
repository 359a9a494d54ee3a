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
    /// The largest share of the picture's height for the nearest runner, in the field and in a portrait; and the smallest to which it may shrink when the
    /// picture opens for the player's horse and the leader, or for others.
    /// </summary>
    private const float Largest = 0.3f, LargestAlone = 0.62f, SmallestForOwn = 0.15f, Smallest = 0.21f;

    /// <summary>How much of the picture the runners fill together, and by how much they stand below its middle.</summary>
    private const float ShareOfHeight = 0.58f, ShareInGate = 0.75f, ShareOfWidth = 0.92f, BelowMiddle = 0.05f;

    /// <summary>How many times wider an upright picture may become for the player's horse.</summary>
    private const float WidestUpright = 1.4f;

    /// <summary>
    /// The room that a runner with its rider needs in the picture; on the track, with room to run into; in the gate, with its number and the stalls and wheels
    /// beside it.
    /// </summary>
    private static readonly RunnerRoom Runner = new(3.7f, 0.9f, 0), OnTrack = Runner with { Ahead = 4.5f }, InGate = new(6.5f, 2.2f, 0);

    private static readonly CameraFrame PhotoFrame = new(-0.3f, 0, 2.3f, 2);

    private readonly SteadyFrame _wide = new(), _upright = new();
    private readonly Dictionary<HorseController, Vector3> _seenAt = [];
    private Camera? _framedCamera;

    /// <summary>The middle of the upright picture, seen from that of the canvas, in halves of its height.</summary>
    private Vector2 _stand;

    private static float FreeRoom => (Canvas.FreeRoom.Right - Canvas.FreeRoom.Left) / (Canvas.Size.Y / 2);
    private static float UprightRoom => 2 * Canvas.Size.X / Canvas.Size.Y;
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
        var (wide, upright) = (FieldFrame(camera.Node, runner), UprightFrame(camera.Node, runner, lens));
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
    private CameraFrame FieldFrame(Node camera, HorseController runner)
    {
        float room = FreeRoom, tallest = HeightOf(runner);
        if (AreaOf(runner) is not { } area) return Frame(default, 1);
        foreach (var (other, smallest) in _portrayed == null ? Others() : [])
        {
            if (AreaOf(other) is not { } its) continue;
            var (both, taller) = (area.With(its), MathF.Max(tallest, HeightOf(other)));
            if (IsAtGate || taller / HeightFor(both) >= smallest) (area, tallest) = (both, taller);
        }
        return Frame(area.Middle, MathF.Max(HeightFor(area), tallest / (_portrayed == null ? Largest : LargestAlone)));

        CameraFrame Frame(Vector2 middle, float height) => new(middle + new Vector2(0, BelowMiddle * height), new Vector2(height * room / 2, height));
        float HeightFor(PictureArea shown) => MathF.Max(shown.Size.Y / (IsAtGate ? ShareInGate : ShareOfHeight), 2 * shown.Size.X / room / ShareOfWidth);
        float HeightOf(HorseController each) => Runner.Height / Vector3.Distance(each.Node.Position, camera.Position);
        PictureArea? AreaOf(HorseController each) => PictureArea.Of(each.Node, camera, IsAtGate ? InGate : _portrayed == null ? OnTrack : Runner);

        IEnumerable<(HorseController Runner, float Smallest)> Others()
        {
            var (own, first) = (PlayersRunner, _horses.Values.MaxBy(each => each.PercentComplete));
            if (own != null && own != runner) yield return (own, SmallestForOwn);
            if (first != null && first != runner && first != own) yield return (first, SmallestForOwn);
            foreach (var each in _horses.Values.OrderBy(each => Vector3.DistanceSquared(each.Node.Position, runner.Node.Position)))
                if (each != runner && each != own && each != first) yield return (each, Smallest);
        }
    }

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
        if (opening > WidestUpright) return usual;
        float middle = Math.Clamp(0, area.Max.X * lens - half, area.Min.X * lens + half + 0.001f);
        return new CameraFrame(middle, 0, room * opening, 2 * opening);
    }
}
