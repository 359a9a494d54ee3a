using System.Text.RegularExpressions;
using Klavern.Configuration;
using Klavern.Engine;

namespace Klavern;

/// <summary>Checks the texts of the fourteen languages. A translator's file holds the rules' texts as well.</summary>
[KeptAcrossTests]
internal static partial class TextCheck
{
    /// <summary>The one text whose placeholders a translator may choose: each country writes odds in its own way.</summary>
    private const string OddsKey = "oddsnumber";

    private static readonly Dictionary<string, string> English = Translatable();

    /// <summary>Prints all that is wrong or still English; 0 when nothing is.</summary>
    public static int Report()
    {
        var problems = Problems().Concat(StillEnglish()).ToList();
        foreach (string problem in problems) Console.WriteLine(problem);
        if (problems.Count == 0) Console.WriteLine($"All {BkLoc.OrderedLanguages.Count} languages are complete.");
        return problems.Count == 0 ? 0 : 1;
    }

    /// <summary>A translator's work sheet: the English lines that a language lacks, with their remarks, under the file they belong in.</summary>
    /// <exception cref="FormatException">There is no such language.</exception>
    public static int PrintUntranslated(string language)
    {
        if (!Enum.GetNames<BkLoc.Language>().Contains(language))
            throw new FormatException($"The languages are {string.Join(", ", BkLoc.OrderedLanguages)}.");
        var covered = BkLoc.LoadShipped(language).Keys.ToHashSet();
        var files = BkLoc.FilesOf(nameof(BkLoc.Language.English)).Order().Select(path => (Path.GetFileName(path), Assets.Load<string>(path)!));
        foreach (var (name, text) in files.Append(("rules", RulesTexts())))
        {
            var lines = LinesNotIn(covered, text).ToList();
            if (lines.Count > 0) Console.WriteLine($"## content/texts/{language}/{name}.txt\n{string.Join('\n', lines)}\n");
        }
        return 0;
    }

    private static IEnumerable<string> LinesNotIn(HashSet<string> covered, string text)
    {
        var remarks = new List<string>();
        bool afterText = false;
        foreach (string line in text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            string[] pieces = line.Split('=');
            if (pieces.Length == 1 && afterText) remarks.Clear();
            afterText = pieces.Length > 1;
            string key = pieces[0].ToLowerInvariant();
            if (!afterText) remarks.Add(line);
            if (!afterText || !English.ContainsKey(key) || !covered.Add(key)) continue;
            foreach (string remark in remarks) yield return remark;
            remarks.Clear();
            yield return line;
        }
    }

    private static IEnumerable<string> StillEnglish() =>
        from language in BkLoc.OrderedLanguages.Except([BkLoc.Language.English])
        let keys = string.Join(", ", English.Keys.Except(BkLoc.LoadShipped(language.ToString()).Keys))
        where keys.Length > 0
        select $"{language}: still English: {keys}";

    /// <summary>Faults in what is written. A text that waits for its translation is none: it shows in English until a release.</summary>
    public static IEnumerable<string> Problems() =>
        [.. KeysWithoutText(), .. BkLoc.OrderedLanguages.Select(language => $"{language}").Append(BkLoc.Names).SelectMany(ProblemsOf)];

    private static IEnumerable<string> ProblemsOf(string table)
    {
        var seen = new Dictionary<string, string>();
        return BkLoc.FilesOf(table).SelectMany(path => ProblemsOf(table, path, seen));
    }

    /// <param name="seen">The keys of the table's earlier files, and the file of each.</param>
    private static IEnumerable<string> ProblemsOf(string table, string path, Dictionary<string, string> seen)
    {
        string text = Assets.Load<string>(path)!, file = Assets.FileOf<string>(path)!;
        string missing = FontFaces.MissingIn(string.Concat(text.Where(letter => !char.IsControl(letter)).Distinct()));
        if (missing.Length > 0) yield return $"{file}: no font has {missing}";

        foreach (string[] entry in text.Split('\n').Select(line => line.TrimEnd('\r').Split('=')).Where(pieces => pieces.Length > 1))
        {
            string key = entry[0].ToLowerInvariant();
            if (entry.Length > 2) yield return $"{file}: '{key}' has a second \"=\", and what follows it is lost";
            if (!seen.TryAdd(key, path)) yield return $"{file}: '{key}' already stands in {seen[key]}";
            else if (table != BkLoc.Names && ProblemOf(key, entry[1], Enum.Parse<BkLoc.Language>(table)) is { } problem)
                yield return $"{file}: '{key}' {problem}";
        }
    }

    private static string? ProblemOf(string key, string text, BkLoc.Language language)
    {
        string word = key.Replace(BkLoc.SpokenEnding, "", StringComparison.Ordinal).Replace(BkLoc.LabelEnding, "", StringComparison.Ordinal);
        if (!English.TryGetValue(word, out string? english)) return "has no English text";
        string[] marks = MarksOf(text), wanted = MarksOf(english);
        if (key == OddsKey ? marks.Except(RaceTexts.OddsMarks).Any() : !marks.SequenceEqual(wanted)) return $"should have the marks {string.Join(' ', wanted)}";
        int forms = WordForms.CountIn(language);
        return WordForms.CountsIn(text).Any(count => count != forms) ? $"should have {forms} forms in a mark" : null;
    }

    private static IEnumerable<string> KeysWithoutText()
    {
        var known = new HashSet<string>([.. English.Keys, .. BkLoc.LoadShipped(BkLoc.Names).Keys], StringComparer.OrdinalIgnoreCase);
        return from use in KeysInUse.All().Distinct() where !known.Contains(use.Key) select $"{use.Place}: there is no text '{use.Key}'";
    }

    /// <summary>The game's English texts and those of the rules; a rule text that is its own key is a name.</summary>
    private static Dictionary<string, string> Translatable()
    {
        var texts = BkLoc.LoadShipped(nameof(BkLoc.Language.English));
        foreach (var (key, text) in BkLoc.LoadDictionary(RulesTexts()))
            if (!key.Equals(text, StringComparison.OrdinalIgnoreCase)) texts.TryAdd(key, text);
        return texts;
    }

    private static string RulesTexts() =>
        LocalizationExpansion.LoadFromData(Assets.Load<string>(ConfigurationTypes.Localization)!).Localizations[nameof(BkLoc.Language.English)];

    /// <summary>The placeholders in a text. How often one stands and where a line breaks is the translator's choice, as are words that depend on one.</summary>
    private static string[] MarksOf(string text) =>
        [.. Mark().Matches(text).Select(match => $"{{{match.Groups["name"].Value}}}").Where(mark => mark != "{nl}").Distinct().Order(StringComparer.Ordinal)];

    [GeneratedRegex(@"\{(?<name>[^}|]*)(?:\|[^}]*#[^}]*)?\}")]
    private static partial Regex Mark();
}
