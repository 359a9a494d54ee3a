using System.Globalization;

namespace Klavern;

/// <summary>Reads numbers of tables and configuration. A bad text is logged and counts as 0.</summary>
public static class SafeParser
{
    public static double SafeParse(string? value)
    {
        if (string.IsNullOrEmpty(value)) return 0;
        if (double.TryParse(value, CultureInfo.InvariantCulture, out double number)) return number;
        return Report(value, "double");
    }

    public static int SafeParseInt(string? value) =>
        int.TryParse(value, CultureInfo.InvariantCulture, out int number) ? number : Report(value, "int");

    public static uint SafeParseUint(string? value) =>
        uint.TryParse(value, CultureInfo.InvariantCulture, out uint number) ? number : (uint)Report(value, "uint");

    private static int Report(string? value, string type)
    {
        Logger.Warning($"Error parsing '{value}' to {type}, returning 0");
        return 0;
    }
}
