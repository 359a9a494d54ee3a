using System.Globalization;

namespace Klavern.Engine.Synthesis;

/// <param name="Beat">Counted from the melody's beginning.</param>
/// <param name="Key">Its pitch's number on a keyboard.</param>
public readonly record struct Note(double Beat, double Beats, int Key);

/// <summary>
/// Written music: "G4:2 A4:1 -:1 | B4:4" are two notes, a rest, a bar line and a long note. A length counts until the next one
/// is given.
/// </summary>
public static class Melody
{
    private const string White = "C D EF G A B";

    /// <exception cref="FormatException">A note cannot be read, or a bar does not have its beats.</exception>
    public static List<Note> Read(string text, double beatsPerBar = 4)
    {
        var notes = new List<Note>();
        double beat = 0, beats = 1;
        foreach (string word in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                if (Math.Abs(beat / beatsPerBar - Math.Round(beat / beatsPerBar)) > 1e-6)
                    throw new FormatException($"The bar before beat {beat} of '{text}' is not {beatsPerBar} beats long.");
                continue;
            }
            string[] parts = word.Split(':');
            if (parts.Length > 1) beats = double.Parse(parts[1], CultureInfo.InvariantCulture);
            if (parts[0] != "-") notes.Add(new Note(beat, beats, Key(parts[0])));
            beat += beats;
        }
        return notes;
    }

    /// <summary>"C4" is 60; "F#3" and "Bb5" are black keys.</summary>
    public static int Key(string name)
    {
        int white = White.IndexOf(name[0], StringComparison.Ordinal);
        if (white < 0 || !char.IsAsciiDigit(name[^1])) throw new FormatException($"'{name}' is no note.");
        int black = name.Length == 2 ? 0 : name[1] == '#' ? 1 : -1;
        return (name[^1] - '0' + 1) * 12 + white + black;
    }
}
