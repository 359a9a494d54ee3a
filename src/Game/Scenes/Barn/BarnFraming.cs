using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Puts the horse where the interface leaves room for it: beside the panel of a wide window as large as the height allows; else with its hooves just over
/// the card, or above or below the words while somebody speaks across it, and then as small as it must be.
/// </summary>
public sealed class BarnFraming : Component
{
    private const float HalfCanvas = 568, ChangePerSecond = 5, Gap = 10;

    /// <summary>
    /// The room for a horse in an upright window, in canvas units from the middle of the screen: between the balances and the dots over the card.
    /// </summary>
    private const float RoomTop = 492, RoomBottom = -82;

    private static readonly Shot Alone = new(Zoom: 1.09f, Aim: new(-58, -66), Above: 400, Below: 14);
    private static readonly Shot CloseUp = new(Zoom: 1, Aim: new(0, 0), Above: 400, Below: 115);
    private static readonly Shot Photo = new(Zoom: 1.25f, Aim: new(-68, -262), Above: 400, Below: 14);

    /// <summary>Where an upright picture shows what the player zooms in on.</summary>
    private static readonly Vector2 InTheMiddle = new(0, 90);

    private Camera _camera = null!;
    private Subject _subject;
    private Node? _spot;
    private CameraFrame _frame = FrameOf(Subject.Horse);

    /// <summary>What the picture is about: a grown horse, a foal, or a horse in the aisle, perhaps with its rider.</summary>
    public enum Subject { Horse, Foal, CloseUp }

    /// <summary>Whether the player takes a photo: the horse then has the whole window.</summary>
    public bool IsPhoto { get; set; }

    /// <summary>The camera's field of view while the player does not zoom.</summary>
    public float UsualFieldOfView { get; set; } = 36;

    private Shot UsualShot => _subject == Subject.CloseUp ? CloseUp : IsPhoto ? Photo : Alone;

    /// <summary>Changes the subject slowly, on the way to a neighbour.</summary>
    public void Turn(Subject subject, Node spot) => (_subject, _spot) = (subject, spot);

    /// <summary>Changes the subject at once.</summary>
    public void Cut(Subject subject, Node spot, float fieldOfView)
    {
        Turn(subject, spot);
        UsualFieldOfView = fieldOfView;
        Approach(1);
    }

    protected override void OnCreate() => _camera = Node.GetComponent<Camera>()!;

    protected override void OnLateFrame() => Approach(MathF.Min(1, ChangePerSecond * (float)Clock.UnscaledDelta));

    private void Approach(float share)
    {
        var shot = SpeechArea.Covered is var (top, bottom) ? UsualShot.ClearOf(top + Gap, bottom - Gap) : UsualShot;
        _camera.Magnification = float.Lerp(_camera.Magnification, shot.Zoom, share);
        _frame = CameraFrame.Lerp(_frame, FrameOf(_subject), share);

        float lens = 1 / MathF.Tan(_camera.FieldOfView * MathF.PI / 360), closeness = lens * MathF.Tan(UsualFieldOfView * MathF.PI / 360);
        float nearer = MathF.Max(0, 1 - 1 / (closeness * closeness));
        var head = nearer > 0 ? HeadIn(lens) : default;
        var shift = Vector2.Lerp(shot.Aim / HalfCanvas, InTheMiddle / HalfCanvas - head * shot.Zoom, nearer);
        _camera.LensShift = Vector2.Lerp(_camera.LensShift, shift, share);
        _camera.Frame = _frame with { Middle = Vector2.Lerp(_frame.Middle * closeness, head, nearer) };
    }

    /// <summary>
    /// Where the camera sees the horse's head, or its rider, in halves of the picture's height. To this the picture moves as the player zooms in: the camera
    /// itself aims at the straw.
    /// </summary>
    private Vector2 HeadIn(float lens)
    {
        if (_spot is not { IsAlive: true }) return default;
        var head = _camera.Node.ToLocal(_spot.ToWorld(BarnPlan.Metre * HeadOf(_subject)));
        return new Vector2(head.X, head.Y) / head.Z * lens;
    }

    /// <summary>In metres from the spot.</summary>
    private static Vector3 HeadOf(Subject subject) => subject switch
    {
        Subject.CloseUp => new(0.4f, 1.6f, 0),
        Subject.Foal => new(0, 1.2f, 0.75f),
        _ => new(0, 1.8f, 1.25f),
    };

    private static CameraFrame FrameOf(Subject subject) => subject switch
    {
        Subject.CloseUp => new(-0.02f, 0.21f, 1.08f, 1.17f),
        Subject.Foal => new(0.055f, 0.27f, 0.62f, 0.845f),
        _ => new(0.095f, 0.33f, 0.96f, 0.957f),
    };

    /// <param name="Aim">Where the spot appears.</param>
    /// <param name="Above">With <paramref name="Below"/>, how far the horse reaches from there at a zoom of 1.</param>
    internal readonly record struct Shot(float Zoom, Vector2 Aim, float Above, float Below)
    {
        public float Top => Aim.Y + Above * Zoom;
        public float Bottom => Aim.Y - Below * Zoom;

        public Shot ClearOf(float top, float bottom)
        {
            if (bottom >= Top || top <= Bottom) return this;
            var (low, high) = RoomTop - top > bottom - RoomBottom ? (top, RoomTop) : (RoomBottom, bottom);
            float zoom = MathF.Min(Zoom, (high - low) / (Above + Below));
            return this with { Zoom = zoom, Aim = new(Aim.X * zoom / Zoom, low + Below * zoom) };
        }
    }
}
