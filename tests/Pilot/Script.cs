using System.Globalization;

namespace Klavern.Pilot;

internal sealed record Step(string File, int Line, string Text)
{
    public string Verb => Text.Split(' ')[0];
}

/// <summary>A script file: one step a line, "#" begins a remark. What stands between "repeat 5" and "end" is played five times.</summary>
internal sealed record Script(string File, string Name, IReadOnlyList<Step> Steps)
{
    /// <summary>Roughly what it takes to play, in steps: starts and pictures are what costs.</summary>
    public int Weight => Steps.Sum(step => step.Verb switch { "start" or "restart" or "kill" => 100, "sheet" => 60, "picture" or "colour" => 8, _ => 1 });

    /// <param name="home">The pilot's folder, with "Scripts" and "Ways" in it.</param>
    public static Script Read(string file, string home)
    {
        string name = Path.GetRelativePath(Path.Combine(home, "Scripts"), file);
        if (name.StartsWith("..", StringComparison.Ordinal)) name = Path.GetFileName(file);
        return new Script(file, Path.ChangeExtension(name, null), Unroll([.. ReadSteps(file, Path.Combine(home, "Ways"))]));
    }

    /// <summary>"arrive stable size=800x900" is a start with a prepared player, and then the way of that name.</summary>
    private static IEnumerable<Step> ReadSteps(string file, string ways) => System.IO.File.ReadLines(file)
        .Select((line, index) => new Step(file, index + 1, line.Trim()))
        .Where(step => step.Text.Length > 0 && step.Text[0] != '#')
        .SelectMany(step => step.Text.Split(' ', 3) switch
        {
            ["include", var name, ..] => Included(step, name, ways),
            ["arrive", var name, .. var settings] => Included(step, name, ways).Prepend(step with { Text = "start player=rich " + string.Concat(settings) }),
            _ => [step],
        });

    private static IEnumerable<Step> Included(Step step, string name, string ways)
    {
        string file = Path.Combine(ways, name + ".pilot");
        return System.IO.File.Exists(file) ? ReadSteps(file, ways) : throw new FormatException($"{step.File}({step.Line}): there is no {file}");
    }

    private static List<Step> Unroll(List<Step> steps)
    {
        var played = new List<Step>();
        var open = new Stack<(int Start, int Times)>();
        foreach (var step in steps)
        {
            if (step.Verb == "repeat") open.Push((played.Count, int.Parse(step.Text.Split(' ')[1], CultureInfo.InvariantCulture)));
            else if (step.Verb == "end")
            {
                var (start, times) = open.Pop();
                var block = played[start..];
                for (int i = 1; i < times; i++) played.AddRange(block);
            }
            else played.Add(step);
        }
        return played;
    }
}
