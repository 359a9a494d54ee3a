namespace Klavern;

/// <summary>
/// The jockeys' lane plans: towards the rail whenever the lane inside is clear, and one lane out when they close on a horse in their own. It looks
/// only every two seconds; <see cref="LaneClearance"/> keeps the horses apart in between.
/// </summary>
public sealed class LaneMap
{
    private const float SecondsPerStep = 2;

    private readonly List<LaneSnapshot> _snapshots = [];

    public LaneSnapshot End => _snapshots[^1];

    /// <summary>Plans the lanes of every runner, from its stall on.</summary>
    public static void Steer(IReadOnlyList<(RunnerMotion Runner, float StallOffset)> field)
    {
        var map = new LaneMap();
        var start = map.Add(0);
        foreach (var (runner, offset) in field) start.Add(runner, offset);
        float totalRaceTime = (float)field.Max(entry => entry.Runner.FinishTime);
        while (map.End.Time < totalRaceTime)
        {
            map.CheckForUpdates();
            map.Advance(SecondsPerStep);
        }
        map.BakeToCurves();
        LaneClearance.Clear(field, totalRaceTime);
    }

    public LaneSnapshot Add(float time)
    {
        _snapshots.Add(new LaneSnapshot(time));
        return End;
    }

    /// <summary>Moves the last snapshot on in time, so a change of lanes stretches over all the quiet time after it.</summary>
    public void Advance(float timeDelta) => End.Time += timeDelta;

    public void CheckForUpdates()
    {
        var next = new LaneSnapshot(End);
        if (MoveMerges(next) | MovePasses(next)) _snapshots.Add(next);
    }

    public void BakeToCurves()
    {
        foreach (var (runner, key) in _snapshots.SelectMany(snapshot => snapshot.ToKeyframes())) runner.XOffsetAtTime.Add(key);
    }

    private static bool MoveMerges(LaneSnapshot snapshot)
    {
        bool hasMoved = false;
        foreach (int lane in snapshot.Lanes.Where(lane => lane > 1))
        {
            var inside = snapshot.GetHorsesInLane(lane - 1);
            hasMoved |= MoveAll(snapshot, lane, lane - 1, runner => !inside.Exists(other => runner.IsBlocked(snapshot.Time, other)));
        }
        return hasMoved;
    }

    private static bool MovePasses(LaneSnapshot snapshot)
    {
        bool hasMoved = false;
        foreach (int lane in snapshot.Lanes)
        {
            var neighbours = snapshot.GetHorsesInLane(lane);
            hasMoved |= MoveAll(snapshot, lane, lane + 1, runner => neighbours.Exists(other => runner.CanPass(snapshot.Time, other)));
        }
        return hasMoved;
    }

    private static bool MoveAll(LaneSnapshot snapshot, int from, int to, Predicate<RunnerMotion> wantsTo)
    {
        bool hasMoved = false;
        foreach (var runner in snapshot.GetHorsesInLane(from).ToList())
        {
            if (!wantsTo(runner)) continue;
            snapshot.Move(runner, from, to);
            hasMoved = true;
        }
        return hasMoved;
    }
}
