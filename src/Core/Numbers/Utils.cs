using System.Globalization;
using System.Numerics;

namespace Klavern;

/// <summary>Number helpers of the rules.</summary>
public static class Utils
{
    public static double SafeParse(string? text, double defaultValue) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out double number) ? number : defaultValue;

    public static double RandBetween(double minimum, double maximum) =>
        minimum + (maximum - minimum) * SharedRandom.NewSource().NextDouble();

    /// <summary>The lower bound is tested first, so it wins when the bounds are crossed.</summary>
    public static T Clamp<T>(T val, T min, T max) where T : IComparable<T> =>
        val.CompareTo(min) < 0 ? min :
        val.CompareTo(max) > 0 ? max : val;

    /// <summary>
    /// Maps a value from one interval to another, which may run downwards, and holds it inside.
    /// A source interval without width gives the start of the target.
    /// </summary>
    public static T MapRange<T>(T srcVal, T srcMin, T srcMax, T tgtMin, T tgtMax) where T : INumber<T>
    {
        if (srcMin == srcMax) return tgtMin;
        T value = Clamp(srcVal, srcMin, srcMax);
        T mapped = tgtMin + (value - srcMin) * (tgtMax - tgtMin) / (srcMax - srcMin);
        return tgtMax < tgtMin ? Clamp(mapped, tgtMax, tgtMin) : Clamp(mapped, tgtMin, tgtMax);
    }

    public static T Sum<T>(IEnumerable<T> items) where T : INumber<T> =>
        items.Aggregate(T.Zero, (sum, item) => sum + item);
}
