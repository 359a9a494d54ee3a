namespace Klavern;

/// <summary>How a horse copes with one kind of turn or ground. The player learns of it in races.</summary>
public sealed class HorseSkill(SkillName name, SkillLevel level = SkillLevel.SKILL_BAD, bool isKnown = false, int durability = 0)
{
    public SkillName Name { get; set; } = name;
    public SkillLevel Level { get; set; } = level;
    public bool IsKnown { get; set; } = isKnown;
    public int Durability { get; set; } = durability;

    /// <summary>What the player sees of the level, from one to three.</summary>
    public int Stars => (int)Level + 1;

    public LocalizedString LocalizedShortName => BkLoc.T($"skill_{Name}_short");
    public LocalizedString LocalizedLongName => BkLoc.T($"skill_{Name}_long");

    public HorseSkill Copy() => new(Name, Level, IsKnown, Durability);
}
