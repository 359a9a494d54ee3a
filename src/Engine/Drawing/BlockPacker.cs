/*
 * Turns a picture into a chain of block-compressed levels. Pack alternates between PackLevel,
 * which encodes one size, and Halve, which makes the next. For each block, PackBlock takes two end
 * colours from EndColors, rounds them to 16 bits and gives each pixel the nearest of four steps
 * between them. Rows run in parallel without locks, since each writes only its own part of the
 * result.
 */
using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// Packs opaque pictures into the blocks that every graphics card reads directly: 4 x 4 pixels in eight bytes,
/// two colours and a choice of four steps between them for each pixel.
/// </summary>
public static class BlockPacker
{
    /// <summary>The picture and all its smaller versions down to a single pixel, one after another, as the card expects them.</summary>
    public static (byte[] Blocks, int Levels) Pack(Color32[] pixels, int width, int height)
    {
        // An 8 x 4 picture gives 8 x 4, 4 x 2, 2 x 1 and 1 x 1: four levels of 2, 1, 1 and 1
        // blocks, 40 bytes in all.
        var levels = new List<byte[]>();
        while (true)
        {
            levels.Add(PackLevel(pixels, width, height));
            if (width == 1 && height == 1) break;
            pixels = Halve(pixels, width, height);
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        return ([.. levels.SelectMany(level => level)], levels.Count);
    }

    private static byte[] PackLevel(Color32[] pixels, int width, int height)
    {
        // Rounds up, so that a width of 5 takes two blocks.
        int across = (width + 3) / 4, down = (height + 3) / 4;
        var blocks = new byte[across * down * 8];
        Parallel.For(0, down, row =>
        {
            Span<Vector3> colors = stackalloc Vector3[16];
            for (int column = 0; column < across; column++)
            {
                for (int i = 0; i < 16; i++)
                {
                    // Past the right or bottom edge the last pixel repeats, which fills a block
                    // without bringing in a foreign colour.
                    var pixel = pixels[Math.Min(row * 4 + i / 4, height - 1) * width + Math.Min(column * 4 + i % 4, width - 1)];
                    colors[i] = new Vector3(pixel.R, pixel.G, pixel.B);
                }
                PackBlock(colors, blocks.AsSpan((row * across + column) * 8, 8));
            }
        });
        return blocks;
    }

    private static void PackBlock(ReadOnlySpan<Vector3> colors, Span<byte> block)
    {
        var (high, low) = EndColors(colors);
        ushort first = Pack565(high), second = Pack565(low);
        // The order of the two numbers selects the mode: only with the first one greater does the
        // card mix two colours between them. Otherwise choice 3 would not be a colour on the line.
        if (first < second) (first, second) = (second, first);
        // Measured against the rounded colours, because those are what the card will show.
        Vector3 from = Unpack565(first), to = Unpack565(second), line = to - from;
        uint choices = 0;
        // Equal ends leave every choice at 0, the first colour, and would make the scale below a
        // division by zero.
        if (first != second)
        {
            float scale = 3 / line.LengthSquared();
            for (int i = 0; i < 16; i++)
            {
                // A pixel 40% of the way along gives 0.4 * 3 = 1.2, so step 1, which is stored as
                // choice 2.
                int step = Math.Clamp((int)MathF.Round(Vector3.Dot(colors[i] - from, line) * scale), 0, 3);
                // The card's order is first, second, a third of the way, two thirds.
                uint choice = step switch { 0 => 0u, 1 => 2u, 2 => 3u, _ => 1u };
                choices |= choice << (i * 2);
            }
        }
        BitConverter.TryWriteBytes(block, first);
        BitConverter.TryWriteBytes(block[2..], second);
        BitConverter.TryWriteBytes(block[4..], choices);
    }

    /// <summary>The ends of the line through the block's colours along which they differ most.</summary>
    private static (Vector3, Vector3) EndColors(ReadOnlySpan<Vector3> colors)
    {
        var mean = Vector3.Zero;
        foreach (var color in colors) mean += color / 16;
        // Sums of the products of the channels' deviations; their strongest direction is the line
        // sought.
        float xx = 0, xy = 0, xz = 0, yy = 0, yz = 0, zz = 0;
        foreach (var color in colors)
        {
            var d = color - mean;
            (xx, xy, xz, yy, yz, zz) = (xx + d.X * d.X, xy + d.X * d.Y, xz + d.X * d.Z, yy + d.Y * d.Y, yz + d.Y * d.Z, zz + d.Z * d.Z);
        }
        var axis = new Vector3(0.6f, 0.7f, 0.5f);
        // Each multiplication by the symmetric matrix turns the axis further towards that
        // direction.
        for (int i = 0; i < 4; i++)
        {
            axis = new Vector3(xx * axis.X + xy * axis.Y + xz * axis.Z, xy * axis.X + yy * axis.Y + yz * axis.Z, xz * axis.X + yz * axis.Y + zz * axis.Z);
            float length = axis.Length();
            // A block of one colour has no direction, and its axis could not be normalised.
            if (length < 1e-4f) return (mean, mean);
            axis /= length;
        }
        float lowest = float.MaxValue, highest = float.MinValue;
        foreach (var color in colors)
        {
            float along = Vector3.Dot(color - mean, axis);
            (lowest, highest) = (MathF.Min(lowest, along), MathF.Max(highest, along));
        }
        // Pulls both ends inwards: a range from 0 to 240 becomes 10 to 230.
        float inset = (highest - lowest) / 24;
        return (mean + axis * (highest - inset), mean + axis * (lowest + inset));
    }

    private static ushort Pack565(Vector3 color)
    {
        // Ends on the fitted line can lie outside 0 to 255, and would then spill into the
        // neighbouring channel's bits.
        var c = Vector3.Clamp(color, Vector3.Zero, new Vector3(255));
        return (ushort)((int)MathF.Round(c.X * 31 / 255) << 11 | (int)MathF.Round(c.Y * 63 / 255) << 5 | (int)MathF.Round(c.Z * 31 / 255));
    }

    private static Vector3 Unpack565(ushort color) => new((color >> 11) * 255f / 31, (color >> 5 & 63) * 255f / 63, (color & 31) * 255f / 31);

    private static Color32[] Halve(Color32[] pixels, int width, int height)
    {
        // A side of one pixel reads that pixel twice instead of stepping outside. The last column
        // or row of a longer odd side is dropped.
        int across = Math.Max(1, width / 2), down = Math.Max(1, height / 2), right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
        var half = new Color32[across * down];
        Parallel.For(0, down, y =>
        {
            for (int x = 0; x < across; x++)
            {
                int at = y * 2 * width + x * 2;
                Color32 a = pixels[at], b = pixels[at + right], c = pixels[at + below], d = pixels[at + below + right];
                // Adding 2 rounds to the nearest: 1, 2, 2, 2 gives 9 / 4 = 2, not 1.
                half[y * across + x] = new Color32((byte)((a.R + b.R + c.R + d.R + 2) / 4), (byte)((a.G + b.G + c.G + d.G + 2) / 4), (byte)((a.B + b.B + c.B + d.B + 2) / 4));
            }
        });
        return half;
    }
}
