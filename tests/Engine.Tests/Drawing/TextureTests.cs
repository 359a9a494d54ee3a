/*
 * Checks that Texture survives encoding to PNG and decoding, that its average colour skips black
 * pixels, and that unreadable data still gives a texture. The round trip also proves that the
 * pixel array handed out can be collected and fetched anew.
 */
using System.Runtime.CompilerServices;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class TextureTests
{
    [Fact]
    public void PixelsSurviveAPngTopRowFirst()
    {
        Color32[] pixels = [new(255, 0, 0), new(0, 255, 0, 128), new(0, 0, 255), new(10, 20, 30, 1), new(0, 0, 0, 0), new(255, 255, 255)];
        var texture = Texture.Decode(new Texture(3, 2, pixels).EncodePng());
        Assert.Equal((3, 2), (texture.Width, texture.Height));

        var held = Compare(pixels, texture);
        GC.Collect();
        Assert.False(held.IsAlive, "A decoded texture keeps no pixels.");
        Compare(pixels, texture);

        // Inlined, the array could stay referenced from the test's own frame and outlive the
        // collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Compare(Color32[] wanted, Texture texture)
        {
            var found = texture.GetPixels();
            Assert.Equal(wanted, found);
            return new WeakReference(found);
        }
    }

    /// <summary>
    /// Two pixels count: (100 + 200) / 2 = 150, 100 / 2 = 50, and 15 / 2 is cut to 7.
    /// </summary>
    [Fact]
    public void TheAverageColourLeavesBlackPixelsOut() =>
        Assert.Equal(new Color32(150, 50, 7, 0), BkUtils.AverageColorFromTexture(new Texture(3, 1, [new(100, 100, 15), new(0, 0, 0), new(200, 0, 0)])));

    [Theory]
    [InlineData("")]
    [InlineData("<html>Not found</html>")]
    public void WhatIsNoPictureHasEightPixels(string data) =>
        Assert.Equal(8, Texture.Decode(System.Text.Encoding.UTF8.GetBytes(data)).Width);
}
