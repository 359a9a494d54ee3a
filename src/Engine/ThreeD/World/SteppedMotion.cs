using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Interpolation for a node that moves on fixed steps: pictures show it on its way between the last two, so that it glides whatever the frame rate.
/// Everything but the pictures sees its true place. A jump is shown as a jump.
/// </summary>
public sealed class SteppedMotion : Component
{
    private const float LongestStep = 6;
    private static readonly List<SteppedMotion> All = [];

    private (Vector3 Position, Quaternion Rotation) _before, _now;

    static SteppedMotion() => GameLoop.AfterFixedStep += static () =>
    {
        foreach (var motion in All) motion.Note();
    };

    /// <summary>Shows the node where it is now, without a way there: after it was put somewhere else.</summary>
    public void Snap() => _before = _now = (Node.LocalPosition, Node.LocalRotation);

    /// <summary>Puts all of them on their way, for the pictures that are drawn next.</summary>
    public static void ShowWays()
    {
        float share = (float)Clock.FixedStepShare;
        foreach (var motion in All)
        {
            // Moved since the last step by something else than steps: that is where it is.
            if ((motion.Node.LocalPosition, motion.Node.LocalRotation) != motion._now) motion.Snap();
            motion.Node.LocalPosition = Vector3.Lerp(motion._before.Position, motion._now.Position, share);
            motion.Node.LocalRotation = Quaternion.Slerp(motion._before.Rotation, motion._now.Rotation, share);
        }
    }

    /// <summary>Puts all of them back where they really are.</summary>
    public static void ShowTruePlaces()
    {
        foreach (var motion in All)
        {
            (motion.Node.LocalPosition, motion.Node.LocalRotation) = motion._now;
            motion._now.Rotation = motion.Node.LocalRotation;
        }
    }

    protected override void OnEnabled()
    {
        Snap();
        All.Add(this);
    }

    protected override void OnDisabled() => All.Remove(this);

    private void Note()
    {
        _before = _now;
        _now = (Node.LocalPosition, Node.LocalRotation);
        if (Vector3.DistanceSquared(_before.Position, _now.Position) > LongestStep * LongestStep) _before = _now;
    }
}
