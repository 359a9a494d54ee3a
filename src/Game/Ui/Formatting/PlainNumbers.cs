using System.Globalization;
using System.Numerics;

namespace Klavern;

/// <summary>Formats numbers for labels.</summary>
internal static class PlainNumbers
{
    /// <summary>The number of a thing, and its number in an id: without separators, the same in every language. What counts things is grouped.</summary>
    public static string ToDigits<T>(this T number) where T : IBinaryInteger<T> => number.ToString(null, CultureInfo.InvariantCulture);

    /// <summary>Rounded to a whole number, with the thousands separator of the player's language.</summary>
    public static string ToGrouped<T>(this T number) where T : INumber<T> => number.ToString("N0", BkLoc.Culture);

    /// <summary>How far something is: "3/10".</summary>
    public static string OutOf<T>(this T done, T all) where T : INumber<T> => $"{done.ToGrouped()}/{all.ToGrouped()}";

    /// <summary>A share in whole percent, as the player's language writes it: "90%", "90 %", "%90".</summary>
    public static string ToPercent<T>(this T share) where T : IFloatingPoint<T> => share.ToString("P0", BkLoc.Culture);
}
