using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Klavern.Engine;

/// <summary>
/// The smaller versions of a picture, for things seen from afar. Software renderers take ten times as long to make them.
/// </summary>
internal static class Mipmaps
{
    /// <summary>The picture and all its halves down to a single pixel, one after another, as the card expects them.</summary>
    public static (Color32[] Pixels, int Levels) Of(Color32[] pixels, int width, int height)
    {
        var all = new Color32[pixels.Length + pixels.Length / 2 + 64];
        pixels.CopyTo(all, 0);
        int start = 0, levels = 1;
        for (; width > 1 || height > 1; levels++)
        {
            int next = start + width * height;
            Halve(all.AsSpan(start, width * height), width, height, all.AsSpan(next));
            (start, width, height) = (next, Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        return (all, levels);
    }

    /// <summary>Each pixel is the mean of four, or of two where the picture is but one pixel wide or high.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Halve(ReadOnlySpan<Color32> pixels, int width, int height, Span<Color32> half)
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
