/*
 * Checks one behaviour of the 3D world per test: splines, triggers, capsules, the report on
 * cameras, motion between fixed steps and a follower. The spline and the capsule are plain
 * calculations, while the others advance the world frame by frame and then look at the nodes. A
 * test that provokes log entries must take them, or the base class fails it.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class WorldTests : EngineTest
{
    [Fact]
    public void ASplineRunsEvenlyRoundAndCloses()
    {
        var node = new Node("Path") { LocalPosition = new Vector3(10, 0, 0) };
        var spline = (Spline)node.AddComponent(new Spline { Points = [new(0, 0, 0), new(0, 0, 100), new(80, 0, 110), new(60, 0, -20)] });

        var steps = Enumerable.Range(0, 200).Select(i => Vector3.Distance(spline.PositionAt(i / 200f), spline.PositionAt((i + 1) / 200f))).ToList();
        // Equal shares of the way must be equally long although the points are unevenly spaced;
        // the longest and shortest step may differ by 3% of the average.
        Assert.InRange(steps.Max() - steps.Min(), 0, spline.Length / 200 * 0.03f);
        Assert.Equal(new Vector3(10, 0, 0), spline.PositionAt(0));
        Assert.True(Vector3.Distance(spline.PositionAt(0), spline.PositionAt(1)) < 0.01f);
    }

    [Fact]
    public void ATriggerNoticesEachRunnerOnceWhenItEnters()
    {
        var entered = new List<string>();
        // The box reaches from Z 18 to 22. The runners go 1 per frame from 0 to 40, so they are
        // inside for several frames but may count only once.
        var box = (TriggerBox)new Node("Wire") { LocalPosition = new Vector3(0, 0, 20) }.AddComponent(new TriggerBox { Size = new Vector3(10, 4, 4) });
        box.Entered += collider => entered.Add(collider.Node.Name);
        var runners = ((string[])["a", "b"]).Select(name => new Node(name)).ToList();
        foreach (var runner in runners) runner.AddComponent<Collider>();

        for (int i = 0; i < 40; i++)
        {
            foreach (var runner in runners) runner.Position += new Vector3(0, 0, 1);
            GameLoop.Frame(0.02);
        }
        Assert.Equal(["a", "b"], entered);

        // Runner b now leaps back over the box and forward again, each time in one frame and
        // without a stop inside. Neither leap may count as entering.
        runners[1].Position = Vector3.Zero;
        GameLoop.Frame(0.02);
        runners[1].Position = new Vector3(0, 0, 40);
        GameLoop.Frame(0.02);
        Assert.Equal(2, entered.Count);
    }

    [Fact]
    public void ACapsuleFollowsItsNodeAndTurnsIntoABall()
    {
        var node = new Node("Horse") { LocalPosition = new Vector3(0, 1, 0), LocalEulerAngles = new Vector3(0, 90, 0), LocalScale = new Vector3(1, 2, -3) };
        // Direction 2 is the Z axis. The radius takes the larger scale across, 0.5 * 2 = 1, and
        // the height the size of the scale along, 4 * 3 = 12. The ends lie 12 / 2 - 1 = 5 from the
        // centre, and the turn by 90 degrees lays them along X.
        new Capsule(node, Vector3.Zero, 0.5f, 4, Direction: 2).ToWorldSpaceCapsule(out var nose, out var tail, out float radius);
        Assert.Equal(1, radius);
        Assert.Equal(0, Vector3.Distance(new Vector3(5, 1, 0), nose) + Vector3.Distance(new Vector3(-5, 1, 0), tail), 0.001f);

        // A height below twice the radius leaves no straight part; 0.5 - 1 would be negative, so
        // both ends must fall on the centre.
        new Capsule(new Node("Ball"), Vector3.One, Radius: 1, Height: 1).ToWorldSpaceCapsule(out nose, out tail, out _);
        Assert.Equal((Vector3.One, Vector3.One), (nose, tail));
    }

    [Fact]
    public void EachSetOfCamerasThatDrawTogetherIsReportedOnce()
    {
        foreach (string name in (string[])["A", "B"]) new Node(name).AddComponent<Camera>();
        var third = new Node("C").AddComponent<Camera>();
        third.Enabled = false;
        BkOptimizationHelper.Instance.DoCameraChecks();
        Frames(30);
        third.Enabled = true;
        Frames(30);
        const string Start = "[OPTIMIZATION] Multiple Cameras Enabled at once: ";
        // Thirty frames with the same set give one entry, and a new set gives another. Taking them
        // here also keeps the base class from failing the test.
        Assert.Equal([Start + "A + B + ", Start + "A + B + C + "], TakeLog());
    }

    [Fact]
    public void WhatMovesOnFixedStepsIsDrawnBetweenThem()
    {
        var runner = new Node("Runner");
        runner.AddComponent<Stepper>();
        runner.AddComponent<SteppedMotion>();
        // 0.05 s holds two and a half fixed steps. The true place is Z = 2, and the drawn one lies
        // halfway between steps 1 and 2, at 1.5.
        Frames(1, 0.05);
        SteppedMotion.ShowWays();
        Assert.Equal(1.5f, runner.LocalPosition.Z, 0.001f);
        SteppedMotion.ShowTruePlaces();
        Assert.Equal(2, runner.LocalPosition.Z);

        // A place set from outside is shown as it is, not blended with the way from the last step.
        runner.LocalPosition = new Vector3(0, 0, 100);
        SteppedMotion.ShowWays();
        Assert.Equal(100, runner.LocalPosition.Z);
    }

    private sealed class Stepper : Component
    {
        protected override void OnFixedStep() => Node.LocalPosition += Vector3.UnitZ;
    }

    [Fact]
    public void AFollowerTurnsToItsTargetAndGoesOnWithoutAJump()
    {
        var target = new Node("Target") { LocalPosition = new Vector3(10, 0, 0) };
        var node = new Node("Camera");
        var follower = (LookAtFollower)node.AddComponent(new LookAtFollower { Target = target, FollowSpeed = 0.3f });
        Frames(100, 0.03);
        Assert.Equal(90, node.EulerAngles.Y, 0.5);

        follower.Enabled = false;
        node.LocalEulerAngles = new Vector3(0, 45, 0);
        follower.Enabled = true;
        // So short a frame leaves no time to turn, so the follower must start from the 45 degrees
        // it finds and not from the 90 it had before.
        GameLoop.Frame(0.001);
        Assert.Equal(45, node.EulerAngles.Y, 0.5);

        follower.RotationRange = new Vector2(360, 60);
        Frames(100, 0.03);
        // A range of 60 allows 30 to either side, so the target at 90 is out of reach.
        Assert.Equal(30, node.EulerAngles.Y, 0.5);
    }
}
