using System.Numerics;

namespace Klavern;

/// <summary>The line along the inner rail as a ring of waypoints. Distances count from the start of the race that was prepared last.</summary>
public sealed class RacePath
{
    public const float FURLONG_DISTANCE = 225.5f;

    private const float PATH_RESOLUTION = 0.001f;

    /// <summary>A race over more furlongs than the longest own start begins where the one that is a lap shorter does.</summary>
    private const int FurlongsPerLap = 8, LongestOwnStart = 11;

    private readonly RaceWaypoint[] _waypoints;

    /// <summary>The way from the first waypoint to each; one entry more holds the length of the lap.</summary>
    private readonly double[] _distances;

    private (RaceWaypoint? Chute, int Joins)? _startPoint;
    private float _raceDistance;

    /// <param name="positionAt">A closed line, from 0 to 1.</param>
    public RacePath(Func<float, Vector3> positionAt)
    {
        var places = new List<Vector3>();
        for (float share = 0; share <= 1; share += PATH_RESOLUTION) places.Add(positionAt(share));
        _waypoints = [.. places.Select((place, i) => new RaceWaypoint(place).LinkTo(places[(i + 1) % places.Count]))];
        _distances = new double[_waypoints.Length + 1];
        for (int i = 0; i < _waypoints.Length; i++) _distances[i + 1] = _distances[i] + _waypoints[i].DistanceToNext;
    }

    public static float ToDistance(float furlongs) => furlongs * FURLONG_DISTANCE;

    /// <summary>The length, from 4 to 11 furlongs, of the race that starts at the same place.</summary>
    public static int StartsLike(int furlongs) => furlongs switch
    {
        < 0 => throw new ArgumentOutOfRangeException(nameof(furlongs), $"Cannot determine start point of {furlongs}f race."),
        < 4 => furlongs + 4,
        > LongestOwnStart => StartsLike(furlongs - FurlongsPerLap),
        _ => furlongs,
    };

    /// <summary>Chooses the start for a race, so that it ends before the stands.</summary>
    public void PrepareRace(int furlongs)
    {
        _raceDistance = ToDistance(furlongs);
        _startPoint = StartsLike(furlongs) switch
        {
            4 => OnRing(148, 0),
            5 => OnRing(148, -100),
            6 => OnRing(148, -235),
            7 => OnChute(148, -450, joins: _waypoints.Length / 2),
            8 => OnRing(-147, 0),
            9 => OnRing(-147, 210),
            10 => OnChute(-147, 280, joins: 0),
            _ => OnRing(147, 180),
        };

        (RaceWaypoint?, int) OnRing(float x, float z) => (null, IndexNearest(new Vector3(x, 0, z)));
        (RaceWaypoint?, int) OnChute(float x, float z, int joins) => (new RaceWaypoint(new Vector3(x, 0, z)).LinkTo(_waypoints[joins].Position), joins);
    }

    /// <summary>The point of the path at a distance from the start. Beyond a lap it goes round again.</summary>
    public RaceWaypoint GetPointAtDistance(float distance)
    {
        var (start, joins) = _startPoint ?? throw new InvalidOperationException("Find a start point before attempting to get distances.");
        if (distance <= 0) return start ?? _waypoints[joins];
        if (start is { } chute)
        {
            if (distance <= chute.DistanceToNext) return chute.ExtrapolateWaypoint(_waypoints[joins], distance);
            distance -= chute.DistanceToNext;
        }
        double along = (_distances[joins] + distance) % _distances[^1];
        int found = _distances.AsSpan().BinarySearch(along), index = found >= 0 ? found : ~found - 1;
        return _waypoints[index].ExtrapolateWaypoint(_waypoints[(index + 1) % _waypoints.Length], (float)(along - _distances[index]));
    }

    public RaceWaypoint GetPointNearestPosition(Vector3 position) => _waypoints[IndexNearest(position)];

    /// <summary>The furlong in which a distance lies, counted from 0; past the post it stays the last one.</summary>
    public int GetFurlongForDistance(float distance) => (int)(Math.Clamp(distance, 0, _raceDistance - 1) / FURLONG_DISTANCE);

    public float GetPercentComplete(float distance) => MathF.Min(1, distance / _raceDistance);

    private int IndexNearest(Vector3 position) =>
        Enumerable.Range(0, _waypoints.Length).MinBy(i => Vector3.DistanceSquared(_waypoints[i].Position, position));
}
