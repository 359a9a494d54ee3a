using System.Text;

namespace Klavern.Engine;

/// <summary>A stretch of a text with a colour of its own.</summary>
internal readonly record struct ColoredRun(int Start, int End, Color Color);

/// <summary>A parser that takes the colour marks out of a text. What only looks like a mark stays as it is.</summary>
internal static class TextMarks
{
    private const string Opening = "<color=", Closing = "</color>";

    public static (string Text, IReadOnlyList<ColoredRun> Runs) Read(string marked)
    {
        if (!marked.Contains(Opening, StringComparison.Ordinal)) return (marked, []);

        var text = new StringBuilder(marked.Length);
        var runs = new List<ColoredRun>();
        var open = new Stack<(Color Color, int Start)>();
        for (int i = 0; i < marked.Length;)
        {
            if (ReadOpening(marked, i) is { } mark)
            {
                open.Push((mark.Color, text.Length));
                i += mark.Length;
            }
            else if (open.Count > 0 && string.CompareOrdinal(marked, i, Closing, 0, Closing.Length) == 0)
            {
                Close();
                i += Closing.Length;
            }
            else text.Append(marked[i++]);
        }
        while (open.Count > 0) Close();
        return (text.ToString(), runs);

        // Inner runs are closed first, so the first run that covers a character is the one that counts.
        void Close()
        {
            var (color, start) = open.Pop();
            if (text.Length > start) runs.Add(new ColoredRun(start, text.Length, color));
        }
    }

    private static (Color Color, int Length)? ReadOpening(string text, int place)
    {
        if (string.CompareOrdinal(text, place, Opening, 0, Opening.Length) != 0) return null;
        int end = text.IndexOf('>', place);
        if (end < 0) return null;
        string color = text[(place + Opening.Length)..end];
        bool isColor = color.Length is 7 or 9 && color[0] == '#' && color.Skip(1).All(char.IsAsciiHexDigit);
        return isColor ? (Theme.ParseHex(color), end + 1 - place) : null;
    }
}
