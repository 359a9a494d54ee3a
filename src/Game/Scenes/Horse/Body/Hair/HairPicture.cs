using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Light grey strands on a clear ground, roots at v = 0; the game tints them in the horse's colour.</summary>
internal static class HairPicture
{
    private const int Width = 512;
    private const int Height = 512;
    private const int StrandsPerColumn = 90;

    /// <param name="raggedness">How differently long the strands are, from 0 to 1.</param>
    public static Bitmap Draw(int seed, float raggedness)
    {
        var grey = new float[Width * Height];
        var alpha = new float[Width * Height];
        var random = new Random(seed);
        for (int column = 0; column < HairMaker.Columns; column++)
        {
            for (int i = 0; i < StrandsPerColumn; i++) DrawStrand(grey, alpha, random, column, i / (float)StrandsPerColumn, raggedness);
        }
        return Bitmap.Paint(Width, Height, (x, y) =>
        {
            int at = y * Width + x;
            float shade = alpha[at] > 0 ? grey[at] : 0.55f;
            return new Vector4(shade, shade, shade, alpha[at]);
        });
    }

    private static void DrawStrand(float[] grey, float[] alpha, Random random, int column, float order, float raggedness)
    {
        float columnWidth = Width / (float)HairMaker.Columns, root = random.NextSingle(), bend = (random.NextSingle() - 0.5f) * 0.22f;
        float towardsMiddle = (0.5f - root) * 0.35f, length = 1 - raggedness * random.NextSingle() * (0.35f + 0.65f * MathF.Abs(root - 0.5f) * 2);
        float shade = 0.42f + 0.5f * order * (0.6f + 0.4f * random.NextSingle()), thickness = 2.4f + 3.2f * random.NextSingle(), wave = random.NextSingle() * 6;
        for (int y = random.Next(Height / 80); y < Height * length; y++)
        {
            float t = y / (float)Height, tip = MathF.Min(1, (length - t) * 5);
            float centre = Math.Clamp(root + towardsMiddle * t * t + bend * t * (1 - t) * 2 + 0.02f * MathF.Sin(wave + t * 9), 0.03f, 0.97f) * columnWidth;
            float radius = thickness * 0.5f * (0.35f + 0.65f * tip);
            for (int x = Math.Max(0, (int)(centre - radius - 1)); x <= Math.Min((int)columnWidth - 1, centre + radius + 1); x++)
            {
                float cover = Math.Clamp(radius + 0.5f - MathF.Abs(x + 0.5f - centre), 0, 1);
                int at = y * Width + column * (int)columnWidth + x;
                float round = 0.82f + 0.18f * (1 - MathF.Abs(x + 0.5f - centre) / (radius + 1));
                grey[at] += (shade * round * (0.93f + 0.07f * MathF.Sin(t * 40 + wave)) - grey[at]) * (alpha[at] > 0 ? cover : 1);
                alpha[at] = MathF.Max(alpha[at], cover);
            }
        }
    }
}
