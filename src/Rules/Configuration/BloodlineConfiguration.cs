namespace Klavern.Configuration;

/// <summary>The table of ancestors. It has no header: every row is a horse, and of two with one id the later counts.</summary>
public sealed class BloodlineConfiguration : IConfiguration
{
    public const int IdIndex = 0;
    public const int NameIndex = 1;
    public const int RunningStyleIndex = 2;
    public const int GradeIndex = 3;
    public const int ParentOneIndex = 4;
    public const int ParentTwoIndex = 5;

    public Dictionary<string, BloodlineData> HorsesByID { get; } = [];

    public static BloodlineConfiguration LoadFromData(string? table)
    {
        var configuration = new BloodlineConfiguration();
        foreach (var row in ConfigurationRow.Read(table, firstRow: 0))
            configuration.HorsesByID[row.Text(IdIndex)] = new BloodlineData
            {
                ID = row.Text(IdIndex),
                Name = row.Text(NameIndex),
                Style = row.Text(RunningStyleIndex),
                Grade = row.Int(GradeIndex),
                ParentOneID = row[ParentOneIndex],
                ParentTwoID = row[ParentTwoIndex],
            };
        return configuration;
    }
}
