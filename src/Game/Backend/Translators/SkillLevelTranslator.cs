namespace Klavern;

public static class SkillLevelTranslator
{
    private static readonly TextTable<SkillLevel> Table = new("Unexpected horse skill level: ",
        (Model.HorseSkillLevel.Bad, SkillLevel.SKILL_BAD),
        (Model.HorseSkillLevel.Ok, SkillLevel.SKILL_OKAY),
        (Model.HorseSkillLevel.Great, SkillLevel.SKILL_GREAT));

    public static SkillLevel FromApi(string? text) => Table.ToValue(text);
}
