using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.Tests;

/// <summary>Path, motion, lanes and splits, without a node.</summary>
public class ReplayTests(Xunit.Abstractions.ITestOutputHelper output) : PlayerTest
{
    private const float BodyLength = 3.55f, BodyWidth = 0.76f, StirrupWidth = 1, SaddleLength = 1.5f, StallWidth = 1.7f;

    private readonly RacePath _path = new(share => CoursePlan.PathPoint(share * CoursePlan.Lap));

    [Theory]
    [InlineData(4, 148, 0, 31)]
    [InlineData(5, 148, -100, -94)]
    [InlineData(6, 148, -235, -185)]
    [InlineData(7, 148, -450, -195)]
    [InlineData(8, -147, 0, 63)]
    [InlineData(9, -147, 210, 48)]
    [InlineData(10, -147, 280, -108)]
    [InlineData(11, 148, 180, 140)]
    [InlineData(12, 148, 0, 94)]
    [InlineData(16, -147, 0, 126)]
    [InlineData(19, 148, 180, 203)]
    public void EveryRaceEndsOnTheFrontStraight(int furlongs, float startX, float startZ, float finishZ)
    {
        _path.PrepareRace(furlongs);
        Assert.InRange(Vector3.Distance(new(startX, 0, startZ), _path.GetPointAtDistance(0).Position), 0, 1);
        Assert.InRange(Vector3.Distance(new(-147, 0, finishZ), _path.GetPointAtDistance(RacePath.ToDistance(furlongs)).Position), 0, 1.5);
        Assert.Equal((0, furlongs - 1, 1f), (_path.GetFurlongForDistance(-5), _path.GetFurlongForDistance(9999), _path.GetPercentComplete(9999)));
    }

    [Fact]
    public void WhatCannotBeRunIsRefused()
    {
        Assert.Throws<InvalidOperationException>(() => _path.GetPointAtDistance(0));
        Assert.Throws<ArgumentOutOfRangeException>(() => _path.PrepareRace(-1));
        Assert.Equal("Horse never reaches furlong # 3.",
            Assert.Throws<InvalidOperationException>(() => new RunnerMotion([12, 11]).GetTimeUntilFurlongPost(3)).Message);
    }

    [Fact]
    public void PastThePostARunnerKeepsItsLastPace() => Assert.Equal(958.375f, new RunnerMotion([12, 11, 11, 12]).DistanceAt(49));

    /// <summary>One step of two runners, of which the second is that far behind.</summary>
    [Theory]
    [InlineData(3, 3, 20, 2, 2)]
    [InlineData(2, 2, 6, 1, 1)]
    [InlineData(2, 2, 3, 1, 2)]
    [InlineData(1, 2, 7.9, 1, 2)]
    [InlineData(1, 2, 8.1, 1, 1)]
    [InlineData(1, 1, 4.1, 1, 1)]
    public void RunnersDriftToTheRailAndSwingOutToPass(int firstLane, int secondLane, double gap, int firstThen, int secondThen)
    {
        // Both do a furlong in 11.275 s, 20 units a second, once they are under way.
        RunnerMotion first = new([12, .. Enumerable.Repeat(11.275, 5)]), second = new([12 + gap / 20, .. Enumerable.Repeat(11.275, 5)]);
        var map = new LaneMap();
        map.Add(40).Add(first, firstLane);
        map.End.Add(second, secondLane * LaneSnapshot.LANE_WIDTH);
        map.CheckForUpdates();
        Assert.Contains(first, map.End.GetHorsesInLane(firstThen));
        Assert.Contains(second, map.End.GetHorsesInLane(secondThen));
    }

    [Fact]
    public void ALoneRunnerTakesALaneEveryTwoSecondsAsItsRiderPlans()
    {
        RunnerMotion alone = new([12, .. Enumerable.Repeat(11.275, 5)]);
        LaneMap.Steer([(alone, 24 * LaneSnapshot.LANE_WIDTH)]);
        Assert.Equal(12 * LaneSnapshot.LANE_WIDTH, alone.XOffsetAtTime.Evaluate(24), 0.3f);
    }

