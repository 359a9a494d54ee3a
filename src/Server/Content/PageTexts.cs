using System.Net;
using System.Text.RegularExpressions;

namespace Klavern.Server;

/// <summary>Fills the {keys} of a web page from the file "pages.txt" of a language. What that lacks comes in English.</summary>
internal sealed partial class PageTexts(string textFolder)
{
    /// <param name="language">As the request gave it: it chooses among the folders that exist, and never becomes a path.</param>
    public string Fill(string page, string? language)
    {
        var texts = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (string[] entry in LinesOf(language).Concat(LinesOf("English")).Select(line => line.Split('=')))
            if (entry.Length > 1) texts.TryAdd(entry[0], entry[1]);
        return Key().Replace(page, mark => WebUtility.HtmlEncode(StringUtils.SetQuotes(texts.GetValueOrDefault(mark.Groups[1].Value, mark.Value))));
    }

    private IEnumerable<string> LinesOf(string? language) =>
        Directory.GetDirectories(textFolder).Where(folder => Path.GetFileName(folder) == language)
            .SelectMany(folder => Directory.GetFiles(folder, "pages.txt")).SelectMany(File.ReadLines);

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex Key();
}
