using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Where one runner is at any time: a smooth run that passes every furlong post at the server's time.</summary>
public sealed class RunnerMotion
{
    /// <summary>The room that a runner wants before it changes lanes; its body is less than half as long.</summary>
    public const float HORSE_LENGTH = 8;

    private readonly double[] _furlongTimes;

    public RunnerMotion(double[] furlongTimes)
    {
        _furlongTimes = furlongTimes;
        FinishTime = GetTimeUntilFurlongPost(furlongTimes.Length);
        DistanceAtTime = GenerateDistanceAtTimeCurve(furlongTimes);
    }

    public double FinishTime { get; }
    public int Furlongs => _furlongTimes.Length;

    /// <summary>The runner's distance by the time. It ends a furlong past the post; <see cref="DistanceAt"/> goes on.</summary>
    public Curve DistanceAtTime { get; }

    /// <summary>How far outside the path the runner is, by the time.</summary>
    public Curve XOffsetAtTime { get; set; } = new();

    /// <summary>The runner's distance at a time. Past the post it keeps the pace of its last furlong.</summary>
    public float DistanceAt(double time) => time < FinishTime
        ? DistanceAtTime.Evaluate((float)time)
        : (float)((Furlongs + (time - FinishTime) / _furlongTimes[^1]) * RacePath.FURLONG_DISTANCE);

    public RaceWaypoint PlaceAt(double time, RacePath path)
    {
        var point = path.GetPointAtDistance(DistanceAt(time));
        return new RaceWaypoint(point.Position + point.Right * XOffsetAtTime.Evaluate((float)time), Vector3.Normalize(point.Forward));
    }

    public bool IsBlocked(float time, RunnerMotion other) => other != this && MathF.Abs(GapTo(other, time)) < HORSE_LENGTH;

    /// <summary>Whether the runner is so close behind another that it is time to swing out.</summary>
    public bool CanPass(float time, RunnerMotion other) => other != this && GapTo(other, time) is > 0 and < HORSE_LENGTH / 2;

    public double GetTimeUntilFurlongPost(int post) => post <= Furlongs ? _furlongTimes.Take(post).Sum() : throw NeverReaches(post);

    /// <param name="index">Counted from 0.</param>
    public double GetFurlongTime(int index) => index < Furlongs ? _furlongTimes[index] : throw NeverReaches(index);

    private float GapTo(RunnerMotion other, float time) => other.DistanceAtTime.Evaluate(time) - DistanceAtTime.Evaluate(time);

    private static InvalidOperationException NeverReaches(int furlong) => new($"Horse never reaches furlong # {furlong}.");

    private static Curve GenerateDistanceAtTimeCurve(double[] times)
    {
        float getaway = SharedRandom.Range(0, 3), passed = 0;
        var curve = new Curve(new CurveKey(0, 0, OutTangent: getaway), new CurveKey((float)(times[0] / 2), RacePath.ToDistance(0.5f)));
        for (int i = 0; i < times.Length; i++) curve.Add(passed += (float)times[i], RacePath.ToDistance(i + 1));
        curve.Add(passed + (float)times[^1], RacePath.ToDistance(times.Length + 1));
        for (int i = 1; i < curve.Keys.Count - 1; i++) curve.Smooth(i);
        return curve;
    }
}