    [Fact]
    public void TheReplayTellsTheTruthAndNobodyRunsThroughAnybody()
    {
        SharedRandom.Seed(1);
        int moments = 0, overlaps = 0;
        for (int seed = 0; seed < 200; seed++)
        {
            int furlongs = 4 + seed % 9;
            var race = TrialRace.Run(new RaceConditions { Distance = furlongs }, seed);
            _path.PrepareRace(furlongs);
            List<(RunnerMotion Runner, float Stall)> field =
                [.. race.Results.Select(entry => (new RunnerMotion(entry.Result.FurlongTimes), entry.Entrant.PostPosition * StallWidth))];
            LaneMap.Steer(field);
            RunnerMotion[] runners = [.. field.Select(entry => entry.Runner)];

            foreach (var (place, (runner, stall)) in field.Index())
            {
                Assert.Equal(stall, runner.XOffsetAtTime.Evaluate(1), 0.01f);
                for (int post = 1; post <= furlongs; post++)
                    Assert.Equal(RacePath.ToDistance(post), runner.DistanceAt(race.Results[place].Result.FurlongTimes[..post].Sum()), 0.01f);
                double finish = race.Results[place].Result.FinishTime;
                Assert.Equal(race.Results[place].Result.FinishPosition - 1, (uint)runners.Count(other => other.DistanceAt(finish) > runner.DistanceAt(finish)));
            }
            for (double time = 0; time < runners[^1].FinishTime + 10; time += 0.13, moments++)
            {
                AssertOnTrack(runners, time, furlongs);
                if (AnyOverlap(runners, time)) overlaps++;
            }
        }
        output.WriteLine($"Bodies overlap in {overlaps} of {moments} moments.");
        Assert.InRange(overlaps / (double)moments, 0, 0.002);
    }

    [Theory]
    [InlineData(5, "1 1/4|2 1/2|2 Finish")]
    [InlineData(9, "1 1/4|2 1/2|3 3/4|4 1 MILE|4 Finish")]
    [InlineData(12, "1 1/4|2 1/2|3 3/4|4 1 MILE|5 1 1/4|6 Finish")]
    public void ASplitCountsTheQuarterMiles(int furlongs, string expected)
    {
        BkLoc.Init();
        BkLoc.LoadLanguageAssets(BkLoc.Language.English);
        var splits = new SplitTimeAnalyzer(TrialRace.Run(new RaceConditions { Distance = furlongs })).Splits;
        Assert.Equal(expected, string.Join('|', splits.Select(split => $"{split.Number} {split.Fraction}")), ignoreCase: true);
    }

    [Fact]
    public void ASplitNamesWhoWasFirstThere()
    {
        BkLoc.Init();
        var board = new SplitTimeAnalyzer(5, [("Closer", [13, 12, 12, 11, 11]), ("Leader", [12, 11, 12, 13, 12])]);
        Assert.Equal([("Leader", 23, 23), ("Closer", 23, 48), ("Closer", 11, 59)],
            board.Splits.Select(split => (split.HorseName, split.SplitTime, split.TimePassed)));
        Assert.Equal((1, 2), (board.GetSplitsKnownAtTime(48).Count, board.GetSplitsKnownAtTime(48.01).Count));
    }

    /// <summary>Forwards, between the rails, and at ten furlongs past the gate that is parked beside the last turn.</summary>
    private void AssertOnTrack(RunnerMotion[] runners, double time, int furlongs)
    {
        foreach (var runner in runners)
        {
            Assert.True(runner.DistanceAt(time + 0.02) >= runner.DistanceAt(time));
            Assert.InRange(runner.XOffsetAtTime.Evaluate((float)time), CoursePlan.InnerRail + BodyWidth, CoursePlan.OuterRail - BodyWidth);
            if (furlongs == 10 && time > 20) Assert.False(runner.PlaceAt(time, _path).Position is { X: > -138.75f and < -117, Z: > 277 and < 282.3f });
        }
    }

    private bool AnyOverlap(RunnerMotion[] runners, double time)
    {
        var places = Array.ConvertAll(runners, runner => runner.PlaceAt(time, _path));
        for (int a = 0; a < places.Length; a++)
            for (int b = 0; b < a; b++)
            {
                var way = places[b].Position - places[a].Position;
                float ahead = MathF.Abs(Vector3.Dot(way, places[a].Forward)), aside = MathF.Abs(Vector3.Dot(way, places[a].Right));
                if (ahead < BodyLength && aside < (ahead < SaddleLength ? StirrupWidth : BodyWidth)) return true;
            }
        return false;
    }
}
