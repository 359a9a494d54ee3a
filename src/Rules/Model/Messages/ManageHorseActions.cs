namespace Klavern.Model;

public static class ManageHorseActions
{
    public const string Sell = "sell";
    public const string MoveToStable = "move-to-stable";
    public const string Retire = "retire";
}
