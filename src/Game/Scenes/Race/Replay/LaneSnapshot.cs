using Klavern.Engine;

namespace Klavern;

/// <summary>Who runs in which lane at one moment. Lane 1 is the innermost.</summary>
public sealed class LaneSnapshot(float time)
{
    public const float LANE_WIDTH = 0.85f;

    private const float Instant = 0.001f;

    private readonly SortedDictionary<int, List<RunnerMotion>> _laneSnapshot = [];

    /// <summary>The same lanes, an instant later.</summary>
    public LaneSnapshot(LaneSnapshot previous) : this(previous.Time + Instant)
    {
        foreach (var (lane, runners) in previous._laneSnapshot) _laneSnapshot[lane] = [.. runners];
    }

    public float Time { get; set; } = time;

    /// <summary>The lanes in which somebody runs, from the rail outwards.</summary>
    public List<int> Lanes => [.. _laneSnapshot.Keys];

    public void Add(RunnerMotion runner, float xOffset) => Add(runner, (int)MathF.Round(xOffset / LANE_WIDTH));

    public void Add(RunnerMotion runner, int lane)
    {
        if (!_laneSnapshot.TryGetValue(lane, out var runners)) _laneSnapshot[lane] = runners = [];
        runners.Add(runner);
    }

    public void Move(RunnerMotion runner, int oldLane, int newLane)
    {
        var runners = GetHorsesInLane(oldLane);
        if (!runners.Remove(runner)) throw new InvalidOperationException("Horse is not in lane, but is being moved from it.");
        if (runners.Count == 0) _laneSnapshot.Remove(oldLane);
        Add(runner, newLane);
    }

    /// <summary>The runners of a lane, in a list that follows later moves; that of an empty lane stays empty.</summary>
    public List<RunnerMotion> GetHorsesInLane(int lane) => _laneSnapshot.GetValueOrDefault(lane) ?? [];

    public IEnumerable<(RunnerMotion Runner, CurveKey Key)> ToKeyframes() =>
        from lane in _laneSnapshot from runner in lane.Value select (runner, new CurveKey(Time, lane.Key * LANE_WIDTH));
}
