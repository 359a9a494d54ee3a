using System.Text.RegularExpressions;

namespace Klavern;

public static partial class StringUtils
{
    /// <summary>Removes backslashes, double quotes and square brackets.</summary>
    public static string RemoveJSONEscapes(string text) => RemoveAll(text, ["\\", "\"", "[", "]"]);

    /// <summary>One text after the other, so a removal can make a match for a later one.</summary>
    public static string RemoveAll(string text, IEnumerable<string> removed) =>
        removed.Aggregate(text, (rest, part) => rest.Replace(part, ""));

    /// <summary>One key after the other, so a replacement can be replaced again by a later one.</summary>
    public static string ReplaceAll(string text, IEnumerable<KeyValuePair<string, string>> replacements) =>
        replacements.Aggregate(text, (result, pair) => result.Replace(pair.Key, pair.Value));

    /// <summary>Typewriter quotes, which are easy to write, as printers set them: don’t, “now”.</summary>
    public static string SetQuotes(string text) =>
        text.AsSpan().ContainsAny('"', '\'') ? OpeningQuote().Replace(text, "“").Replace('"', '”').Replace('\'', '’') : text;

    [GeneratedRegex("(?<=^|[\\s(])\"")]
    private static partial Regex OpeningQuote();
}
