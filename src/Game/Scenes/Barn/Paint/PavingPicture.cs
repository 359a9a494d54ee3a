/*
 * Paints each pixel by finding its sett in a grid of 16 rows and 8 columns, then blending from
 * sand to stone by the distance to the sett's edge.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Old grey setts in a running bond, with sand in their joints.</summary>
internal static class PavingPicture
{
    private const int Size = 1024, Rows = 16, Columns = 8;

    public static Bitmap Paint() => Bitmap.Paint(Size, Size, (x, y) =>
    {
        float v = (y + 0.5f) / Size * Rows;
        int row = (int)v;
        // Odd rows shift by half a sett. The remainder wraps the last half to column 0, so both
        // halves share one tone.
        float u = ((x + 0.5f) / Size * Columns + row % 2 * 0.5f) % Columns;
        int column = (int)u;
        var place = new Vector3(x, y, 0) / 90;

        // Setts are twice as wide as high, so doubling the sideways distance keeps joints equally
        // thick; the noise roughens them.
        float edge = MathF.Min(MathF.Min(u - column, column + 1 - u) * 2, MathF.Min(v - row, row + 1 - v)) + 0.05f * (Noise.Clouds(place * 4, 2) - 0.5f);
        float tone = Noise.Value(new Vector3(column * 3.7f, row * 5.3f, 8)), speckle = Noise.Value(place * 14);
        var sett = Vector3.Lerp(new(0.50f, 0.48f, 0.46f), new(0.68f, 0.63f, 0.56f), tone) * (0.86f + 0.2f * speckle);
        var sand = new Vector3(0.52f, 0.46f, 0.36f) * (0.62f + 0.3f * speckle);
        return new Vector4(Vector3.Lerp(sand, sett * (0.86f + 0.14f * Curves.Smooth(0.05f, 0.22f, edge)), Curves.Smooth(0.03f, 0.10f, edge)), 1);
    });
}
