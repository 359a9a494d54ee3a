using System.Globalization;
using System.Text.Json;

namespace Klavern;

/// <summary>
/// Small helpers for text, numbers, colours and collections. The engine adds those for scenes,
/// layout and time under the same name.
/// </summary>
public static class BkUtils
{
    public static bool IntToBool(int value) => value == 1;
    public static int BoolToInt(bool value) => value ? 1 : 0;
    public static string BoolToOnOff(bool value) => value ? "ON" : "OFF";

    public static double SafeParse(string? text) =>
        string.IsNullOrEmpty(text) ? 0 : SafeParser.Read<double>(text, "Error parsing {0} to double, returning 0");

    public static int SafeParseInt(string? text) => SafeParser.Read<int>(text, "Error parsing {0} to int, returning 0");

    public static uint SafeParseUint(string? text) => SafeParser.Read<uint>(text, "Error parsing {0} to uint, returning 0");

    /// <summary>An entry that is missing or empty is 0 without a warning.</summary>
    public static int SafeParseInt(string?[] texts, int index) =>
        texts.ElementAtOrDefault(index) is { Length: > 0 } text ? SafeParseInt(text) : 0;

    /// <inheritdoc cref="SafeParseInt(string?[], int)"/>
    public static uint SafeParseUint(string?[] texts, int index) =>
        texts.ElementAtOrDefault(index) is { Length: > 0 } text ? SafeParseUint(text) : 0;

    /// <summary>The value of exactly that name; any other text is logged and gives the default.</summary>
    public static T ParseEnum<T>(string? text, T defaultValue) where T : struct, Enum
    {
        if (TryParseEnum(text, out T value, out string message)) return value;
        Logger.Error(message);
        return defaultValue;
    }

    /// <exception cref="ArgumentException">No value has exactly that name.</exception>
    public static T ParseEnum<T>(string? text) where T : struct, Enum =>
        TryParseEnum(text, out T value, out string message) ? value : throw new ArgumentException(message);

    public static T Clamp<T>(T value, T min, T max) where T : IComparable<T> => Utils.Clamp(value, min, max);

    public static float MapRange(float srcVal, float srcMin, float srcMax, float tgtMin, float tgtMax) =>
        Utils.MapRange(srcVal, srcMin, srcMax, tgtMin, tgtMax);

    /// <summary>Computes with floats: the result is no more exact than theirs.</summary>
    public static double MapRange(double srcVal, double srcMin, double srcMax, double tgtMin, double tgtMax) =>
        MapRange((float)srcVal, (float)srcMin, (float)srcMax, (float)tgtMin, (float)tgtMax);

    public static float Sum(float[] values) => Utils.Sum(values);
    public static double Sum(double[] values) => Utils.Sum(values);

    public static void KnuthShuffle<T>(Random rng, T[] array)
    {
        for (int i = array.Length - 1; i > 0; i--)
        {
            int j = rng.Next(i + 1);
            (array[i], array[j]) = (array[j], array[i]);
        }
    }

    public static T RandomItem<T>(IReadOnlyList<T> list) => list[SharedRandom.Range(0, list.Count)];

    public static List<T> ReverseListSort<T>(IEnumerable<T> list) => [.. list.Reverse()];

    public static List<string> SplitString(string? text, char separator) =>
        string.IsNullOrEmpty(text) ? [] : [.. text.Split(separator)];

    public static Queue<string> ListToQueue(List<string> list) => new(list);

    public static string LogArrayContents(int[] array) =>
        string.Concat(array.Select(item => item.ToString(CultureInfo.InvariantCulture) + ","));

    /// <summary>A deep copy by way of JSON: only what is written survives.</summary>
    public static T Clone<T>(T source) =>
        JsonSerializer.Deserialize<T>(JsonSerializer.Serialize(source, KlavernJson.Options), KlavernJson.Options)!;

    /// <summary>
    /// Reads "#RRGGBB" or "red,green,blue" in decimal. Another shape is logged and gives white.
    /// </summary>
    /// <exception cref="FormatException">A part of a text of the right shape is no number.</exception>
    public static Color StringToColor(string text)
    {
        if (text.StartsWith('#'))
            return text.Length == 7
                ? new Color(HexPair(text, 1) / 255f, HexPair(text, 3) / 255f, HexPair(text, 5) / 255f)
                : ReportColor(text, Color.White);

        string[] parts = text.Split(',');
        return parts.Length == 3
            ? new Color(Part(parts[0]) / 255f, Part(parts[1]) / 255f, Part(parts[2]) / 255f)
            : ReportColor(text, Color.White);

        static int Part(string part) => int.TryParse(part, CultureInfo.InvariantCulture, out int number)
            ? number
            : throw new FormatException($"'{part}' is no part of a colour.");
    }

    /// <summary>Reads "red,green,blue,alpha" in decimal. Another shape is logged and gives a near black.</summary>
    /// <exception cref="FormatException">One of the four parts is no number from 0 to 255.</exception>
    public static Color32 StringToColor32(string text)
    {
        string[] parts = text.Split(',');
        return parts.Length == 4
            ? new Color32(Part(parts[0]), Part(parts[1]), Part(parts[2]), Part(parts[3]))
            : ReportColor(text, new Color32(10, 10, 10));

        static byte Part(string part) => byte.TryParse(part, CultureInfo.InvariantCulture, out byte number)
            ? number
            : throw new FormatException($"'{part}' is no part of a colour.");
    }

    private static byte HexPair(string text, int start) =>
        byte.Parse(text.AsSpan(start, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);

    private static T ReportColor<T>(string text, T fallback)
    {
        Logger.Error("Failed to convert string to color " + text);
        return fallback;
    }

    private static bool TryParseEnum<T>(string? text, out T value, out string message) where T : struct, Enum
    {
        value = default;
        message = string.IsNullOrEmpty(text)
            ? "Null / empty value passed to ParseEnum: " + text
            : "Failed to ParseEnum on " + text;
        return Enum.GetNames<T>().Contains(text) && Enum.TryParse(text, out value);
    }
}
