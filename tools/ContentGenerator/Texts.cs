namespace Klavern.ContentGenerator;

/// <summary>The texts that travel with the rules. Whoever names a text key adds its text here.</summary>
sealed class Texts
{
    const int Languages = 14;
    readonly SortedDictionary<string, string> _english = new(StringComparer.OrdinalIgnoreCase);

    public string Add(string key, string english)
    {
        if (_english.TryGetValue(key, out string? other) && other != english)
            throw new InvalidDataException($"The text key \"{key}\" means both \"{other}\" and \"{english}\".");
        _english[key] = english;
        return key;
    }

    /// <summary>A race's name; race histories look up each of its words.</summary>
    public string AddWords(string name)
    {
        foreach (string word in name.Split(' ').Where(word => !int.TryParse(word, out _))) Add(word, word);
        return name;
    }

    public void Write(Output output) => output.Table("localization",
        _english.Select(text => Enumerable.Repeat(text.Value, Languages).Prepend(text.Key)).Prepend(
            ["key", "English", "French", "Italian", "German", "Spanish", "Chinese", "Japanese", "Arabic", "Portuguese", "Russian", "Turkish", "Indonesian", "ChineseTraditional", "Korean"]));
}
