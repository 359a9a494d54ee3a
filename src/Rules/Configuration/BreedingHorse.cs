namespace Klavern.Configuration;

/// <summary>The numbers in the cells of the studs' table.</summary>
public enum SkillLevel { Bad, Ok, Great }

/// <inheritdoc cref="SkillLevel"/>
public enum RunningStyle { PaceSetter, Stalker, Closer, Flexible }

/// <summary>A stud whose breeding rights can be bought. Attributes are given as the range that a foal takes from it.</summary>
public sealed record BreedingHorse
{
    public string Id { get; init; } = "";
    public string Name { get; init; } = "";

    /// <summary>As JSON.</summary>
    public string Genome { get; init; } = "";

    public int BurstMin { get; init; }
    public int BurstMax { get; init; }
    public int HeartMin { get; init; }
    public int HeartMax { get; init; }
    public int SpeedMin { get; init; }
    public int SpeedMax { get; init; }
    public int StaminaMin { get; init; }
    public int StaminaMax { get; init; }
    public int StartMin { get; init; }
    public int StartMax { get; init; }
    public int TemperMin { get; init; }
    public int TemperMax { get; init; }
    public SkillLevel LeftTurnSkill { get; init; }
    public SkillLevel RightTurnSkill { get; init; }
    public SkillLevel DirtSkill { get; init; }
    public SkillLevel GrassSkill { get; init; }
    public SkillLevel MudSkill { get; init; }
    public uint DistanceMin { get; init; }
    public uint DistanceMax { get; init; }
    public RunningStyle RunningStyle { get; init; }
    public string ParentOneId { get; init; } = "";
    public string ParentTwoId { get; init; } = "";

    /// <summary>The best that he can pass on, on average over the six attributes.</summary>
    public int MeanMaximum() => (SpeedMax + StaminaMax + StartMax + BurstMax + HeartMax + TemperMax) / 6;

    /// <summary>In months.</summary>
    public uint PeakAge { get; init; }

    /// <summary>A fine grade letter, such as "B+".</summary>
    public string LetterGrade { get; init; } = "";
}
