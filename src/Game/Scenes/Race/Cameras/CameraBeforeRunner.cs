using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Rides ahead of a runner, wherever it gallops to, to show it from the front.</summary>
public sealed class CameraBeforeRunner : Component
{
    /// <summary>How far another runner must be ahead to count as ahead: not level, and not a lap away.</summary>
    private const float LevelWith = 3, OutOfSight = 60;

    private const float FromOuterRail = 2;

    private Node? _runner;
    private Vector2 _place;

    /// <summary>How far the camera rides ahead of the runner and outside of it: when nobody else is ahead, and when somebody would be in the way.</summary>
    public Vector2 BeforeFirst, BesideOthers;

    public float Height;

    public void Ride(Node runner, IEnumerable<Node> field)
    {
        float own = CoursePlan.Locate(runner.Position).S;
        bool hasSomeoneAhead = field.Any(other => CoursePlan.Locate(other.Position).S - own is > LevelWith and < OutOfSight);
        (_runner, _place) = (runner, hasSomeoneAhead ? BesideOthers : BeforeFirst);
        Move();
    }

    protected override void OnFixedStep() => Move();

    private void Move()
    {
        if (_runner is not { IsAlive: true }) return;
        var (s, outwards) = CoursePlan.Locate(_runner.Position);
        Node.Position = CoursePlan.PathPoint(s + _place.X, MathF.Min(outwards + _place.Y, CoursePlan.OuterRail - FromOuterRail)) with { Y = Height };
    }
}
