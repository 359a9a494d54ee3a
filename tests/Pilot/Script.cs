using System.Globalization;

namespace Klavern.Pilot;

internal sealed record Step(int Line, string Text, string Verb);

/// <summary>A script file: one step a line, "#" begins a remark. What stands between "repeat 5" and "end" is played five times.</summary>
internal sealed record Script(string File, string Name, IReadOnlyList<Step> Steps)
{
    public static Script Read(string file)
    {
        var steps = new List<Step>();
        int number = 0;
        foreach (string line in System.IO.File.ReadLines(file))
        {
            number++;
            string text = line.Trim();
            if (text.Length > 0 && text[0] != '#') steps.Add(new Step(number, text, text.Split(' ')[0]));
        }
        return new Script(file, Path.GetFileNameWithoutExtension(file), Unroll(steps));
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
