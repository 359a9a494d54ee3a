namespace Klavern;

/// <summary>Fills an event's attribute map. The first entry of a name wins, and a datum without a value makes none.</summary>
public static class AnalyticsExtensions
{
    public static Dictionary<string, object?> AddDatum(this Dictionary<string, object?> map, Datum datum)
    {
        if (datum.GetValue() is { } value) map.TryAdd(datum.Name, value);
        return map;
    }

    /// <summary>Adds a text. Lists and groups are left out: a flat map has no place for them.</summary>
    public static Dictionary<string, string> AddDatum(this Dictionary<string, string> map, Datum datum)
    {
        if (datum.GetValue() is string text) map.TryAdd(datum.Name, text);
        return map;
    }

    public static Dictionary<string, object?> AddData(this Dictionary<string, object?> map, Data group) => map.AddDatum(group);
}
