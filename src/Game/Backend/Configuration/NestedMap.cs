namespace Klavern;

/// <summary>A multimap: several values for a key.</summary>
public sealed class NestedMap<TKey, TValue> : Dictionary<TKey, List<TValue>> where TKey : notnull
{
    public void Add(TKey key, TValue value)
    {
        if (!TryGetValue(key, out var values)) this[key] = values = [];
        values.Add(value);
    }

    public new void Add(TKey key, List<TValue> values)
    {
        foreach (var value in values) Add(key, value);
    }

    public bool Contains(TKey key, TValue value) => TryGetValue(key, out var values) && values.Contains(value);
    public bool Contains(TValue value) => Values.Any(values => values.Contains(value));
}
