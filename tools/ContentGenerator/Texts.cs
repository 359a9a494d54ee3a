namespace Klavern.ContentGenerator;

/// <summary>The texts that travel with the rules. Whoever names a text key adds its text here.</summary>
internal sealed class Texts(string translationFolder)
{
    private static readonly string[] Languages =
        ["French", "Italian", "German", "Spanish", "Chinese", "Japanese", "Arabic", "Portuguese",
            "Russian", "Turkish", "Indonesian", "ChineseTraditional", "Korean"];

    private readonly SortedDictionary<string, string> _english = new(StringComparer.OrdinalIgnoreCase);

    public string Add(string key, string english)
    {
        if (_english.TryGetValue(key, out string? other) && other != english)
            throw new InvalidDataException($"The text key \"{key}\" means both \"{other}\" and \"{english}\".");
        _english[key] = english;
        return key;
    }

    /// <summary>In every language that has a translation; names and the rest stay as they are.</summary>
    public void Write(Output output)
    {
        var translations = Languages.Select(ReadTranslations).ToList();
        output.Table("localization", _english
            .Select(text => translations.Select(table => table.GetValueOrDefault(text.Key.ToLowerInvariant(), text.Value))
                .Prepend(text.Value).Prepend(text.Key))
            .Prepend(["key", "English", .. Languages]));
    }

    private Dictionary<string, string> ReadTranslations(string language) =>
        Directory.EnumerateFiles(Path.Combine(translationFolder, language)).SelectMany(File.ReadLines)
            .Select(line => line.Split('=')).Where(pieces => pieces.Length > 1)
            .ToDictionary(pieces => pieces[0].ToLowerInvariant(), pieces => pieces[1]);
}
