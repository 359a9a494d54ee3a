namespace Klavern;

public static class HorseSkillNameTranslator
{
    private static readonly TextTable<SkillName> Table = new("Unexpected horse skill: ",
        (Model.HorseSkillName.LeftTurn, SkillName.LeftTurn),
        (Model.HorseSkillName.RightTurn, SkillName.RightTurn),
        (Model.HorseSkillName.Dirt, SkillName.Dirt),
        (Model.HorseSkillName.Grass, SkillName.Grass),
        (Model.HorseSkillName.Mudder, SkillName.Mudder));

    public static SkillName FromApi(string? text) => Table.ToValue(text);
}
