using System.Buffers;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Klavern;

/// <summary>
/// Upper-cases texts as signs are written. Turkish keeps the dot on the i of its own words (ÇİM), while names stay English (MIRAGE), also in the midst of
/// a Turkish text.
/// </summary>
public static partial class Capitals
{
    private static readonly SearchValues<char> OwnLetters = SearchValues.Create("çğıöşüÇĞİÖŞÜ");

    /// <summary>The running language's own words, in small letters; null where a capital i has no dot.</summary>
    private static HashSet<string>? _dotted;

    /// <summary>The German ß has a capital too, which <see cref="string.ToUpper(CultureInfo)"/> doesn't know.</summary>
    public static string Of(string text, CultureInfo culture) => _dotted != null && text.Contains('i')
        ? Word().Replace(text, word => word.Value.ToUpper(IsOwn(word.Value, culture) ? culture : CultureInfo.InvariantCulture))
        : text.ToUpper(culture).Replace('ß', 'ẞ');

    /// <summary>Takes over a language, with its texts and their English. A word with a capital that both of them hold is a name, wherever it stands.</summary>
    public static void Follow(CultureInfo culture, IEnumerable<(string Text, string English)> texts)
    {
        _dotted = null;
        if (char.ToUpper('i', culture) == 'I') return;

        var dates = culture.DateTimeFormat;
        HashSet<string> names = [];
        _dotted = [.. ((string[])[.. dates.MonthNames, .. dates.AbbreviatedMonthNames, .. dates.DayNames]).Select(name => name.ToLower(culture))];
        foreach (var (text, english) in texts)
        {
            string[] words = WordsOf(text);
            _dotted.UnionWith(words.Select(word => word.ToLower(culture)));
            names.UnionWith(words.Intersect(WordsOf(english)).Where(word => char.IsUpper(word[0])).Select(word => word.ToLower(culture)));
        }
        _dotted.ExceptWith(names);
    }

    private static string[] WordsOf(string text) => [.. Word().Matches(Mark().Replace(text, " ")).Select(word => word.Value)];

    private static bool IsOwn(string word, CultureInfo culture) => word.AsSpan().ContainsAny(OwnLetters) || _dotted!.Contains(word.ToLower(culture));

    [GeneratedRegex(@"\{[^{}]*\}")]
    private static partial Regex Mark();

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Word();
}
