/*
 * Writes a value as JSON by its runtime type and reads stored objects back. Append chooses the
 * form, and maps and lists return to it for their contents, so nesting works to any depth the
 * stack allows. Values read back as JsonElement are written again with their raw text.
 */
using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Klavern.PublisherSdk;

/// <summary>JSON as the collector takes it: plain ASCII on one line, so that a record's length is its size in the queue file.</summary>
public static class VtJson
{
    public static string Write(object? value) => Append(new StringBuilder(), value).ToString();

    /// <summary>The members in their order; null when the text is no JSON object.</summary>
    public static OrderedDictionary<string, JsonElement>? ReadObject(string? text)
    {
        // Malformed text gives null instead of an exception, as does the JSON literal null.
        try { return text == null ? null : JsonSerializer.Deserialize<OrderedDictionary<string, JsonElement>>(text); }
        catch (JsonException) { return null; }
    }

    /// <summary>
    /// The order of the cases matters. NaN and infinity come before the numbers because JSON cannot
    /// express them, and maps come before lists because a dictionary is also a sequence. Enum
    /// values match no number case and end as quoted text.
    /// </summary>
    private static StringBuilder Append(StringBuilder json, object? value) => value switch
    {
        null => json.Append("null"),
        bool truth => json.Append(truth ? "true" : "false"),
        double number when !double.IsFinite(number) => json.Append("null"),
        float number when !float.IsFinite(number) => json.Append("null"),
        sbyte or byte or short or ushort or int or uint or long or ulong or float or double or decimal => json.Append(VtUtils.ToText(value)),
        JsonElement readBack => json.Append(readBack.GetRawText()),
        IDictionary map => AppendMap(json, map),
        IEnumerable list and not string => AppendList(json, list),
        _ => AppendText(json, VtUtils.ToText(value) ?? ""),
    };

    private static StringBuilder AppendMap(StringBuilder json, IDictionary map)
    {
        json.Append('{');
        string separator = "";
        foreach (DictionaryEntry entry in map)
        {
            AppendText(json.Append(separator), VtUtils.ToText(entry.Key) ?? "");
            Append(json.Append(':'), entry.Value);
            separator = ",";
        }
        return json.Append('}');
    }

    /// <summary>
    /// Each item is written to a string of its own and then joined; an empty list gives [].
    /// </summary>
    private static StringBuilder AppendList(StringBuilder json, IEnumerable list) =>
        json.Append('[').AppendJoin(',', list.Cast<object?>().Select(Write)).Append(']');

    private static StringBuilder AppendText(StringBuilder json, string text)
    {
        json.Append('"');
        foreach (char letter in text)
        {
            int escape = "\"\\\b\f\n\r\t".IndexOf(letter);
            if (escape >= 0) json.Append('\\').Append("\"\\bfnrt"[escape]);
            else if (letter is < ' ' or > '~') json.Append(CultureInfo.InvariantCulture, $"\\u{(int)letter:x4}");
            else json.Append(letter);
        }
        return json.Append('"');
    }
}
