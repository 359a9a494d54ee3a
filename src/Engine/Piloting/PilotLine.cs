using System.Globalization;

namespace Klavern.Engine;

/// <summary>Parses a script line: words by blanks, texts in quotes, and "within 20" for a longer patience.</summary>
public static class PilotLine
{
    public static List<string> Split(string line, out double patience)
    {
        var words = Split(line);
        patience = 0;
        if (words is [.., "within", var seconds])
        {
            patience = Number(seconds);
            words.RemoveRange(words.Count - 2, 2);
        }
        return words;
    }

    /// <summary>A word in quotes keeps its first one, so that a text can be told from a name.</summary>
    public static List<string> Split(string line)
    {
        var words = new List<string>();
        for (int i = 0; i < line.Length; i++)
        {
            if (line[i] == ' ') continue;
            if (line[i] == '#') break;
            bool isText = line[i] == '"';
            int end = isText ? line.IndexOf('"', i + 1) : line.IndexOf(' ', i);
            if (isText && end < 0) throw new FormatException("a text has no closing quote");
            if (end < 0) end = line.Length;
            words.Add(line[i..end]);
            i = end;
        }
        return words;
    }

    public static double Number(string word) =>
        double.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out double value)
            ? value
            : throw new FormatException($"'{word}' is no number");
}
