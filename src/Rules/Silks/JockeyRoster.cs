namespace Klavern;

/// <summary>The riders. Every horse has one of them, by number; the game draws the face that belongs to it.</summary>
public static class JockeyRoster
{
    /// <summary>
    /// One rider a line below the header: number, name, riding style, strong attribute, hiring cost in horseshoes and
    /// cash, skin tone, and the rider's own silks: pattern, base, crest, trim and accent colour.
    /// </summary>
    public static string Table { get; } = ReadTable();

    public static IReadOnlyList<int> Ids { get; } =
        [.. Table.Split('\n').Skip(1).Where(line => line.Length > 0).Select(line => SafeParser.SafeParseInt(CSVUtils.SplitCsvLine(line)[0]))];

    private static string ReadTable()
    {
        using var stream = typeof(JockeyRoster).Assembly.GetManifestResourceStream("jockeys.csv")!;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
