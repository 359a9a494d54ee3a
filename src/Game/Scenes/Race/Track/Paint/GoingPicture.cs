using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The ground from above, about nine metres square, with the horses running up the picture. Alpha holds a second picture that the
/// shaders draw out much larger: the long marks of harrow and mower, which a camera still sees when all the grain is blurred.
/// </summary>
internal static class GoingPicture
{
    private const int Size = 1024;

    public static Bitmap Dirt() => Soil(new Vector3(0.345f, 0.262f, 0.205f), new Vector3(0.475f, 0.38f, 0.30f), hoofMarks: 260);

    public static Bitmap Mud() => Soil(new Vector3(0.185f, 0.14f, 0.105f), new Vector3(0.32f, 0.245f, 0.18f), hoofMarks: 900);

    public static Bitmap Sand() => Soil(new Vector3(0.55f, 0.48f, 0.37f), new Vector3(0.66f, 0.60f, 0.48f), hoofMarks: 120);

    public static Bitmap Turf() => Grass(new Vector3(0.20f, 0.275f, 0.155f), new Vector3(0.325f, 0.405f, 0.225f), divots: 45, Streaks);

    /// <summary>A lawn, pale enough to be tinted; its alpha holds patches.</summary>
    public static Bitmap Lawn() =>
        Grass(new Vector3(0.25f, 0.30f, 0.185f), new Vector3(0.44f, 0.475f, 0.295f), divots: 0, (u, v) => Tiling.Clouds(u, v, 8, 8, 5));

    private static float Streaks(float u, float v) =>
        0.5f + 0.55f * (Tiling.Clouds(u, v, 9, 3, 2) - 0.5f) + 0.55f * (Tiling.Clouds(u, v, 70, 5, 2) - 0.5f)
            + 0.1f * MathF.Sin(MathF.Tau * (u * 64 + Tiling.Clouds(u, v, 6, 4)));

    private static Bitmap Soil(Vector3 moist, Vector3 dry, int hoofMarks)
    {
        var heights = new float[Size * Size];
        Parallel.For(0, heights.Length, i =>
        {
            float u = i % Size / (float)Size, v = i / Size / (float)Size;
            float furrow = MathF.Sin(MathF.Tau * (u * 44 + 0.8f * Tiling.Clouds(u, v, 11, 5, 2))) * Tiling.Clouds(u, v, 14, 4);
            heights[i] = 1.1f * furrow + 4.5f * Tiling.Clouds(u, v, 56, 40, 4) + 2.2f * Curves.Smooth(0.72f, 0.9f, Tiling.Clouds(u, v, 130, 130));
        });
        Stamp(hoofMarks, 9, 13, (index, away) => heights[index] += 0.6f * Curves.Smooth(1, 0.75f, away) - 3.2f * Curves.Smooth(0.72f, 0.35f, away));
        return Bitmap.Paint(Size, Size, (x, y) =>
        {
            float u = x / (float)Size, v = y / (float)Size, height = heights[y * Size + x], slope = height - heights[IndexOf(x + 2, y - 1)];
            var soil = Vector3.Lerp(moist, dry, Math.Clamp(-0.12f + 0.11f * height + 0.75f * Tiling.Clouds(u, v, 10, 5, 4), -0.3f, 1));
            return new Vector4(soil * (0.96f + Math.Clamp(slope * 0.11f, -0.28f, 0.16f) + 0.08f * Noise.Hash(x, y, 3)), Streaks(u, v));
        });
    }

    private static Bitmap Grass(Vector3 dark, Vector3 light, int divots, Func<float, float, float> marks)
    {
        var torn = new float[Size * Size];
        Stamp(divots, 8, 15, (index, away) => torn[index] = Curves.Smooth(1, 0.5f, away));
        return Bitmap.Paint(Size, Size, (x, y) =>
        {
            float u = x / (float)Size, v = y / (float)Size, blades = Tiling.Clouds(u, v, 200, 200, 2);
            var grass = Vector3.Lerp(dark, light, 0.5f + 0.8f * (blades - 0.5f) + 0.75f * (Tiling.Clouds(u, v, 20, 20, 3) - 0.5f));
            grass.X *= 0.92f + 0.16f * Tiling.Clouds(u, v, 7, 7, 3);
            return new Vector4(Vector3.Lerp(grass, new Vector3(0.19f, 0.18f, 0.125f), Curves.Smooth(0.2f, 0.5f, torn[y * Size + x] * blades)), marks(u, v));
        });
    }

    /// <summary>Visits the pixels of scattered ovals, each with how far it lies from the middle: 1 at the rim.</summary>
    private static void Stamp(int count, int halfWidth, int halfLength, Action<int, float> mark)
    {
        var random = new Random(count);
        for (int i = 0; i < count; i++)
        {
            int left = random.Next(Size), top = random.Next(Size);
            float size = 0.6f + 0.4f * random.NextSingle();
            for (int y = -halfLength; y <= halfLength; y++)
                for (int x = -halfWidth; x <= halfWidth; x++) mark(IndexOf(left + x, top + y), float.Hypot(x / (float)halfWidth, y / (float)halfLength) / size);
        }
    }

    private static int IndexOf(int x, int y) => (y & (Size - 1)) * Size + (x & (Size - 1));
}
