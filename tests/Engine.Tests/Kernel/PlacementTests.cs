/*
 * Checks how nodes, interface rectangles and curves compute their places and values. A node's
 * world place follows from its local values and its parent's; a rectangle's size follows from the
 * canvas, its anchors and its offsets, and must change as soon as the canvas does. Angles are in
 * degrees.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class PlacementTests : EngineTest
{
    [Theory]
    [InlineData(10, 20, 30)]
    [InlineData(350, 269, 5)]
    [InlineData(90, 45, 0)]
    public void AnglesReadBackAsWritten(float pitch, float yaw, float roll)
    {
        var node = new Node("node") { LocalEulerAngles = new Vector3(pitch, yaw, roll) };
        var read = node.LocalEulerAngles;
        Assert.Equal(0, Angles.Turn(pitch, read.X), 0.05f);
        Assert.Equal(0, Angles.Turn(yaw, read.Y), 0.05f);
        Assert.Equal(0, Angles.Turn(roll, read.Z), 0.05f);
    }

    [Fact]
    public void APositiveYawTurnsClockwiseSeenFromAbove()
    {
        var node = new Node("node") { LocalEulerAngles = new Vector3(0, -90, 0) };
        // A yaw of -90 points Forward at -X, so a positive one turns it towards +X.
        Assert.Equal(-1, node.Forward.X, 0.001f);
    }

    [Fact]
    public void ANewParentCanKeepThePlaceInTheWorld()
    {
        var parent = new Node("parent") { LocalPosition = new Vector3(5, 0, 0), LocalEulerAngles = new Vector3(0, 90, 0), LocalScale = new Vector3(2) };
        var node = new Node("node") { LocalPosition = new Vector3(1, 2, 3) };
        // The parent is moved, turned and doubled in scale, so keeping the world place needs new
        // local values; TakeParent instead sets the local position to zero.
        node.SetParent(parent, Placement.KeepWorld);
        Assert.Equal(0, Vector3.Distance(new Vector3(1, 2, 3), node.Position), 0.001f);
        node.SetParent(new Node("other"), Placement.TakeParent);
        Assert.Equal(Vector3.Zero, node.LocalPosition);
    }

    [Fact]
    public void RectanglesFollowTheirAnchors()
    {
        var canvas = new Node("canvas", null, isInterface: true);
        canvas.Rect!.Size = new Vector2(640, 1136);
        var bar = new Node("bar", canvas, isInterface: true).Rect!;
        (bar.AnchorMin, bar.AnchorMax, bar.Pivot) = (new Vector2(0, 1), Vector2.One, new Vector2(0.5f, 1));
        (bar.OffsetMin, bar.OffsetMax) = (new Vector2(16, -80), new Vector2(-16, -20));

        // Width is 640 - 16 - 16 = 608. Both vertical anchors lie on the top edge, so the height
        // is the difference of the offsets, -20 - (-80) = 60, and the middle lies 50 below the
        // top, which is at 1136 / 2 = 568.
        Assert.Equal(new Vector2(608, 60), bar.Size);
        Assert.Equal(new Vector2(0, 568 - 50), bar.WorldCenter);
        canvas.Rect.Size = new Vector2(800, 1136);
        Assert.Equal(768, bar.Width);

        bar.Node.LocalPosition += new Vector3(10, 0, 0);
        Assert.Equal(10, bar.AnchoredPosition.X);
        BkUtils.StretchToMax(bar);
        Assert.Equal(new Vector2(800, 0), bar.Size);
    }

    [Fact]
    public void ASmoothedCurveKeepsRising()
    {
        var curve = new Curve();
        // The keys come out of order, so smoothing by index and evaluating depend on the curve
        // sorting them by time.
        foreach (var (time, value) in new[] { (2f, 30f), (0f, 0f), (1f, 10f), (3f, 31f) }) curve.Add(time, value);
        for (int i = 0; i < 4; i++) curve.Smooth(i);
        Assert.Equal(10, curve.Evaluate(1), 0.001f);
        // Past the last key, at 3, its value holds.
        Assert.Equal(31, curve.Evaluate(99));
        Assert.True(curve.Evaluate(0.5f) > 0);
    }
}
