using System.Text.Json.Serialization;

namespace Klavern.Scheduling;

/// <summary>Who may enter a race. A limit that is null does not count.</summary>
public sealed class RaceRequirements
{
    [JsonPropertyName("mxe")] public int MaxEntrants { get; set; } = 12;
    [JsonPropertyName("rtr")] public bool RequireRaceTier { get; set; } = true;

    /// <summary>The player's online level.</summary>
    [JsonPropertyName("lvl")] public uint? LevelRequirement { get; set; }

    /// <summary>In whole years.</summary>
    [JsonPropertyName("age")] public Range? AgeRange { get; set; }

    /// <summary>Of grade values.</summary>
    [JsonPropertyName("grd")] public Range? GradeRange { get; set; }

    [JsonPropertyName("rtk")] public bool RequireG1Ticket { get; set; }

    public bool CheckAge(float years) => AgeRange?.IsInRange(years) ?? true;

    public bool CheckGrade(int grade) => GradeRange?.IsInRange(grade) ?? true;

    public bool CheckLevel(uint level) => LevelRequirement is null || level >= LevelRequirement;

    /// <summary>Whether one more may enter.</summary>
    public bool CheckEntrants(int entrants) => entrants < MaxEntrants;

    public bool CheckTier(RaceTiers raceTier, HorseTiers horseTier) =>
        !RequireRaceTier || horseTier >= TierRemapper.ToRequiredTier(raceTier);

    /// <summary>Whether the race needs a ticket: only graded races can.</summary>
    public bool CheckG1Ticket(RaceTiers raceTier) => RequireG1Ticket && raceTier > RaceTiers.EXPERT;
}
