/*
 * Checks what moves with time: routines, fixed steps, the server clock, delayed calls and tweens.
 * Each test sets things up and then lets Frames run the game loop, at 60 frames a second unless
 * seconds are given, so durations are counted in frames. A time scale of zero stops tweens, while
 * delayed calls keep to real time. Worker is the component that owns the routines and counts the
 * fixed steps.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class TimeTests : EngineTest
{
    private sealed class Worker : Component
    {
        public int FixedSteps;
        /// <summary>
        /// Runs inside the step, so a test can change the game in the middle of one.
        /// </summary>
        public Action? Stepped;
        protected override void OnFixedStep()
        {
            FixedSteps++;
            Stepped?.Invoke();
        }
    }

    [Fact]
    public void RoutinesWaitForFramesTimeAndEachOtherAndCleanUpWhenStopped()
    {
        var worker = new Node("worker").AddComponent<Worker>();
        var log = new List<string>();

        IEnumerator<Wait?> Inner()
        {
            yield return Wait.Seconds(0.1);
            log.Add("inner");
        }
        IEnumerator<Wait?> Outer()
        {
            try
            {
                log.Add("start");
                yield return null;
                log.Add("frame");
                yield return worker.StartRoutine(Inner());
                log.Add("outer");
                yield return Wait.Seconds(double.PositiveInfinity);
            }
            finally { log.Add("finally"); }
        }

        // StartRoutine runs up to the first yield before it returns; the null yielded there then
        // waits one frame.
        var routine = worker.StartRoutine(Outer())!;
        Assert.Equal(["start"], log);
        Frames(1);
        Assert.Equal(["start", "frame"], log);
        Frames(20);
        Assert.Equal(["start", "frame", "inner", "outer"], log);
        // The routine is in an endless wait, so its finally block can run only because Stop ends
        // it, and it has run when Stop returns.
        routine.Stop();
        Assert.Equal("finally", log[^1]);
        Assert.False(routine.IsRunning);
    }

    [Fact]
    public void AFailureReachesTheWaitingRoutineAndIsLoggedOnce()
    {
        var worker = new Node("worker").AddComponent<Worker>();
        bool wentOn = false, cleanedUp = false;

        // Fails in its second step, when Waiting is already waiting for it.
        IEnumerator<Wait?> Failing() { yield return null; throw new InvalidOperationException("broken"); }
        IEnumerator<Wait?> Waiting()
        {
            try { yield return worker.StartRoutine(Failing()); wentOn = true; }
            finally { cleanedUp = true; }
        }

        worker.StartRoutine(Waiting());
        Frames(5);
        Assert.False(wentOn);
        Assert.True(cleanedUp);
        // The failure ends both routines but leaves one line, not one for each.
        Assert.Contains("broken", Assert.Single(TakeLog()));
    }

    [Theory]
    [InlineData(1, 50)]
    [InlineData(0.3, 50)]
    [InlineData(0, 0)]
    public void FixedStepsKeepTheirNumberPerRealSecondAtAnyTimeScale(double timeScale, int steps)
    {
        var worker = new Node("worker").AddComponent<Worker>();
        BkUtils.SetTimeScale(timeScale);
        // One real second. At a scale of 0.3 there are still 50 steps, so a step covers 0.02 real
        // seconds, or 0.006 of game time; at zero there are none.
        Frames(60);
        Assert.InRange(worker.FixedSteps, steps - 1, steps + 1);
    }

    [Fact]
    public void SlowMotionBeginsWithoutAJump()
    {
        var worker = new Node("worker").AddComponent<Worker>();
        // 0.019 s falls just short of the 0.02 s step. At 0.3 a step is 0.006 s of game time, so
        // this rest, left unscaled, would release three steps at once. Scaled along, it still
        // lacks 0.001 real seconds: 0.0195 gives no step, 0.0205 gives one.
        Frames(1, seconds: 0.019);
        BkUtils.SetTimeScale(0.3);
        Frames(1, seconds: 0.0005);
        Assert.Equal(0, worker.FixedSteps);
        Frames(1, seconds: 0.001);
        Assert.Equal(1, worker.FixedSteps);
    }

    [Fact]
    public void TheGameKeepsToTheServersClockAndForgivesTwoSeconds()
    {
        var device = new DateTime(2020, 1, 31, 12, 0, 0, DateTimeKind.Utc);
        Clock.UtcNow = () => device;
        BkDateTime.ClockSynchronizer = ClientClockSynchronizer.Instance;
        try
        {
            foreach (double ahead in (double[])[1.9, 2, -5])
            {
                BkDateTime.ClockSynchronizer.SyncTo(new BkDateTime(device.AddSeconds(ahead)));
                // 1.9 s is ignored, while 2 s and -5 s are taken over whole. The device's time
                // stands still here, so the difference can be compared exactly.
                Assert.Equal(ahead == 1.9 ? 0 : ahead, (BkDateTime.Now - BkDateTime.DeviceNow).TotalSeconds);
            }
        }
        finally
        {
            // Clock and synchronizer are static, so they must be put back even when an assertion
            // fails, or later tests would run on a stopped clock.
            Clock.UtcNow = () => DateTime.UtcNow;
            BkDateTime.ClockSynchronizer = new DefaultClockSynchronizer();
        }
    }

    [Fact]
    public void TheBatterySaverHalvesTheFramesUnlessItIsSwitchedOff()
    {
        // Without a stored value the saver is on; a value left from before would hide that, so it
        // goes first.
        Preferences.Delete(BkUtilsTime.BatterySaver);
        BkUtils.SetupBatterySaver();
        Assert.Equal((30, false, 0.03), (GameWindow.FramesPerSecond, GameWindow.SyncToScreen, Clock.FixedStep));
        Preferences.SetInt(BkUtilsTime.BatterySaver, 0);
        BkUtils.SetupBatterySaver();
        Assert.Equal((60, true, 0.02), (GameWindow.FramesPerSecond, GameWindow.SyncToScreen, Clock.FixedStep));
    }

    [Fact]
    public void APauseInsideAFixedStepLetsNoOtherFollow()
    {
        var worker = new Node("worker").AddComponent<Worker>();
        worker.Stepped = () => BkUtils.SetTimeScale(0);
        // The frame has room for 15 steps of 0.02 s. The first sets the scale to zero, and what is
        // left of the frame must be dropped.
        Frames(1, seconds: 0.3);
        Assert.Equal(1, worker.FixedSteps);
    }

    [Fact]
    public void DelayedCallsRunOnRealTimeInOrderWhileTweensStandStill()
    {
        var node = new Node("node");
        var calls = new List<int>();
        BkUtils.SetTimeScale(0);
        node.MoveXTo(10, 0.1);
        BkUtils.CallbackWithDelay(() => calls.Add(1), 0.5);
        BkUtils.CallbackWithDelay(() => calls.Add(2), 0.5);
        // Due first, yet cancelled before a frame runs, so 3 must not appear.
        BkUtils.CallbackWithDelay(() => calls.Add(3), 0).Cancel();
        // 40 frames are 0.67 s, past both delays of 0.5 s.
        Frames(40);
        Assert.Equal([1, 2], calls);
        Assert.Equal(0, node.LocalPosition.X);
    }

    [Fact]
    public void ATweenStartsFromWhereItsTargetIsAfterTheDelay()
    {
        var node = new Node("node");
        bool ended = false;
        node.MoveXTo(10, 0.1).After(0.1).OnEnd(() => ended = true);
        // Moved during the delay: the tween must start from here. One that had kept the 0 from its
        // creation could still be below 5 after 8 frames.
        node.LocalPosition = new Vector3(5, 0, 0);
        Frames(8);
        Assert.InRange(node.LocalPosition.X, 5, 10);
        Frames(10);
        Assert.Equal(10, node.LocalPosition.X);
        Assert.True(ended);
    }

    [Fact]
    public void TweensCanBeKilledCompletedAndRewoundAndDieWithTheirTarget()
    {
        int ends = 0;
        var nodes = Enumerable.Range(0, 4).Select(i => new Node($"{i}")).ToArray();
        var tweens = nodes.Select(node => node.MoveXTo(10, 1).Ease(Ease.Linear).OnEnd(() => ends++)).ToArray();
        Frames(30);
        // Half way, at about 5, each tween ends differently: Kill leaves the node there, Complete
        // jumps to 10, Rewind returns to 0, and Destroy takes the tween along. Complete alone
        // calls OnEnd, hence one end.
        tweens[0].Kill();
        tweens[1].Complete();
        tweens[2].Rewind();
        nodes[3].Destroy();
        Frames(60);
        Assert.InRange(nodes[0].LocalPosition.X, 4, 6);
        Assert.Equal(10, nodes[1].LocalPosition.X);
        Assert.Equal(0, nodes[2].LocalPosition.X);
        Assert.All(tweens, tween => Assert.False(tween.IsRunning));
        Assert.Equal(1, ends);
    }

    [Fact]
    public void AMotionWithoutLengthEndsInTheCallAndTellsAFrameLater()
    {
        var (now, later) = (new Node("now"), new Node("later"));
        var calls = new List<string>();
        // The node moves inside MoveXTo, but OnStart and OnEnd are attached after that, so their
        // calls have to wait for the next frame.
        now.MoveXTo(10, 0).OnStart(() => calls.Add("start")).OnEnd(() => calls.Add("end"));
        // NaN counts as no length, but the delay of 0.05 s, three frames, still holds.
        later.MoveXTo(10, double.NaN).After(0.05).OnEnd(() => calls.Add("later"));
        Assert.Equal((10, 0, 0), (now.LocalPosition.X, later.LocalPosition.X, calls.Count));

        Frames(1);
        Assert.Equal(["start", "end"], calls);
        Frames(5);
        Assert.Equal((10, "later"), (later.LocalPosition.X, calls[^1]));
    }

    [Theory]
    [InlineData(LoopKind.Restart, 2.5)]
    [InlineData(LoopKind.BackAndForth, 7.5)]
    [InlineData(LoopKind.AddUp, 12.5)]
    public void AMotionGoesOnInItsSecondRound(LoopKind kind, double place)
    {
        var node = new Node("node");
        node.MoveXTo(10, 1).Ease(Ease.Linear).Loop(kind: kind);
        // 75 frames are 1.25 s, a quarter into the second round: 2.5 from the start again, 10 -
        // 2.5 = 7.5 on the way back, or 10 + 2.5 = 12.5 when rounds add up.
        Frames(75);
        Assert.Equal(place, node.LocalPosition.X, 0.2);
    }

    [Fact]
    public void AFailingEndIsLoggedAndStopsNothingElse()
    {
        var node = new Node("node");
        var tween = node.MoveXTo(10, 1).OnEnd(() => throw new InvalidOperationException("broken"));
        tween.Complete();
        Assert.Equal((10, false), (node.LocalPosition.X, tween.IsRunning));
        Assert.Contains("broken", Assert.Single(TakeLog()));
    }

    [Fact]
    public void PunchesThatFollowFastLeaveTheScaleAsItWas()
    {
        var node = new Node("button");
        for (int i = 0; i < 6; i++)
        {
            // Odd rounds kill the running punch first, even ones start over it, three frames after
            // the last began. A punch that took the scale of that moment as its base would leave
            // the button misshapen.
            if (i % 2 == 1) node.KillTweens();
            BkUtils.PunchScale(node);
            Frames(3);
        }
        Frames(30);
        Assert.Equal(Vector3.One, node.LocalScale);
    }
}
