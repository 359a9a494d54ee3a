using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Klavern.ContentGenerator;

/// <summary>The folder the rule files go to: UTF-8 without a byte-order mark, invariant numbers.</summary>
public sealed class Output(string folder)
{
    private static readonly JsonSerializerOptions Options = new() { WriteIndented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public void Json(string name, object content) => Write(name + ".json", JsonSerializer.Serialize(content, Options) + "\n");

    /// <summary>A table as its readers expect it: texts with commas or quotes are quoted, no cell holds a line break.</summary>
    public void Table(string name, IEnumerable<IEnumerable<object>> rows) =>
        Write(name + ".csv", string.Concat(rows.Select(row => string.Join(',', row.Select(Cell)) + "\n")));

    private static string Cell(object value)
    {
        string text = FormattableString.Invariant($"{value}");
        if (text.Contains('\n')) throw new InvalidDataException($"A cell cannot hold a line break: {text}");
        return text.Contains(',') || text.Contains('"') ? $"\"{text.Replace("\"", "\"\"")}\"" : text;
    }

    private void Write(string file, string text) => File.WriteAllText(Path.Combine(folder, file), text, new UTF8Encoding(false));
}
