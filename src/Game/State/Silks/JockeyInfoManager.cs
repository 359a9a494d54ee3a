namespace Klavern;

/// <summary>The riders by number.</summary>
public static class JockeyInfoManager
{
    private const int NameColumn = 1, SkinColumn = 6, Columns = 12;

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
            if (fields.Length < Columns) continue;
            int id = BkUtils.SafeParseInt(fields[0]);
            roster[id] = new Jockey(id, fields[NameColumn], "Skintone" + fields[SkinColumn]);
        }
        return roster;
    }
}
