using System.Collections.Concurrent;
using System.Globalization;
using Klavern.Engine;

namespace Klavern.Pilot;

/// <summary>
/// Photographs every view in other languages. Scripts look for English words, so each is played in English first; the other
/// languages then follow that run by the names of nodes and by the clock, to the fewest moments that show all texts.
/// </summary>
internal sealed class LanguageSheets(Func<Script, Run> begin, int jobs, bool takesPictures)
{
    private const string Survey = "texts";

    /// <summary>A longer text is a message, and worth a look even in a place that was seen before.</summary>
    private const int LongestLabel = 40;

    /// <summary>One line of the game's survey.</summary>
    private sealed record Shown(string Place, string Faults, string Words)
    {
        public string Kind => Words.Length > LongestLabel ? Place + Words[..(LongestLabel / 2)] : Place;

        public static List<Shown> Read(List<string> lines) =>
            [.. lines.Select(line => line.Split('\t', 3)).Select(cells => new Shown(cells[0], cells[1], cells[2]))];
    }

    /// <summary>A script as it went in English, with a survey in the place of each picture.</summary>
    private sealed record Lead(Script Script, List<(TimeSpan Took, List<string> Findings)> Trace);

    private sealed record Moment(Lead Lead, int Step, List<Shown> Texts);

    /// <summary>False when a text is cut off, broken or in another's way, or a script could not be followed.</summary>
    /// <param name="views">The names of the nodes that should be among the pictures.</param>
    public bool Take(List<Script> scripts, string[] languages, IEnumerable<string> views, string pictures)
    {
        var leads = new ConcurrentBag<Lead>();
        var problems = new ConcurrentBag<string>();
        SideBySide(scripts.Where(IsWorthFollowing).Select(Surveying), script =>
        {
            using var run = begin(script);
            if (run.Play() is { } problem) problems.Add("English: " + problem);
            leads.Add(new Lead(script, run.Trace));
        });

        var chosen = Fewest([.. leads.OrderBy(lead => lead.Script.Name, StringComparer.Ordinal).SelectMany(MomentsOf)]).GroupBy(moment => moment.Lead).ToList();
        var names = chosen.SelectMany(moments => moments).SelectMany(moment => moment.Texts).SelectMany(text => text.Place.Split('/')).ToHashSet();
        foreach (string view in views.Except(names)) Console.WriteLine($"no picture shows a text of {view}");

        foreach (string folder in languages.Select(language => Path.Combine(pictures, FolderOf(language))).Where(Directory.Exists))
            Directory.Delete(folder, recursive: true);
        SideBySide(chosen.SelectMany(_ => languages, (moments, language) => (moments, language)), job =>
        {
            foreach (string problem in Follow(job.moments.Key, [.. job.moments], job.language)) problems.Add($"{job.language}: {problem}");
        });

        foreach (string problem in problems.Order(StringComparer.Ordinal).DistinctBy(problem => problem.Split("  (")[0])) Console.WriteLine(problem);
        if (takesPictures) Console.WriteLine($"{chosen.Sum(moments => moments.Count())} pictures a language in {Path.Combine(pictures, FolderOf(""))}");
        return problems.IsEmpty;
    }

    private void SideBySide<T>(IEnumerable<T> work, Action<T> play) =>
        Parallel.ForEach(Partitioner.Create(work, EnumerablePartitionerOptions.NoBuffering), new ParallelOptions { MaxDegreeOfParallelism = jobs }, play);

    private static string FolderOf(string language) => "languages/" + language;

    private static bool IsWorthFollowing(Script script) =>
        script.Steps.Any(step => step.Verb == "picture")
            && !script.Steps.Any(step => step.Verb == "fails" || ChoosesLanguage(step));

    private static bool ChoosesLanguage(Step step) => PilotLine.Split(step.Text).Exists(word => word.Contains("language", StringComparison.OrdinalIgnoreCase));

