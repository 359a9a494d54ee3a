using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A camera operator's hand: the frame goes after what it shall show, and opens sooner than it closes in.</summary>
public sealed class SteadyFrame
{
    private const float OpeningTime = 0.6f, ClosingTime = 1.3f, HurryingTime = 0.2f;

    /// <summary>How near the frame's edge its subject may come before the frame hurries after it, as a share of the frame.</summary>
    private const float Edge = 0.12f;

    private Vector2 _middleSpeed, _sizeSpeed;

    public CameraFrame Now { get; private set; }

    /// <summary>Takes over a frame without a movement, after a cut.</summary>
    public void Cut(CameraFrame wanted) => (Now, _middleSpeed, _sizeSpeed) = (wanted, default, default);

    /// <summary>Moves and scales the frame with its subject, when the camera has turned to another runner or the field draws near.</summary>
    public void Carry(Vector2 from, Vector2 to, float growth) => Now = new CameraFrame(to + (Now.Middle - from) * growth, Now.Size * growth);

    /// <param name="subject">What must not leave the frame: near its edge the hand hurries.</param>
    public void Follow(CameraFrame wanted, PictureArea subject, float seconds)
    {
        var toEdge = (Now.Size / 2 - Vector2.Abs(subject.Middle - Now.Middle) - subject.Size / 2) / Now.Size;
        float calm = Math.Clamp(MathF.Min(toEdge.X, toEdge.Y) / Edge, 0, 1);
        float time = float.Lerp(HurryingTime, wanted.Size.Y > Now.Size.Y ? OpeningTime : ClosingTime, calm);
        Now = new CameraFrame(Follow(Now.Middle, wanted.Middle, ref _middleSpeed, time, seconds), Follow(Now.Size, wanted.Size, ref _sizeSpeed, time, seconds));
    }

    private static Vector2 Follow(Vector2 value, Vector2 goal, ref Vector2 speed, float time, float seconds) =>
        new(Damping.Follow(value.X, goal.X, ref speed.X, time, seconds), Damping.Follow(value.Y, goal.Y, ref speed.Y, time, seconds));
}
