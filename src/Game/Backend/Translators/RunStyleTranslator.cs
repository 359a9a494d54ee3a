namespace Klavern;

public static class RunStyleTranslator
{
    private static readonly TextTable<RunningStyle> Table = TextTable<RunningStyle>.OfNames("Unexpected running style: ");

    public static RunningStyle FromApi(string? text) => Table.ToValue(text);
}
