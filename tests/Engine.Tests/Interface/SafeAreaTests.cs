/*
 * Fits the static canvas to a window, reserves insets and checks where the picture and the pointer
 * land; the finally block clears the insets before refitting, so later tests find the plain
 * canvas.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class SafeAreaTests : EngineTest
{
    [Theory]
    [InlineData(640, 1136, 120, 16, 107, 1015)]
    [InlineData(1920, 636, 0, 136, 0, 568)]
    [InlineData(1125, 2436, 48, 68, 202, 1997)]
    public void TheCanvasLeavesTheInsetsFreeAndThePointerFollows(int width, int height, float top, float bottom, int canvasTop, int canvasHeight)
    {
        try
        {
            Canvas.Fit(new Vector2(width, height), 1);
            Canvas.SafeInsets = (top, bottom);

            // In the third row the width decides the height: 1125 × 1136 / 640 ≈ 1997.
            Assert.InRange(Canvas.PixelArea.Y, canvasTop - 1, canvasTop + 1);
            Assert.Equal(canvasHeight, Canvas.PixelArea.Height);
            Assert.Equal(Canvas.Size.Y / 2, Canvas.FromPointer(new Vector2(width / 2f, canvasTop)).Y, tolerance: 2);
        }
        finally
        {
            Canvas.SafeInsets = default;
            Canvas.Fit(Canvas.Size, 1);
        }
    }
}
