using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// Light grey locks on a clear ground, roots at v = 0; the game tints them in the horse's colour. The strands of a lock draw together towards
/// its tip, and no two end alike: evenly spread ones look like cut straw.
/// </summary>
internal static class HairPicture
{
    private const int Width = 512;
    private const int Height = 512;
    private const int ColumnWidth = Width / HairMaker.Columns;
    private const int LocksPerColumn = 9;
    private const int StrandsPerLock = 22;

    /// <param name="raggedness">How differently long the locks are, from 0 to 1.</param>
    public static Bitmap Draw(int seed, float raggedness)
    {
        var grey = new float[Width * Height];
        var alpha = new float[Width * Height];
        var random = new Random(seed);
        for (int column = 0; column < HairMaker.Columns; column++)
        {
            int[] roots = [.. Enumerable.Range(0, LocksPerColumn)];
            random.Shuffle(roots);
            for (int i = 0; i < LocksPerColumn; i++) DrawLock(roots[i], order: i / (LocksPerColumn - 1f));

            void DrawLock(int place, float order)
            {
                float root = (place + random.NextSingle()) / LocksPerColumn, towardsEdge = MathF.Abs(root - 0.5f) * 2;
                var tress = new Lock(
                    root, Lean: (0.5f - root) * 0.45f + (random.NextSingle() - 0.5f) * 0.16f, Wave: random.NextSingle() * 6,
                    Length: 1 - raggedness * random.NextSingle() * (0.4f + 0.6f * towardsEdge), Shade: 0.66f + 0.20f * order + 0.08f * random.NextSingle());
                for (int k = 0; k < StrandsPerLock; k++) DrawStrand(grey, alpha, random, column, tress);
            }
        }
        return Bitmap.Paint(Width, Height, (x, y) =>
        {
            int at = y * Width + x;
            float shade = alpha[at] > 0 ? grey[at] : 0.72f;
            return new Vector4(shade, shade, shade, alpha[at]);
        });
    }

    private static void DrawStrand(float[] grey, float[] alpha, Random random, int column, Lock tress)
    {
        float side = random.NextSingle() * 2 - 1, length = tress.Length * (1 - 0.45f * random.NextSingle() * random.NextSingle());
        // A lock is round: its middle catches the light.
        float shade = tress.Shade * (1.04f - 0.24f * side * side) + 0.10f * (random.NextSingle() - 0.5f);
        float thickness = 1.5f + 1.9f * random.NextSingle(), own = (random.NextSingle() - 0.5f) * 0.05f;
        for (int y = random.Next(Height / 24); y < Height * length; y++)
        {
            float t = y / (float)Height, share = t / tress.Length, tip = MathF.Min(1, (length - t) * 6);
            float centre = tress.Centre(t) + side * 1.15f / LocksPerColumn * (1 - 0.82f * share * share) + own * MathF.Sin(share * 5 + tress.Wave);
            centre = Math.Clamp(centre, 0.02f, 0.98f) * ColumnWidth;
            float radius = thickness * 0.5f * (0.3f + 0.7f * tip);
            for (int x = Math.Max(0, (int)(centre - radius - 1)); x <= Math.Min(ColumnWidth - 1, centre + radius + 1); x++)
            {
                float cover = Math.Clamp(radius + 0.5f - MathF.Abs(x + 0.5f - centre), 0, 1);
                int at = y * Width + column * ColumnWidth + x;
                grey[at] += (shade * (0.90f + 0.12f * share) - grey[at]) * (alpha[at] > 0 ? cover : 1);
                alpha[at] = MathF.Max(alpha[at], cover);
            }
        }
    }

    /// <param name="Root">Where it begins across its column, from 0 to 1.</param>
    /// <param name="Lean">How far to the side its tip hangs.</param>
    private readonly record struct Lock(float Root, float Lean, float Wave, float Length, float Shade)
    {
        public float Centre(float t) => Root + Lean * t * t + 0.035f * t * MathF.Sin(Wave + t * 7);
    }
}
