/*
 * Turns the jockey table of the game data into Jockey objects. The table is split into text fields
 * once, when the class is first used, and kept in Roster. Each lookup then builds a fresh jockey
 * from its row, so a change to one result does not reach the next.
 */
namespace Klavern;

/// <summary>Looks up jockeys by number.</summary>
public static class JockeyInfoManager
{
    private const int Columns = 12, WeakMaximum = 2, StrongMaximum = 3;

    private static readonly Dictionary<int, string[]> Roster = ReadRoster();

    public static Jockey? GetJockeyById(int id)
    {
        if (Roster.TryGetValue(id, out string[]? fields)) return Read(id, fields);
        Logger.Error(FormattableString.Invariant($"No jockey matches id {id}"));
        return null;
    }

    /// <summary>
    /// The first line is skipped and rows with fewer than 12 fields are dropped. Ids must differ
    /// after parsing, because ToDictionary throws on a repeated key.
    /// </summary>
    private static Dictionary<int, string[]> ReadRoster() => (GameData.GetJockeyData() ?? "").Split('\n').Skip(1)
        .Select(CSVUtils.SplitCsvLine).Where(fields => fields.Length >= Columns)
        .ToDictionary(fields => BkUtils.SafeParseInt(fields[0]));

    private static Jockey Read(int id, string[] fields)
    {
        var jockey = new Jockey
        {
            Id = id,
            Name = fields[1],
            ProficientStyles = { [BkUtils.ParseEnum(fields[2], RunningStyle.CLOSER)] = 1 },
            HiringCost = new VirtualCurrencyBundle(horseshoes: BkUtils.SafeParseUint(fields[4]), cash: BkUtils.SafeParseUint(fields[5]), 0, 0),
            Skin = "Skintone" + fields[6],
        };
        var strong = BkUtils.ParseEnum(fields[3], JockeyAttributes.VISION);
        // For a strong STRENGTH, that attribute gets the limit 3 and the other four get 2.
        foreach (var (each, attribute) in jockey.Attributes) attribute.Maximum = each == strong ? StrongMaximum : WeakMaximum;
        return jockey;
    }
}
