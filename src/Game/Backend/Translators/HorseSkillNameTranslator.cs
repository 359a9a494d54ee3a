namespace Klavern;

public static class HorseSkillNameTranslator
{
    private static readonly TextTable<SkillName> Table = TextTable<SkillName>.OfNames("Unexpected horse skill: ");

    public static SkillName FromApi(string? text) => Table.ToValue(text);
}
