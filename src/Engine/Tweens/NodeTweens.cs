/*
 * Builds tweens for the place, scale, rotation and size of nodes and rectangles. Each method gives
 * Tweens.Start a function that reads the start value and returns the writer of each step. That
 * function runs when the motion begins, so a delayed tween starts from wherever the node is by
 * then; with a duration of zero it already runs inside Start. Punch also remembers its last tween
 * for each node.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Klavern.Engine;

/// <summary>Tweens of nodes and rectangles, written the way one says them: <c>node.MoveTo(place, 0.2).Ease(Ease.OutSine)</c>.</summary>
public static class NodeTweens
{
    private const float PunchedSwingsPerSecond = 10;
    /// <summary>
    /// The last punch of each node, perhaps long finished. The table holds its keys weakly, so an
    /// entry does not keep its node alive.
    /// </summary>
    private static readonly ConditionalWeakTable<Node, Tween> Punches = [];

    public static Tween MoveTo(this Node node, Vector3 localPosition, double seconds) =>
        Tweens.Start(node, seconds, () =>
        {
            var from = node.LocalPosition;
            return t => node.LocalPosition = Mix(from, localPosition, t);
        });

    public static Tween MoveXTo(this Node node, float x, double seconds) => MoveAxis(node, 0, x, seconds);
    public static Tween MoveYTo(this Node node, float y, double seconds) => MoveAxis(node, 1, y, seconds);
    public static Tween MoveZTo(this Node node, float z, double seconds) => MoveAxis(node, 2, z, seconds);

    public static Tween MoveToWorld(this Node node, Vector3 position, double seconds) =>
        Tweens.Start(node, seconds, () =>
        {
            var from = node.Position;
            return t => node.Position = Mix(from, position, t);
        });

    public static Tween ScaleTo(this Node node, Vector3 scale, double seconds) =>
        Tweens.Start(node, seconds, () =>
        {
            var from = node.LocalScale;
            return t => node.LocalScale = Mix(from, scale, t);
        });

    public static Tween ScaleTo(this Node node, float scale, double seconds) => node.ScaleTo(new Vector3(scale), seconds);

    /// <summary>To Euler angles, each by the shorter turn.</summary>
    public static Tween RotateTo(this Node node, Vector3 localEulerAngles, double seconds) =>
        Tweens.Start(node, seconds, () =>
        {
            var from = node.LocalRotation;
            var to = Angles.FromEuler(localEulerAngles);
            // Slerp on quaternions takes the shorter arc, so this cannot make a whole turn;
            // RotateBy can.
            return t => node.LocalRotation = Quaternion.Slerp(from, to, t);
        });

    /// <summary>By the stated angles, also beyond a whole turn.</summary>
    public static Tween RotateBy(this Node node, Vector3 degrees, double seconds) =>
        Tweens.Start(node, seconds, () =>
        {
            var from = node.LocalEulerAngles;
            // Adds to the angles instead of blending rotations: with 720 degrees, half the
            // progress is one full turn.
            return t => node.LocalEulerAngles = from + degrees * t;
        });

    /// <summary>
    /// The rectangle's node is the target, so KillTweens on that node also ends this tween.
    /// </summary>
    public static Tween MoveTo(this UiRect rect, Vector2 anchoredPosition, double seconds) =>
        Tweens.Start(rect.Node, seconds, () =>
        {
            var from = rect.AnchoredPosition;
            return t => rect.AnchoredPosition = from + (anchoredPosition - from) * t;
        });

    public static Tween ResizeTo(this UiRect rect, Vector2 size, double seconds) =>
        Tweens.Start(rect.Node, seconds, () =>
        {
            var from = rect.Size;
            return t => rect.Size = from + (size - from) * t;
        });

    /// <summary>
    /// Springs out and returns exactly to the scale it found, also when it is killed. A new punch completes a running one first,
    /// else things tapped fast grow or shrink.
    /// </summary>
    public static Tween Punch(this Node node, Vector3 amount, double seconds, float elasticity = 1)
    {
        // Writes the resting scale back before the new punch reads it, and runs the old punch's
        // OnEnd within this call. On a finished punch it does nothing.
        if (Punches.TryGetValue(node, out var running)) running.Complete();
        var punch = Tweens.Start(node, seconds, () =>
        {
            var rest = node.LocalScale;
            // Counts half waves, out and in alternately, and at least one of each: 0.22 seconds
            // give 2, one second gives 10.
            int swings = Math.Max(2, (int)(PunchedSwingsPerSecond * seconds));
            return t =>
            {
                // Writes the stored scale itself, so no rounding error of the sine stays behind.
                if (t >= 1) { node.LocalScale = rest; return; }
                // A sine that fades out evenly: with 2 swings it is 0.75 at t = 0.25 and -0.25 at
                // t = 0.75.
                float swing = MathF.Sin(t * swings * MathF.PI) * (1 - t);
                // Elasticity scales only the inward swings; at 0 the node never passes below its
                // resting scale for a positive amount.
                node.LocalScale = rest + amount * (swing < 0 ? swing * elasticity : swing);
            };
        }).Ease(Ease.Linear).SpringBack();
        Punches.AddOrUpdate(node, punch);
        return punch;
    }

    private static Tween MoveAxis(Node node, int axis, float value, double seconds) =>
        Tweens.Start(node, seconds, () =>
        {
            float from = node.LocalPosition[axis];
            return t =>
            {
                // Read anew at each step, so the other two axes keep what other tweens write:
                // MoveXTo and MoveYTo can run together on one node.
                var position = node.LocalPosition;
                position[axis] = from + (value - from) * t;
                node.LocalPosition = position;
            };
        });

    /// <summary>Exact at both ends, and beyond them for eases that overshoot.</summary>
    private static Vector3 Mix(Vector3 from, Vector3 to, float t) => t == 1 ? to : from + (to - from) * t;
}
