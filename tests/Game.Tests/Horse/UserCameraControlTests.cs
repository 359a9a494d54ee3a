/*
 * Checks that dragging across the screen turns a pivot, which coasts after the release, comes to
 * rest and keeps to a given range. DragLeft feeds the input system a press, moves and a release,
 * with a frame after each, and Frames moves the clock and the game loop on together.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class UserCameraControlTests : IDisposable
{
    private readonly Node _pivot;
    private readonly BkUserCameraControl _control;
    private DateTime _now = new(2026, 1, 1);

    public UserCameraControlTests()
    {
        NewProcess.Begin();
        // The control may measure time by the clock or by frames, so both are moved by the same
        // 0.02 seconds.
        Clock.UtcNow = () => _now;
        var root = new Node("Root", null, isInterface: true);
        // The area covers the whole canvas, so that the press at its origin lands on it.
        root.Rect!.Size = Canvas.Size;
        root.AddComponent(new Panel());
        _control = root.AddComponent<BkUserCameraControl>();
        _pivot = new Node("Pivot");
    }

    public void Dispose() => GameLoop.Reset();

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            _now = _now.AddSeconds(0.02);
            GameLoop.Frame(0.02);
        }
    }

    private void DragLeft(float length, int steps)
    {
        InputSystem.InjectPress(Vector2.Zero);
        // The press gets a frame of its own, so that the moves after it count as a drag.
        Frames(1);
        for (int i = 1; i <= steps; i++)
        {
            // Equal parts: 200 in 20 steps moves 10 a frame. A negative length drags to the right.
            InputSystem.InjectMove(new Vector2(-length * i / steps, 0));
            Frames(1);
        }
        InputSystem.InjectRelease();
        Frames(1);
    }

    [Fact]
    public void ADragSwingsThePivotWhichCoastsAndComesToRest()
    {
        _control.Initialize(_pivot, null, shouldClamp: false, 0, 0, shouldActivate: true);
        DragLeft(200, 20);
        // Turn gives a signed difference, so a small turn to the left is below zero even if the
        // angle reads as 359.
        float atRelease = Angles.Turn(0, _pivot.EulerAngles.Y);
        Assert.True(atRelease < -1, $"The pivot turned by {atRelease} degrees.");

        Frames(10);
        Assert.True(Angles.Turn(atRelease, _pivot.EulerAngles.Y) < -0.1f, "It does not coast.");
        // Eight seconds for the swing to die out, after which the heading must not change at all
        // in another second.
        Frames(400);
        float atRest = _pivot.EulerAngles.Y;
        Frames(50);
        Assert.Equal(atRest, _pivot.EulerAngles.Y);

        _control.Deactivate();
        DragLeft(200, 20);
        Assert.Equal(atRest, _pivot.EulerAngles.Y);
    }

    [Fact]
    public void TheHeadingStaysInItsRange()
    {
        _pivot.LocalEulerAngles = new Vector3(0, 70, 0);
        _control.Initialize(_pivot, null, shouldClamp: true, 40, 80, shouldActivate: true);
        // Dragging right raises the heading from 70 to its upper limit, and the long drag left
        // takes it to the lower one. The frames after each drag show that coasting doesn't carry
        // it past either.
        DragLeft(-400, 20);
        Frames(50);
        Assert.Equal(80, _pivot.EulerAngles.Y, 0.01);
        DragLeft(2000, 60);
        Frames(50);
        Assert.Equal(40, _pivot.EulerAngles.Y, 0.01);
    }
}
