namespace Klavern;

public static class HorseAttributeNameTranslator
{
    private static readonly TextTable<HorseAttributes> Table = TextTable<HorseAttributes>.OfNames("Unexpected horse attribute name: ");

    public static HorseAttributes FromApi(string? text) => Table.ToValue(text);
    public static string ToApi(HorseAttributes value) => Table.ToText(value);
}
