using System.Globalization;
using System.Numerics;

namespace Klavern;

internal static class PlainNumbers
{
    /// <summary>The number as it stands in ids and short labels: the same in every language, without separators.</summary>
    public static string ToDigits<T>(this T number) where T : IBinaryInteger<T> => number.ToString(null, CultureInfo.InvariantCulture);
}
