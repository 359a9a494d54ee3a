namespace Klavern.Career;

/// <summary>How a player runs his stable.</summary>
/// <param name="FollowsLight">He presses what is lit, month by month, and enters the recommended race; else he goes by a plan of his own.</param>
/// <param name="RestBelow">He gives a horse with less energy a month in the paddock.</param>
/// <param name="TakesAdvice">He enters the recommended race, trains as advised and feeds; else he takes what comes first.</param>
/// <param name="ChasesPurses">He weighs each chance with its purse, where the game recommends the best chance.</param>
/// <param name="MonthsPerSession">He trains in every month, or only in every sixth.</param>
/// <param name="BuysPacks">He spends his purses on breeding rights.</param>
/// <param name="Company">He always trains alone or always beside another horse; null for as advised.</param>
/// <param name="Boosts">He buys a boost for every training.</param>
public sealed record Manners(
    string Name, bool FollowsLight = false, int RestBelow = 50, bool TakesAdvice = true, bool ChasesPurses = false, uint MonthsPerSession = 1,
    bool BuysPacks = true, string? Company = null, bool Boosts = false)
{
    public static readonly Manners
        Advised = new("advised", FollowsLight: true),
        Thrifty = Advised with { Name = "thrifty", BuysPacks = false },
        Careful = new("careful", ChasesPurses: true),
        Idle = new("idle", RestBelow: 60, MonthsPerSession: 6),
        Careless = new("careless", RestBelow: 0, TakesAdvice: false, BuysPacks: false);
}
