/*
 * Fits the canvas into wide windows and checks the panel at the right, the free room beside it,
 * the camera's lens and what can be touched there. The canvas is static, so InWindow wraps each
 * check: it fits and finishes the glide first, and puts both back even when the check fails.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class WideWindowTests : InterfaceTest
{
    [Theory]
    [InlineData(640, 1136, 0, -320, 320)] // upright: the canvas is all there is
    [InlineData(1136, 1136, 248, -320, 320)] // not wide enough for a world
    [InlineData(2020, 1136, 1380, -1700, -320)]
    [InlineData(2715, 1136, 2075, -2395, -320)]
    public void ThePanelStandsAtTheRightAndLeavesTheRestFree(int width, int height, int panelLeft, float left, float right) => InWindow(width, height, () =>
    {
        Assert.Equal(panelLeft, Canvas.PixelArea.X);
        // Canvas coordinates start in the panel's middle. At 2020 the panel begins at 2020 - 640 =
        // 1380, so the free room reaches from -320 - 1380 = -1700 to -320.
        Assert.Equal((left, right), Canvas.FreeRoom);
        Assert.Equal(-320, Canvas.FromPointer(new Vector2(panelLeft, 0)).X, tolerance: 0.01);
    });

    [Fact]
    public void ItGlidesThereWhileTheWindowIsPulledWide() => InWindow(640, 1136, () =>
    {
        Canvas.Fit(new Vector2(2020, 1136), 1);
        Canvas.Glide(0.125);
        // The panel sets out from the middle, (2020 - 640) / 2 = 690, and has half of the
        // remaining 690 behind it.
        Assert.Equal(690 + 345, Canvas.PixelArea.X);
        Canvas.Glide(1);
        Assert.Equal(1380, Canvas.PixelArea.X);
    });

    /// <summary>The frame's middle lands in the middle of the free room, also where the picture is shown mirrored.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACameraFitsItsFrameIntoTheFreeRoom(bool isMirrored) => InWindow(2020, 1136, () =>
    {
        var camera = new Camera { Frame = new CameraFrame(0.1f, 0.2f, 1, 1), Target = new RenderTexture(2020, 1136) { IsShownMirrored = isMirrored } };
        new Node("Camera").AddComponent(camera);
        var (magnification, shift) = camera.Lens;
        Assert.Equal(2, magnification, tolerance: 0.001);
        // The middle of the free room is 320 left of the window's middle, measured here in half
        // heights of 568. A mirrored picture needs the opposite sign to end up in the same place.
        Assert.Equal(isMirrored ? 320 / 568f : -320 / 568f, shift.X + 0.1f * magnification, tolerance: 0.001);
        Assert.Equal(0, shift.Y + 0.2f * magnification, tolerance: 0.001);
    });

    [Fact]
    public void BesideThePanelOnlyTheWorldAndWhatCoversTheCanvasIsTouched() => InWindow(2020, 1136, () =>
    {
        var inputLock = Box(Root, 0, 0, Canvas.Size.X, Canvas.Size.Y);
        Box(Root, -500, 0, 900, 300, "Overhanging");
        // The point lies on the overhanging box, which was made later, but only a box that covers
        // the whole canvas also takes touches beside it.
        Assert.Equal(inputLock, HitTest.At(new Vector2(-800, 0)));

        var free = new Node("Free", Root, isInterface: true);
        (free.Rect!.AnchorMin, free.Rect.AnchorMax) = (Vector2.Zero, Vector2.One);
        free.AddComponent<FreeRoom>();
        var arrow = Box(free, 0, 0, 48, 48);
        // -1010 is the middle of the free room from -1700 to -320.
        Assert.Equal(arrow, HitTest.At(new Vector2(-1010, 0)));
    });

    private static void InWindow(int width, int height, Action check)
    {
        try
        {
            Canvas.Fit(new Vector2(width, height), 1);
            Canvas.Glide();
            check();
        }
        finally
        {
            Canvas.Fit(Canvas.Size, 1);
            Canvas.Glide();
        }
    }
}
