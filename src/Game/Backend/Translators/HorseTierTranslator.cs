using Klavern.Scheduling;

namespace Klavern;

public static class HorseTierTranslator
{
    private static readonly TextTable<HorseTiers> Table = new("Unexpected horse attribute tier: ",
        (Model.HorseTiers.Newcomer, HorseTiers.NEWCOMER),
        (Model.HorseTiers.Maiden, HorseTiers.MAIDEN),
        (Model.HorseTiers.Rookie, HorseTiers.ROOKIE),
        (Model.HorseTiers.Amateur, HorseTiers.AMATEUR),
        (Model.HorseTiers.Professional, HorseTiers.PROFESSIONAL),
        (Model.HorseTiers.Expert, HorseTiers.EXPERT));

    public static HorseTiers FromApi(string? text) => Table.ToValue(text);
}
