namespace Klavern;

public static class BayTypeTranslator
{
    private static readonly TextTable<BayType> Table = TextTable<BayType>.OfNames("Unexpected bay type: ");

    public static BayType FromApi(string? text) => Table.ToValue(text);
}
