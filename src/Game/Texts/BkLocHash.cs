namespace Klavern;

/// <summary>Values for the placeholders of a text, filled in the order given.</summary>
public sealed class BkLocHash
{
    /// <param name="namesAndValues">name, value, name, value …; a name without braces gets them.</param>
    public BkLocHash(params string[] namesAndValues)
    {
        if (namesAndValues.Length % 2 != 0)
        {
            Logger.Error("Invalid number of strings passed through");
            return;
        }
        Table = [];
        for (int i = 0; i < namesAndValues.Length; i += 2)
        {
            string name = namesAndValues[i];
            if (!name.Contains('{') && !name.Contains('}')) name = $"{{{name}}}";
            Table.Add(name, namesAndValues[i + 1]);
        }
    }

    /// <summary>The values by placeholder. Null when names and values did not pair up; then nothing is replaced.</summary>
    public OrderedDictionary<string, string>? Table { get; }
}
