using System.Globalization;

namespace Klavern.PublisherSdk;

/// <summary>Maps and times in the forms that the publisher's partners take. A missing map counts as an empty one.</summary>
public static class VtUtils
{
    /// <summary>Seconds since 1970, with their fraction.</summary>
    public static double GetCurrentEpocTime() => VtTimeKeeper.LocalEpochTime / 1000;

    public static Dictionary<string, string?> ToStringVals<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>>? map) where TKey : notnull =>
        (map ?? []).ToDictionary(entry => ToText(entry.Key)!, entry => ToText(entry.Value));

    public static Dictionary<string, object?> ToGeneric<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>>? map) where TKey : notnull =>
        (map ?? []).ToDictionary(entry => ToText(entry.Key)!, entry => (object?)entry.Value);

    public static Dictionary<TKey, TValue> Copy<TKey, TValue>(IEnumerable<KeyValuePair<TKey, TValue>>? map) where TKey : notnull => new(map ?? []);

    /// <summary>Earlier maps win.</summary>
    public static Dictionary<TKey, TValue> Merge<TKey, TValue>(
        IEnumerable<KeyValuePair<TKey, TValue>>? map, params IEnumerable<KeyValuePair<TKey, TValue>>?[] others) where TKey : notnull
    {
        var merged = Copy(map);
        foreach (var (key, value) in others.SelectMany(other => other ?? [])) merged.TryAdd(key, value);
        return merged;
    }

    public static string IosBytePushTokenToString(byte[]? token) => Convert.ToHexString(token ?? []);

    /// <summary>A value as text, the same in every language.</summary>
    internal static string? ToText(object? value) => value == null ? null : Convert.ToString(value, CultureInfo.InvariantCulture);

    /// <summary>A number as text, with 15 digits at most, so that a sum of prices reads like one.</summary>
    internal static string Decimal(double number) => number.ToString("G15", CultureInfo.InvariantCulture);

    internal static string LowerName(Enum member) => member.ToString().ToLowerInvariant();
}
