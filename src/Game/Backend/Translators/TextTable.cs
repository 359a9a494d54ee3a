namespace Klavern;

/// <summary>A two-way map between a text on the wire and the value the game works with. Letter case counts.</summary>
internal sealed class TextTable<T>(string complaint, params (string Text, T Value)[] pairs) where T : struct, Enum
{
    /// <summary>The table of an enumeration whose values are sent under their own names.</summary>
    public static TextTable<T> OfNames(string complaint) => new(complaint, [.. Enum.GetValues<T>().Select(value => (value.ToString(), value))]);

    /// <exception cref="ArgumentException">There is no such text.</exception>
    public T ToValue(string? text)
    {
        foreach (var pair in pairs)
            if (pair.Text == text) return pair.Value;
        throw new ArgumentException(complaint + text);
    }

    /// <exception cref="ArgumentException">The value never travels.</exception>
    public string ToText(T value)
    {
        foreach (var pair in pairs)
            if (EqualityComparer<T>.Default.Equals(pair.Value, value)) return pair.Text;
        throw new ArgumentException(complaint + value);
    }
}
