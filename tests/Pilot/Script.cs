namespace Klavern.Pilot;

internal sealed record Step(int Line, string Text, string Verb);

/// <summary>A script file: one step a line, "#" begins a remark.</summary>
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
        return new Script(file, Path.GetFileNameWithoutExtension(file), steps);
    }
}
