namespace Klavern.Engine.Synthesis;

/// <summary>A chord by its usual sign: "G", "Em", "Dsus", "A7", "Cmaj7" or "D/F#" with another bass.</summary>
public sealed class Chord
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["sus"] = [0, 5, 7], ["sus2"] = [0, 2, 7], ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11], ["5"] = [0, 7],
    };

    private readonly int _bass;
    private readonly HashSet<int> _tones;

    private Chord(string sign)
    {
        string[] parts = sign.Split('/');
        int rootLength = parts[0].Length > 1 && parts[0][1] is ('#' or 'b') ? 2 : 1;
        int root = Melody.Key(parts[0][..rootLength] + "0");
        if (!Kinds.TryGetValue(parts[0][rootLength..], out int[]? steps)) throw new FormatException($"'{sign}' is no chord.");
        _tones = steps.Select(step => (root + step) % 12).ToHashSet();
        _bass = parts.Length > 1 ? Melody.Key(parts[1] + "0") % 12 : root % 12;
    }

    /// <summary>Signs with spaces between them; bar lines are for the reader.</summary>
    public static Chord[] Read(string signs) =>
        [.. signs.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Where(sign => sign != "|").Select(sign => new Chord(sign))];

    /// <summary>Its lowest tones from a key upwards. Chords taken above the same key follow each other in small steps.</summary>
    public int[] Above(int key, int count) => [.. Enumerable.Range(key, 12 * count).Where(candidate => _tones.Contains(candidate % 12)).Take(count)];

    /// <summary>Its bass, the first from a key upwards.</summary>
    public int BassFrom(int key) => key + ((_bass - key) % 12 + 12) % 12;
}
