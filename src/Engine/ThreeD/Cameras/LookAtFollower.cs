using System.Numerics;

namespace Klavern.Engine;

public enum FollowClock { FixedStep, Frame, LateFrame }

/// <summary>
/// Turns its node towards a target, gently. It can be switched off and on without a jump: it goes on from where the
/// node looks by then.
/// </summary>
public class LookAtFollower : Component
{
    private Vector2 _angles, _speeds;
    private Vector2 _home;

    public Node? Target;

    /// <summary>How far it turns up and down, and left and right, from where it looked when it was created; in degrees.</summary>
    public Vector2 RotationRange = new(360, 360);

    /// <summary>Damping time in seconds; 0.001 locks it on the target.</summary>
    public float FollowSpeed = 1;

    public FollowClock UpdateOn = FollowClock.LateFrame;

    /// <summary>Degrees per second about its X and Y axes.</summary>
    public Vector2 AngularVelocity => _speeds;

    protected override void OnCreate() => _home = AnglesOf(Node.LocalRotation);

    protected override void OnEnabled()
    {
        _angles = AnglesOf(Node.LocalRotation);
        _speeds = default;
    }

    protected override void OnFixedStep() { if (UpdateOn == FollowClock.FixedStep) Follow((float)Clock.FixedStep); }
    protected override void OnFrame() { if (UpdateOn == FollowClock.Frame) Follow((float)Clock.Delta); }
    protected override void OnLateFrame() { if (UpdateOn == FollowClock.LateFrame) Follow((float)Clock.Delta); }

    protected virtual void Follow(float seconds)
    {
        if (Target is not { IsAlive: true } || seconds <= 0) return;
        var towards = Target.Position;
        if (Node.Parent != null) towards = Node.Parent.ToLocal(towards);
        towards -= Node.LocalPosition;
        if (towards.LengthSquared() < 1e-6f) return;

        var goal = AnglesOf(Angles.Look(towards, Vector3.UnitY));
        goal = new Vector2(InRange(_home.X, goal.X, RotationRange.X), InRange(_home.Y, goal.Y, RotationRange.Y));
        _angles = new Vector2(
            Damping.FollowAngle(_angles.X, goal.X, ref _speeds.X, FollowSpeed, seconds),
            Damping.FollowAngle(_angles.Y, goal.Y, ref _speeds.Y, FollowSpeed, seconds));
        Node.LocalRotation = Angles.FromEuler(new Vector3(_angles, 0));
    }

    private static float InRange(float home, float goal, float range) =>
        home + Math.Clamp(Angles.Turn(home, goal), -range / 2, range / 2);

    private static Vector2 AnglesOf(Quaternion rotation)
    {
        var angles = Angles.ToEuler(rotation);
        return new Vector2(angles.X, angles.Y);
    }
}
