using System.Text.RegularExpressions;

namespace Klavern;

public static partial class CSVUtils
{
    /// <summary>
    /// The fields of one table line, untrimmed. Outer quotes are removed, doubled ones inside stay
    /// doubled, and a comma at the very end starts no further field.
    /// </summary>
    public static string[] SplitCsvLine(string line) =>
        [.. Field.Matches(line).Select(match => match.Groups["field"].Value)];

    [GeneratedRegex("""(?:(?<field>(?=[,\r\n]))|"(?<field>(?:[^"]|"")+)"|(?<field>[^,\r\n]+)),?""")]
    private static partial Regex Field { get; }
}
