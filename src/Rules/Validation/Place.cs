using System.Diagnostics.CodeAnalysis;

namespace Klavern;

/// <summary>A path in a document, where violations are noted under its path.</summary>
internal readonly record struct Place(string Path, List<Violation> Violations)
{
    public Place this[string key] => this with { Path = Path.Length == 0 ? key : $"{Path}.{key}" };
    public Place this[int index] => this with { Path = $"{Path}[{index}]" };

    public bool Require(bool isTrue, string problem)
    {
        if (!isTrue) Violations.Add(new Violation(Path, problem));
        return isTrue;
    }

    public bool RequireValue([NotNullWhen(true)] object? value) => Require(value is not null, "is missing");

    public void RequireOneOf(string? text, IEnumerable<string> vocabulary) =>
        Require(text is not null && vocabulary.Contains(text), $"cannot be \"{text}\"");

    /// <summary>Every item with its place; a list that is missing is noted and has none.</summary>
    public List<(Place At, T Item)> Items<T>(IEnumerable<T>? list)
    {
        if (!RequireValue(list)) return [];
        var place = this;
        return [.. list.Select((item, index) => (At: place[index], Item: item)).Where(entry => entry.At.RequireValue(entry.Item))];
    }

    /// <summary>Every value with its place under its key; a dictionary that is missing is noted and has none.</summary>
    public List<(Place At, TKey Key, T Value)> Entries<TKey, T>(IEnumerable<KeyValuePair<TKey, T>>? dictionary)
    {
        if (!RequireValue(dictionary)) return [];
        var place = this;
        return [.. dictionary.Select(pair => (At: place[pair.Key!.ToString()!], pair.Key, pair.Value)).Where(entry => entry.At.RequireValue(entry.Value))];
    }

    public void RequireDistinct(HashSet<string> seen, string? id)
    {
        if (Require(!string.IsNullOrEmpty(id), "is missing")) Require(seen.Add(id!), $"is used twice: \"{id}\"");
    }
}
