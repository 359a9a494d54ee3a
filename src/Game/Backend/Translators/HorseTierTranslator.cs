using Klavern.Scheduling;

namespace Klavern;

public static class HorseTierTranslator
{
    private static readonly TextTable<HorseTiers> Table = TextTable<HorseTiers>.OfNames("Unexpected horse attribute tier: ");

    public static HorseTiers FromApi(string? text) => Table.ToValue(text);
}
