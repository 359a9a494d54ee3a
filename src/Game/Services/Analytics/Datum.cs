using System.Globalization;

namespace Klavern;

/// <summary>One named value of an analytics event. Names and values travel in lower case.</summary>
public class Datum(object name, object? value)
{
    private object? _value = value;

    /// <summary>A datum without a value, which every map leaves out.</summary>
    public Datum(object name) : this(name, null) => IsDirty = true;

    public string Name { get; set; } = TextOf(name);

    /// <summary>Whether a group must be refilled: its members have changed, or what it describes.</summary>
    public bool IsDirty { get; set; }

    public void SetValue(object? value) => _value = value;

    public Datum NameCast(string otherName) => new(otherName, _value);

    /// <summary>A text, a list of texts or a map of them; null when there is no value.</summary>
    public virtual object? GetValue() => _value switch
    {
        null => null,
        IEnumerable<KeyValuePair<string, string>> map => map.ToDictionary(entry => TextOf(entry.Key), object? (entry) => TextOf(entry.Value)),
        IEnumerable<string> texts => texts.Select(TextOf).ToList(),
        _ => TextOf(_value),
    };

    protected static string TextOf(object value) => (value switch
    {
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        VirtualCurrency money => money.Value.ToDigits(),
        Range range => FormattableString.Invariant($"{range.MinValue} - {range.MaxValue}"),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    }).ToLowerInvariant();
}
