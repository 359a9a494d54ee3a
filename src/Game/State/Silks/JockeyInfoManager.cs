namespace Klavern;

/// <summary>The riders by number.</summary>
public static class JockeyInfoManager
{
    private const int Columns = 12;

    private static readonly Dictionary<int, Jockey> Roster = ReadRoster();

    public static Jockey? GetJockeyById(int id)
    {
        if (Roster.TryGetValue(id, out var jockey)) return jockey;
        Logger.Error(FormattableString.Invariant($"No jockey matches id {id}"));
        return null;
    }

    private static Dictionary<int, Jockey> ReadRoster()
    {
        var roster = new Dictionary<int, Jockey>();
        foreach (string line in (GameData.GetJockeyData() ?? "").Split('\n').Skip(1))
        {
            string[] fields = CSVUtils.SplitCsvLine(line);
            if (fields.Length >= Columns) roster[BkUtils.SafeParseInt(fields[0])] = Read(fields);
        }
        return roster;
    }

    private static Jockey Read(string[] fields) => new()
    {
        Id = BkUtils.SafeParseInt(fields[0]),
        Name = fields[1],
        Style = BkUtils.ParseEnum(fields[2], RunningStyle.CLOSER),
        StrongAttribute = BkUtils.ParseEnum(fields[3], JockeyAttributes.VISION),
        HiringCost = new VirtualCurrencyBundle(BkUtils.SafeParseUint(fields[4]), BkUtils.SafeParseUint(fields[5]), 0, 0),
        Skin = "Skintone" + fields[6],
    };
}
