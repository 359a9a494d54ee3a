namespace Klavern;

public static class BayTypeTranslator
{
    private static readonly TextTable<BayType> Table = new("Unexpected bay type: ",
        ("None", BayType.None),
        ("SealBay", BayType.SealBay),
        ("Bay", BayType.Bay),
        ("WildBay", BayType.WildBay));

    public static BayType FromApi(string? text) => Table.ToValue(text);
}
