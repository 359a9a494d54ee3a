using System.Numerics;
using System.Runtime.CompilerServices;

namespace Klavern.Engine;

/// <summary>
/// Texture compression: packs opaque pictures into the blocks that every graphics card reads directly, a byte per pixel. Brightness has the fine half
/// of each block to itself, so no blocks show on smooth ground; "unpackColor" in the shaders turns it back.
/// </summary>
public static class BlockPacker
{
    private const int BlockSide = 4, BlockBytes = 16;

    /// <summary>By step from one end to the other. The card's order is first, last, then the steps between.</summary>
    private static ReadOnlySpan<byte> BrightnessChoices => [0, 2, 3, 4, 5, 6, 7, 1];
    private static ReadOnlySpan<byte> TintChoices => [0, 2, 3, 1];

    /// <summary>The picture and all its smaller versions down to a single pixel, one after another, as the card expects them.</summary>
    public static Scratch<byte> Pack(Memory<Color32> pixels, int width, int height)
    {
        int levels = Mipmaps.LevelsOf(width, height);
        var blocks = new Scratch<byte>(StartOf(levels, width, height));
        using var halves = new Scratch<Color32>(Mipmaps.SizeOf(width, height) - pixels.Length);
        Memory<Color32> picture = pixels, room = halves.Memory;
        for (int level = 0; level < levels; level++)
        {
            var (across, down) = Mipmaps.SidesOf(level, width, height);
            PackLevel(picture, across, down, blocks.Memory.Slice(StartOf(level, width, height), SizeOf(across, down)));
            if (level == levels - 1) break;
            int half = Mipmaps.Halve(picture.Span, across, down, room.Span);
            picture = room[..half];
            room = room[half..];
        }
        return blocks;
    }

    /// <summary>How many bytes all larger versions of the picture take.</summary>
    internal static int StartOf(int level, int width, int height) =>
        Enumerable.Range(0, level).Select(larger => Mipmaps.SidesOf(larger, width, height)).Sum(sides => SizeOf(sides.Width, sides.Height));

    /// <summary>How many bytes a picture of this size takes, without its smaller versions.</summary>
    private static int SizeOf(int width, int height) => (width + BlockSide - 1) / BlockSide * ((height + BlockSide - 1) / BlockSide) * BlockBytes;

    private static void PackLevel(ReadOnlyMemory<Color32> pixels, int width, int height, Memory<byte> blocks)
    {
        int rowBytes = SizeOf(width, 1);
        Parallel.For(0, blocks.Length / rowBytes, row => PackRow(pixels.Span, width, height, row, blocks.Span.Slice(row * rowBytes, rowBytes)));
    }

    /// <summary>
    /// Optimised from the first call: a race waits for eight coats, and the runtime would spend them on finding out that this method is hot.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void PackRow(ReadOnlySpan<Color32> pixels, int width, int height, int row, Span<byte> blocks)
    {
        Span<float> brightness = stackalloc float[16];
        Span<Vector2> tints = stackalloc Vector2[16];
        for (int column = 0; column * BlockSide < width; column++)
        {
            for (int i = 0; i < 16; i++)
            {
                var pixel = pixels[Math.Min(row * 4 + (i >> 2), height - 1) * width + Math.Min(column * 4 + (i & 3), width - 1)];
                brightness[i] = (pixel.R + 2 * pixel.G + pixel.B) * 0.25f;
                tints[i] = new Vector2(2 * (pixel.R - pixel.B), 2 * pixel.G - pixel.R - pixel.B) * 0.25f;
            }
            var block = blocks.Slice(column * BlockBytes, BlockBytes);
            PackBrightness(brightness, block[..8]);
            PackTints(tints, block[8..]);
        }
    }

    /// <summary>Two ends in full precision and eight steps between them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void PackBrightness(ReadOnlySpan<float> values, Span<byte> block)
    {
        float low = values[0], high = values[0];
        foreach (float value in values) (low, high) = (float.MinNative(low, value), float.MaxNative(high, value));
        byte first = (byte)MathF.Round(high), last = (byte)MathF.Round(low);
        (block[0], block[1]) = (first, last);
        ulong choices = 0;
        for (int i = 0; i < 16 && first > last; i++)
            choices |= (ulong)BrightnessChoices[Nearest((first - values[i]) * 7 / (first - last), 7)] << (i * 3);
        for (int i = 0; i < 6; i++) block[2 + i] = (byte)(choices >> (i * 8));
    }

    /// <summary>Weak tints are stored two or four times as strong, with that factor in blue.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void PackTints(ReadOnlySpan<Vector2> tints, Span<byte> block)
    {
        Vector2 low = tints[0], high = tints[0];
        foreach (var tint in tints) (low, high) = (Vector2.MinNative(low, tint), Vector2.MaxNative(high, tint));
        float strongest = MathF.Max(MathF.Max(-low.X, -low.Y), MathF.Max(high.X, high.Y));
        int factor = strongest < 31 ? 4 : strongest < 62 ? 2 : 1, blue = (factor - 1) * 8;

        // The corners of the box that the tints lie between: along the diagonal they follow.
        Vector2 middle = (low + high) / 2;
        float together = 0;
        foreach (var tint in tints) together += (tint.X - middle.X) * (tint.Y - middle.Y);
        if (together < 0) (low.Y, high.Y) = (high.Y, low.Y);

        ushort first = Pack565(high * factor, blue), second = Pack565(low * factor, blue);
        if (first < second) (first, second) = (second, first);
        Vector2 from = Unpack(first) / factor, line = Unpack(second) / factor - from;
        var perStep = line * 3 / line.LengthSquared();
        uint choices = 0;
        for (int i = 0; i < 16 && first != second; i++)
            choices |= (uint)TintChoices[Nearest(Vector2.Dot(tints[i] - from, perStep), 3)] << (i * 2);
        BitConverter.TryWriteBytes(block, first);
        BitConverter.TryWriteBytes(block[2..], second);
        BitConverter.TryWriteBytes(block[4..], choices);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static int Nearest(float step, int last) => float.ConvertToIntegerNative<int>(float.MinNative(float.MaxNative(step + 0.5f, 0), last));

    private static ushort Pack565(Vector2 tint, int blue)
    {
        var c = Vector2.Clamp(tint + new Vector2(128), Vector2.Zero, new Vector2(255));
        return (ushort)((int)MathF.Round(c.X * 31 / 255) << 11 | (int)MathF.Round(c.Y * 63 / 255) << 5 | blue);
    }

    private static Vector2 Unpack(ushort color) => new((color >> 11) * 255f / 31 - 128, (color >> 5 & 63) * 255f / 63 - 128);
}
