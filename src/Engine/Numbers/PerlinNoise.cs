/*
 * Blends the pulls of the four grid corners around a point, each along a direction that Gradient
 * looks up in the shuffled table, into one value.
 */
namespace Klavern.Engine;

/// <summary>Perlin noise, smooth and repeatable: the same place always gives the same value.</summary>
public static class PerlinNoise
{
    private static readonly byte[] Order = Shuffle();

    /// <summary>Two-dimensional gradient noise in 0..1.</summary>
    public static float At(float x, float y)
    {
        int cellX = (int)MathF.Floor(x), cellY = (int)MathF.Floor(y);
        float fractionX = x - cellX, fractionY = y - cellY;
        float top = Mix(Gradient(cellX, cellY, fractionX, fractionY), Gradient(cellX + 1, cellY, fractionX - 1, fractionY), Fade(fractionX));
        float bottom = Mix(Gradient(cellX, cellY + 1, fractionX, fractionY - 1), Gradient(cellX + 1, cellY + 1, fractionX - 1, fractionY - 1), Fade(fractionX));
        // At whole coordinates the sum is zero, which gives 0.5; extremes could reach about 0.5 ±
        // 0.71, so the clamp flattens them.
        return Math.Clamp(Mix(top, bottom, Fade(fractionY)) * 0.7071f + 0.5f, 0, 1);
    }

    private static float Gradient(int cellX, int cellY, float x, float y)
    {
        // The mask wraps negative cells too, -1 to 255, so the pattern repeats every 256 cells on
        // both axes.
        int hash = Order[(Order[cellX & 255] + cellY) & 255];
        var (sin, cos) = MathF.SinCos(hash * MathF.Tau / 256);
        return (x * cos + y * sin) * 1.4142f;
    }

    private static float Fade(float t) => t * t * t * (t * (t * 6 - 15) + 10);
    private static float Mix(float a, float b, float t) => a + (b - a) * t;

    private static byte[] Shuffle()
    {
        var order = Enumerable.Range(0, 256).Select(i => (byte)i).ToArray();
        // Another seed would change the noise everywhere.
        new Random(2018).Shuffle(order);
        return order;
    }
}
