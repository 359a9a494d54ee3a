using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Klavern.Engine;

/// <summary>Generates mipmaps: the smaller versions of a picture, for things seen from afar. Software renderers take ten times as long to make them.</summary>
internal static class Mipmaps
{
    public static int LevelsOf(int width, int height) => int.Log2(Math.Max(width, height)) + 1;

    public static (int Width, int Height) SidesOf(int level, int width, int height) => (Math.Max(1, width >> level), Math.Max(1, height >> level));

    /// <summary>The pixels of all levels together.</summary>
    public static int SizeOf(int width, int height) =>
        Enumerable.Range(0, LevelsOf(width, height)).Select(level => SidesOf(level, width, height)).Sum(sides => sides.Width * sides.Height);

    /// <summary>Behind the picture, with which <paramref name="all"/> begins, come its halves down to a single pixel, as the card expects them.</summary>
    public static void Append(Span<Color32> all, int width, int height)
    {
        for (int level = 0; level < LevelsOf(width, height) - 1; level++)
        {
            var (across, down) = SidesOf(level, width, height);
            Halve(all[..(across * down)], across, down, all[(across * down)..]);
            all = all[(across * down)..];
        }
    }

    /// <summary>Halves a picture: each pixel is the mean of four, or of two where the picture is but one pixel wide or high.</summary>
    /// <returns>How many pixels the half has.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static int Halve(ReadOnlySpan<Color32> pixels, int width, int height, Span<Color32> half)
    {
        int across = Math.Max(1, width / 2), down = Math.Max(1, height / 2), right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
        for (int y = 0; y < down; y++)
        {
            var upper = pixels[(y * 2 * width)..];
            var lower = upper[below..];
            var row = half.Slice(y * across, across);
            int x = 0;
            for (; right == 1 && x + 2 <= across; x += 2) HalveFour(upper[(x * 2)..], lower[(x * 2)..], row[x..]);
            for (; x < across; x++)
            {
                Color32 a = upper[x * 2], b = upper[x * 2 + right], c = lower[x * 2], d = lower[x * 2 + right];
                row[x] = new Color32(Mean(a.R, b.R, c.R, d.R), Mean(a.G, b.G, c.G, d.G), Mean(a.B, b.B, c.B, d.B), Mean(a.A, b.A, c.A, d.A));
            }
        }
        return across * down;
    }

    private static byte Mean(int a, int b, int c, int d) => (byte)((a + b + c + d + 2) / 4);

    /// <summary>Four pixels of two rows become two.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static void HalveFour(ReadOnlySpan<Color32> upper, ReadOnlySpan<Color32> lower, Span<Color32> half)
    {
        var top = Vector128.Create(MemoryMarshal.AsBytes(upper[..4]));
        var bottom = Vector128.Create(MemoryMarshal.AsBytes(lower[..4]));
        var left = Vector128.WidenLower(top) + Vector128.WidenLower(bottom);
        var right = Vector128.WidenUpper(top) + Vector128.WidenUpper(bottom);
        var sums = Vector128.Create(left.GetLower() + left.GetUpper(), right.GetLower() + right.GetUpper());
        var means = (sums + Vector128.Create((ushort)2)) >>> 2;
        Vector128.Narrow(means, means).GetLower().CopyTo(MemoryMarshal.AsBytes(half[..2]));
    }
}
