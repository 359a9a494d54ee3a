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
    private HandOver _handOver;

    public Node? Target;

    /// <summary>Where it aims, from the target's origin along the target's axes.</summary>
    public Vector3 Aim;

    /// <summary>Seconds in which the aim moves over to a new target.</summary>
    public float HandOverTime;

    /// <summary>Degrees by which the picture is tilted.</summary>
    public float Roll;

    /// <summary>How far it turns up and down, and left and right, from where it looked when it was created; in degrees.</summary>
    public Vector2 RotationRange = new(360, 360);

    /// <summary>Damping time in seconds; 0.001 locks it on the target.</summary>
    public float FollowSpeed = 1;

    public FollowClock UpdateOn = FollowClock.LateFrame;

    /// <summary>Degrees per second about its X and Y axes.</summary>
    public Vector2 AngularVelocity => _speeds;

    /// <summary>Looks at the target at once.</summary>
    public void Snap()
    {
        _handOver = default;
        if (GoalAfter(0) is { } goal) TurnTo(goal);
        _speeds = default;
    }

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
        if (seconds <= 0 || GoalAfter(seconds) is not { } goal) return;
        TurnTo(new Vector2(
            Damping.FollowAngle(_angles.X, goal.X, ref _speeds.X, FollowSpeed, seconds),
            Damping.FollowAngle(_angles.Y, goal.Y, ref _speeds.Y, FollowSpeed, seconds)));
    }

    private void TurnTo(Vector2 angles)
    {
        _angles = angles;
        Node.LocalRotation = Angles.FromEuler(new Vector3(angles, Roll));
    }

    private Vector2? GoalAfter(float seconds)
    {
        if (Target is not { IsAlive: true }) return null;
        var towards = _handOver.PlaceOf(Target, HandOverTime, seconds) + Vector3.Transform(Aim, Target.Rotation);
        if (Node.Parent != null) towards = Node.Parent.ToLocal(towards);
        towards -= Node.LocalPosition;
        if (towards.LengthSquared() < 1e-6f) return null;

        var goal = AnglesOf(Angles.Look(towards, Vector3.UnitY));
        return new Vector2(InRange(_home.X, goal.X, RotationRange.X), InRange(_home.Y, goal.Y, RotationRange.Y));
    }

    private static float InRange(float home, float goal, float range) =>
        home + Math.Clamp(Angles.Turn(home, goal), -range / 2, range / 2);

    private static Vector2 AnglesOf(Quaternion rotation)
    {
        var angles = Angles.ToEuler(rotation);
        return new Vector2(angles.X, angles.Y);
    }
}
