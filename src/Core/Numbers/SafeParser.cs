/*
 * Turns text into numbers through one generic reader that ignores the device's culture and logs a
 * warning before falling back to 0.
 */
using System.Globalization;

namespace Klavern;

/// <summary>Parses numbers of tables and configuration. A bad text is logged and counts as 0.</summary>
public static class SafeParser
{
    /// <summary>
    /// Null or empty text gives 0 without a warning; the integer methods do log it.
    /// </summary>
    public static double SafeParse(string? value) =>
        string.IsNullOrEmpty(value) ? 0 : Read<double>(value, "Error parsing '{0}' to double, returning 0");

    public static int SafeParseInt(string? value) => Read<int>(value, "Error parsing '{0}' to int, returning 0");

    public static uint SafeParseUint(string? value) => Read<uint>(value, "Error parsing '{0}' to uint, returning 0");

    internal static T Read<T>(string? text, string warning) where T : struct, IParsable<T>
    {
        // Invariant culture makes the point the decimal sign everywhere.
        if (T.TryParse(text, CultureInfo.InvariantCulture, out T number)) return number;
        Logger.Warning(string.Format(CultureInfo.InvariantCulture, warning, text));
        return default;
    }
}
