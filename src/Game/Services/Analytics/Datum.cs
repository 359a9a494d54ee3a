using System.Collections;
using System.Globalization;

namespace Klavern;

/// <summary>One named value of an analytics event. Names and values travel in lower case.</summary>
public class Datum(object name, object? value = null)
{
    public string Name { get; } = TextOf(name);

    public Datum NameCast(string otherName) => new(otherName, value);

    /// <summary>A text, a list of texts or a map of them; null when there is no value.</summary>
    public virtual object? GetValue() => value switch
    {
        null => null,
        IEnumerable<KeyValuePair<string, string>> map => map.ToDictionary(entry => TextOf(entry.Key), object? (entry) => TextOf(entry.Value)),
        IEnumerable<string> texts => texts.Select(TextOf).ToList(),
        _ => TextOf(value),
    };

    private static string TextOf(object value) => (value switch
    {
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        VirtualCurrency money => money.Value.ToDigits(),
        Range range => FormattableString.Invariant($"{range.MinValue} - {range.MaxValue}"),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    }).ToLowerInvariant();
}

/// <summary>A named, ordered group of datums and further groups: a nested map in the event.</summary>
public sealed class Data(string name, IEnumerable<Datum?>? members = null) : Datum(name), IEnumerable<Datum>
{
    private readonly List<Datum> _members = [.. members?.OfType<Datum>() ?? []];

    /// <exception cref="KeyNotFoundException">No member has that name.</exception>
    public Datum this[string member] => _members.Find(datum => datum.Name == member) ?? throw new KeyNotFoundException($"Cannot find datum of name {member}.");

    /// <summary>What could not be looked up is left out.</summary>
    public void Add(Datum? member)
    {
        if (member != null) _members.Add(member);
    }

    public void Add(object member, object? value) => Add(new Datum(member, value));

    public override Dictionary<string, object?> GetValue() => _members.Aggregate(new Dictionary<string, object?>(), AnalyticsExtensions.AddDatum);

    public IEnumerator<Datum> GetEnumerator() => _members.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

public static class AnalyticsExtensions
{
    /// <summary>The first entry of a name wins, and a datum without a value makes none.</summary>
    public static Dictionary<string, object?> AddDatum(this Dictionary<string, object?> map, Datum datum)
    {
        if (datum.GetValue() is { } value) map.TryAdd(datum.Name, value);
        return map;
    }

    public static Dictionary<string, object?> AddData(this Dictionary<string, object?> map, Data group) => map.AddDatum(group);
}
