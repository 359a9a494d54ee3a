using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Puts the horse where the interface leaves room for it: large, with its hooves just over the card. While somebody speaks
/// across it, it moves above or below the words, and shrinks as far as it must. All measures are canvas units from the middle of the screen.
/// </summary>
public sealed class BarnFraming : Component
{
    private const float HalfCanvas = 568, ChangePerSecond = 5, Gap = 10;

    /// <summary>Between the balances and the dots over the card.</summary>
    private const float RoomTop = 492, RoomBottom = -82;

    private static readonly Shot Alone = new(Zoom: 1.09f, Aim: new(-58, -66), Above: 400, Below: 14);
    private static readonly Shot CloseUp = new(Zoom: 1, Aim: new(0, 0), Above: 400, Below: 115);

    private Camera _camera = null!;
    private Shot _shot = Alone;

    /// <summary>Changes at once, as after a cut.</summary>
    public void Frame(LocationType spot)
    {
        _shot = spot == LocationType.HERO ? CloseUp : Alone;
        Approach(1);
    }

    protected override void OnCreate() => _camera = Node.GetComponent<Camera>()!;

    protected override void OnLateFrame() => Approach(MathF.Min(1, ChangePerSecond * (float)Clock.UnscaledDelta));

    private void Approach(float share)
    {
        var shot = SpeechArea.Covered is var (top, bottom) ? _shot.ClearOf(top + Gap, bottom - Gap) : _shot;
        _camera.Magnification = float.Lerp(_camera.Magnification, shot.Zoom, share);
        _camera.LensShift = Vector2.Lerp(_camera.LensShift, shot.Aim / HalfCanvas, share);
    }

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