    /// <summary>Nothing is drawn in this run, which makes it quick.</summary>
    private static Script Surveying(Script script) => script with
    {
        Steps = [.. script.Steps.SelectMany(step => PilotLine.Split(step.Text) switch
        {
            ["picture", var name] => [step with { Text = "pause 0.1" }, step with { Text = $"{Survey} # {name}" }],
            ["sheet", .., var seconds] => [step with { Text = "pause " + seconds }],
            ["colour", ..] => [],
            _ => (Step[])[step],
        }).Prepend(script.Steps[0] with { Text = "start" }).Skip(script.Steps[0].Verb == "start" ? 1 : 0)],
    };

    private static IEnumerable<Moment> MomentsOf(Lead lead) => Enumerable.Range(0, lead.Trace.Count)
        .Where(step => lead.Script.Steps[step].Verb == Survey).Select(step => new Moment(lead, step, Shown.Read(lead.Trace[step].Findings)));

    /// <summary>Again and again the moment with the most texts that no chosen one has.</summary>
    private static IEnumerable<Moment> Fewest(List<Moment> moments)
    {
        var seen = new HashSet<string>();
        while (moments.MaxBy(News) is { } best && News(best) > 0)
        {
            seen.UnionWith(best.Texts.Select(text => text.Kind));
            yield return best;
        }

        int News(Moment moment) =>
            moment.Texts.Where(text => text.Words.Any(char.IsLetter)).Select(text => text.Kind).Distinct().Count(kind => !seen.Contains(kind));
    }

    private IEnumerable<string> Follow(Lead lead, List<Moment> wanted, string language)
    {
        var steps = new List<Step>();
        var surveys = new List<(int At, string Picture, List<Shown> English)>();
        for (int i = 0; i <= wanted.Max(moment => moment.Step); i++)
        {
            var step = lead.Script.Steps[i];
            if (step.Verb == Survey)
            {
                string picture = $"{lead.Script.Name.Replace('/', '-')}-{step.Text.Split("# ")[1]}";
                surveys.Add((steps.Count, picture, Shown.Read(lead.Trace[i].Findings)));
                steps.Add(step);
                if (takesPictures && wanted.Exists(moment => moment.Step == i)) steps.Add(step with { Text = "picture " + picture });
            }
            else steps.AddRange(WithoutWords(step.Text, lead.Trace[i], language).Select(text => step with { Text = text }));
        }

        using var run = begin(lead.Script with { Name = FolderOf(language), Steps = steps });
        if (run.Play() is { } problem && run.Trace.Count < steps.Count) yield return "could not follow " + string.Join(' ', problem.Split('\n').Take(2));
        foreach (var (at, picture, english) in surveys.Where(survey => survey.At < run.Trace.Count))
            foreach (var text in Shown.Read(run.Trace[at].Findings).Where(text => IsFault(text, english)))
                yield return $"{string.Join('/', text.Place.Split('/').TakeLast(4))}: {text.Faults}: \"{text.Words}\"  ({picture})";
    }

    /// <summary>Nothing may be cut off; what lies over another text in English too is meant to, as a card in a stack does.</summary>
    private static bool IsFault(Shown text, List<Shown> english) =>
        text.Words.Any(char.IsLetter) && text.Faults.Split(", ", StringSplitOptions.RemoveEmptyEntries)
        .Any(fault => fault == "cut off" || !english.Exists(same => same.Place == text.Place && same.Faults.Contains(fault, StringComparison.Ordinal)));

    private static string[] WithoutWords(string step, (TimeSpan Took, List<string> Findings) english, string language) => PilotLine.Split(step) switch
    {
        ["start", ..] => [$"start language={language} {step["start".Length..]}"],
        ["tap", ['"', ..], ..] => [Pause(english.Took - TimeSpan.FromSeconds(0.3)), $"tap {english.Findings[0]} within 30"],
        ["see" or "wait" or "gone" or "unseen", ['"', ..], ..] or ["link" or "line" or "check", ..] => [Pause(english.Took)],
        _ => [step],
    };

    /// <summary>A step takes a frame by itself.</summary>
    private static string Pause(TimeSpan span) => string.Create(CultureInfo.InvariantCulture, $"pause {Math.Max(0, span.TotalSeconds - 0.04):0.###}");
}
