namespace Klavern;

public static class RacingStatusTranslator
{
    private static readonly TextTable<RacingStatus> Table = new("Unexpected racing status: ",
        (Model.RacingStatus.Foal, RacingStatus.FOAL),
        (Model.RacingStatus.NotInStable, RacingStatus.NOT_IN_STABLE),
        (Model.RacingStatus.Racing, RacingStatus.RACING),
        (Model.RacingStatus.Retired, RacingStatus.RETIRED),
        (Model.RacingStatus.Expired, RacingStatus.EXPIRED));

    public static RacingStatus FromApi(string? text) => Table.ToValue(text);
}
