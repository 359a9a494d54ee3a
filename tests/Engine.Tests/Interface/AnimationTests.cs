/*
 * Checks timelines, keyboard focus, delayed calls and the immediate menu on a canvas without a
 * window. Time moves only through Frames, directly or by way of Play and Tap, so states and delays
 * can be counted in steps of 0.1 seconds. Input is injected first and handled as frames run.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class AnimationTests : InterfaceTest
{
    [Fact]
    public void ATimelineRunsItsStatesTweensAndEvents()
    {
        var node = Box(Root, 50, 0, 10, 10);
        var tween = new LayoutTween { State = "open", From = Vector3.Zero, Seconds = 0.5f, Ease = Ease.Linear };
        node.AddComponent(tween);
        var log = new List<string>();
        var timeline = new Timeline
        {
            States = [TimelineState.Parse("idle"), TimelineState.Parse("open 1 pass"), TimelineState.Parse("pass 0 shown"), TimelineState.Parse("shown 0.5")],
            Triggers = [TimelineTrigger.Parse("shouldPlay open")],
            Events = [TimelineEvent.Parse("open 0 start"), TimelineEvent.Parse("open 0.5 reveal")],
        };
        timeline.OnEvent += log.Add;
        timeline.OnEnd += () => log.Add("end");
        Root.AddComponent(timeline);

        Frames(10, 0.1);
        Assert.Equal(("idle", 50f), (timeline.CurrentState, node.LocalPosition.X));
        timeline.SetTrigger("shouldPlay");
        // The trigger places the node at the tween's start at once, before another frame runs.
        Assert.Equal(0, node.LocalPosition.X);
        Frames(4, 0.1);
        // After 0.4 seconds of a linear 0.5 the node is near 40; the bounds leave room for a
        // frame's difference.
        Assert.InRange(node.LocalPosition.X, 20, 45);
        Assert.Equal(["start"], log);
        Frames(12, 0.1);
        // 1.6 seconds in, "open" and the zero-length "pass" are over. "shown" has no successor and
        // remains the current state after its time.
        Assert.Equal(("shown", 50f), (timeline.CurrentState, node.LocalPosition.X));
        Frames(10, 0.1);
        timeline.Play("open");
        Assert.Equal(["start", "reveal", "end", "start"], log);

        Frames(2, 0.1);
        timeline.Play("idle");
        var left = node.LocalPosition;
        Frames(5, 0.1);
        // Leaving "open" halfway stops the tween where it is; the node neither finishes nor jumps
        // back.
        Assert.Equal(left, node.LocalPosition);
    }

    [Fact]
    public void TabPassesOverWhatLiesBesideTheCanvas()
    {
        // Places count from the middle, so a full canvas width to the right lies outside. It comes
        // first in the tree, so Tab would reach it if it were not skipped.
        Box(Root, Canvas.Size.X, 0, 100, 100).AddComponent<Button>();
        var seen = Box(Root, 0, 0, 100, 100).AddComponent<Button>();
        InputSystem.InjectKey(Key.Tab);
        Play();
        Assert.Same(seen, Focus.Current);
    }

    [Fact]
    public void AnUnscaledCallComesInAPauseButNotAfterItsComponent()
    {
        var (staying, going) = (Root.AddComponent<Mask>(), Box(Root, 0, 0, 1, 1).AddComponent<Mask>());
        var heard = new List<string>();
        Clock.TimeScale = 0;
        staying.CallAfterUnscaled(0.2, () => heard.Add("staying"));
        going.CallAfterUnscaled(0.2, () => heard.Add("going"));
        // Destroying the node before the delay is over has to cancel its call.
        going.Node.Destroy();
        Frames(4, 0.1);
        Assert.Equal(["staying"], heard);
    }

    [Fact]
    public void AnImmediateMenuAnswersOnceAndLiesAboveEverything()
    {
        int pressed = 0;
        Action menu = () =>
        {
            ImmediateGui.BeginGroup(10, 20);
            ImmediateGui.Box(0, 0, 600, 200, "Debug HUD");
            if (ImmediateGui.Button(0, 10, 100, 60, "<<< Back")) pressed++;
            ImmediateGui.EndGroup();
        };
        ImmediateGui.Pass += menu;
        Frames(1);
        // This covers the whole canvas and is created after the menu, yet the tap must reach the
        // menu.
        Box(Root, 0, 0, 640, 1136, "Lock");
        // The menu counts from the top left, the canvas from its middle with Y upwards. This point
        // is 60 in and 60 down, inside the button that spans 10 to 110 and 30 to 90.
        Tap(new Vector2(-320 + 60, 568 - 60));
        Frames(3);
        ImmediateGui.Pass -= menu;
        // The menu goes away only with a frame that runs without it; after that the hit test finds
        // the node below.
        Frames(1);
        Assert.Equal(1, pressed);
        Assert.Equal("Lock", HitTest.At(new Vector2(-320 + 60, 568 - 60))!.Name);
    }
}
