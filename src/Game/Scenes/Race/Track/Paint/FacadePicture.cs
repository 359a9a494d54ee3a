using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The windows of far towers; alpha marks those that are lit at night.</summary>
internal static class FacadePicture
{
    /// <summary>How many windows there are in a row, and in a column.</summary>
    public const int Windows = 32;

    private const int Cell = 8;

    public static Bitmap Paint() => Bitmap.Paint(Windows * Cell, Windows * Cell, (x, y) =>
    {
        if (x % Cell is < 1 or > 6 || y % Cell is < 2 or > 6) return new Vector4(1, 1, 1, 0);
        float chance = Noise.Hash(x / Cell, y / Cell, 1), floor = Noise.Hash(x / Cell / 4, y / Cell, 2);
        return new Vector4(new Vector3(0.5f, 0.58f, 0.68f) * (0.85f + 0.3f * chance), chance + floor > 1.1f ? chance : 0);
    });
}
