/*
 * Reads the comma-separated table of studs into BreedingHorse records that are looked up by id.
 * LoadFromData lets ConfigurationRow split the table, and ReadHorse picks the cells of one row by
 * the column constants. A short row does not fail: its missing texts become empty and its missing
 * numbers 0.
 */
namespace Klavern.Configuration;

/// <summary>The table of studs, below a header row. Rows without an id are left out; of two with one id the later counts.</summary>
public sealed class BreedingConfiguration : IConfiguration
{
    /// <summary>
    /// Columns count from 0 and must match the table's layout. A column inserted in the middle
    /// shifts every index after it, and nothing here checks the header names.
    /// </summary>
    public const int IdIndex = 0;
    public const int NameIndex = 1;
    public const int GenomeIndex = 2;
    public const int BurstMinIndex = 3;
    public const int BurstMaxIndex = 4;
    public const int HeartMinIndex = 5;
    public const int HeartMaxIndex = 6;
    public const int SpeedMinIndex = 7;
    public const int SpeedMaxIndex = 8;
    public const int StaminaMinIndex = 9;
    public const int StaminaMaxIndex = 10;
    public const int StartMinIndex = 11;
    public const int StartMaxIndex = 12;
    public const int TemperMinIndex = 13;
    public const int TemperMaxIndex = 14;
    public const int LeftTurnIndex = 15;
    public const int RightTurnIndex = 16;
    public const int DirtIndex = 17;
    public const int GrassIndex = 18;
    public const int MudIndex = 19;
    public const int DistMinIndex = 20;
    public const int DistMaxIndex = 21;
    public const int RunningStyleIndex = 22;
    public const int ParentOneIndex = 23;
    public const int ParentTwoIndex = 24;
    public const int PeakAgeIndex = 25;
    public const int LetterGradeIndex = 26;

    public Dictionary<string, BreedingHorse> BreedersByID { get; } = [];

    /// <summary>
    /// A null or empty table gives a configuration without studs, not an error.
    /// </summary>
    public static BreedingConfiguration LoadFromData(string? table)
    {
        var configuration = new BreedingConfiguration();
        // Empty lines are gone before rows are counted, so row 0 is the first line with content,
        // and that one is skipped as the header.
        foreach (var row in ConfigurationRow.Read(table, firstRow: 1))
            if (!string.IsNullOrEmpty(row[IdIndex])) configuration.BreedersByID[row.Text(IdIndex)] = ReadHorse(row);
        return configuration;
    }

    /// <summary>
    /// The casts take the number as it is: 2 becomes Great, an empty cell becomes Bad or
    /// PaceSetter, and a number outside the enum stays as a value without a name. Missing parents
    /// become empty strings, not null.
    /// </summary>
    private static BreedingHorse ReadHorse(ConfigurationRow row) => new()
    {
        Id = row.Text(IdIndex),
        Name = row.Text(NameIndex),
        Genome = row.Text(GenomeIndex),
        BurstMin = row.Int(BurstMinIndex),
        BurstMax = row.Int(BurstMaxIndex),
        HeartMin = row.Int(HeartMinIndex),
        HeartMax = row.Int(HeartMaxIndex),
        SpeedMin = row.Int(SpeedMinIndex),
        SpeedMax = row.Int(SpeedMaxIndex),
        StaminaMin = row.Int(StaminaMinIndex),
        StaminaMax = row.Int(StaminaMaxIndex),
        StartMin = row.Int(StartMinIndex),
        StartMax = row.Int(StartMaxIndex),
        TemperMin = row.Int(TemperMinIndex),
        TemperMax = row.Int(TemperMaxIndex),
        LeftTurnSkill = (SkillLevel)row.Int(LeftTurnIndex),
        RightTurnSkill = (SkillLevel)row.Int(RightTurnIndex),
        DirtSkill = (SkillLevel)row.Int(DirtIndex),
        GrassSkill = (SkillLevel)row.Int(GrassIndex),
        MudSkill = (SkillLevel)row.Int(MudIndex),
        DistanceMin = row.Uint(DistMinIndex),
        DistanceMax = row.Uint(DistMaxIndex),
        RunningStyle = (RunningStyle)row.Int(RunningStyleIndex),
        ParentOneId = row.Text(ParentOneIndex),
        ParentTwoId = row.Text(ParentTwoIndex),
        PeakAge = row.Uint(PeakAgeIndex),
        LetterGrade = row.Text(LetterGradeIndex),
    };
}
