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
    private static readonly Shot CloseUp = new(Zoom: 1, Aim: new(0, 0), Above: 400, Below: 115) { Held = new(0, 300) };
    private static readonly Shot Photo = new(Zoom: 1.25f, Aim: new(-68, -262), Above: 400, Below: 14) { Held = new(68, 445) };

    /// <summary>
    /// How far the picture rises as the player zooms in: to the horse's shoulder and neck, not to the straw that the camera aims at; with a rider, to him.
    /// </summary>
    private const float RiseWhenClose = 0.35f, RiseToRider = 1;

    private Camera _camera = null!;
    private Subject _subject;
    private float _fieldOfView = 36;
    private CameraFrame _frame = FrameOf(Subject.Horse);

    /// <summary>What the picture is about: a grown horse, a foal, or a horse in the aisle, perhaps with its rider.</summary>
    public enum Subject { Horse, Foal, CloseUp }

    /// <summary>Whether the player takes a photo: the horse then has the whole window.</summary>
    public bool IsPhoto { get; set; }

    private Shot UsualShot => _subject == Subject.CloseUp ? CloseUp : IsPhoto ? Photo : Alone;

    /// <summary>Changes the subject slowly, on the way to a neighbour.</summary>
    /// <param name="fieldOfView">Of the camera before the player zooms.</param>
    public void Turn(Subject subject, float fieldOfView) => (_subject, _fieldOfView) = (subject, fieldOfView);

    /// <summary>Changes the subject at once.</summary>
    /// <inheritdoc cref="Turn"/>
    public void Cut(Subject subject, float fieldOfView)
    {
        Turn(subject, fieldOfView);
        Approach(1);
    }

    protected override void OnCreate() => _camera = Node.GetComponent<Camera>()!;

    protected override void OnLateFrame() => Approach(MathF.Min(1, ChangePerSecond * (float)Clock.UnscaledDelta));

    private void Approach(float share)
    {
        var shot = SpeechArea.Covered is var (top, bottom) ? UsualShot.ClearOf(top + Gap, bottom - Gap) : UsualShot;
        _camera.Magnification = float.Lerp(_camera.Magnification, shot.Zoom, share);
        float closeness = MathF.Tan(_fieldOfView * MathF.PI / 360) / MathF.Tan(_camera.FieldOfView * MathF.PI / 360), nearer = Math.Clamp(closeness - 1, 0, 1);
        _camera.LensShift = Vector2.Lerp(_camera.LensShift, (shot.Aim - shot.Held * nearer) / HalfCanvas, share);

        _frame = CameraFrame.Lerp(_frame, FrameOf(_subject), share);
        float rise = 1 + (_subject == Subject.CloseUp ? RiseToRider : RiseWhenClose) * nearer;
        _camera.Frame = _frame with { Middle = _frame.Middle * closeness * new Vector2(1, rise) };
    }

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
        /// <summary>How far from the aim lies what the player zooms in on: the horse's head, or the rider.</summary>
        public Vector2 Held { get; init; }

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
