namespace Klavern;

/// <summary>How well a horse copes with a turn or a ground.</summary>
public enum SkillLevel
{
    SKILL_BAD = 0,
    SKILL_OKAY = 1,
    SKILL_GREAT = 2,
}
