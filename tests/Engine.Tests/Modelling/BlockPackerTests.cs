/*
 * Packs a 64 by 64 picture with BlockPacker and decodes its largest level again in Unpack, pixel
 * by pixel, allowing a colour distance of 5 on the scale of 0 to 255.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public class BlockPackerTests
{
    [Fact]
    public void PackedColoursComeBackAlmostUnchanged()
    {
        var pixels = new Color32[64 * 64];
        for (int i = 0; i < pixels.Length; i++)
        {
            // Brown with a slow change of light, as on a coat.
            float light = 0.7f + 0.3f * MathF.Sin(i % 64 * 0.15f) * MathF.Cos(i / 64 * 0.11f);
            pixels[i] = new Color(0.41f * light, 0.23f * light, 0.16f * light);
        }
        using var packed = BlockPacker.Pack(pixels, 64, 64);
        var blocks = packed.Memory.Span;

        // A block of 4 by 4 pixels takes 16 bytes, so a level takes one byte per pixel. The levels
        // of 4, 2 and 1 pixels still need a whole block each, hence 3 * 16.
        Assert.Equal((64 * 64) + (32 * 32) + (16 * 16) + (8 * 8) + (3 * 16), blocks.Length);
        for (int i = 0; i < pixels.Length; i++)
        {
            // Pixel 70 is row 1, column 6: it lies in block 1, at byte 16, and is pixel 1 * 4 + 2
            // = 6 there.
            Vector3 seen = Unpack(blocks.Slice((i / 64 / 4 * 16 + i % 64 / 4) * 16, 16), i / 64 % 4 * 4 + i % 4);
            Assert.InRange((seen - new Vector3(pixels[i].R, pixels[i].G, pixels[i].B)).Length(), 0, 5);
        }
    }

    /// <summary>What the graphics card and the shader make of one pixel.</summary>
    private static Vector3 Unpack(ReadOnlySpan<byte> block, int pixel)
    {
        ulong choices = 0;
        for (int i = 0; i < 6; i++) choices |= (ulong)block[2 + i] << (i * 8);
        int choice = (int)(choices >> (pixel * 3) & 7);
        // Choices 2 to 7 step from the first end to the second: 2 gives 6/7 of the first, 7 only
        // 1/7.
        float bright = choice switch { 0 => block[0], 1 => block[1], _ => ((8 - choice) * block[0] + (choice - 1) * block[1]) / 7f };

        Vector3 first = Ends(BitConverter.ToUInt16(block[8..])), last = Ends(BitConverter.ToUInt16(block[10..]));
        float share = (BitConverter.ToUInt32(block[12..]) >> (pixel * 2) & 3) switch { 0 => 0, 1 => 1, 2 => 1 / 3f, _ => 2 / 3f };
        Vector3 tint = Vector3.Lerp(first, last, share);
        // Blue carries the scale of the other two: a stored 8 gives factor 2, so a red of 148
        // means orange 10.
        float factor = tint.Z * 31 / 8 + 1, orange = (tint.X * 255 - 128) / factor, green = (tint.Y * 255 - 128) / factor;
        return new Vector3(bright - green + orange, bright + green, bright - green - orange);
    }

    private static Vector3 Ends(ushort color) => new((color >> 11) / 31f, (color >> 5 & 63) / 63f, (color & 31) / 31f);
}
