using System.Numerics;

namespace Klavern;

/// <summary>A point of the race path, and the direction in which it is passed.</summary>
public readonly record struct RaceWaypoint(Vector3 Position, Vector3 Forward = default, float DistanceToNext = 0)
{
    /// <summary>Towards the outer rail.</summary>
    public Vector3 Right => Vector3.Normalize(Vector3.Cross(Vector3.UnitY, Forward));

    public RaceWaypoint LinkTo(Vector3 next) => new(Position, Vector3.Normalize(next - Position), Vector3.Distance(Position, next));

    /// <summary>The point that far along the way to the next waypoint.</summary>
    public RaceWaypoint ExtrapolateWaypoint(RaceWaypoint next, float distance)
    {
        if (DistanceToNext <= 0) throw new InvalidOperationException("Cannot extrapolate an unlinked race waypoint.");
        float share = Math.Clamp(distance / DistanceToNext, 0, 1);
        return new RaceWaypoint(Vector3.Lerp(Position, next.Position, share), Vector3.Lerp(Forward, next.Forward, share));
    }
}
