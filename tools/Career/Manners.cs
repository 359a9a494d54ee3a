namespace Klavern.Career;

/// <summary>How a player runs his stable.</summary>
/// <param name="RestBelow">He gives a horse with less energy a month in the paddock.</param>
/// <param name="TakesAdvice">He enters the recommended race, trains as advised and feeds; else he takes what comes first.</param>
/// <param name="BuysPacks">He spends his purses on breeding rights.</param>
/// <param name="Company">He always trains alone or always beside another horse; null for as advised.</param>
/// <param name="Boosts">He buys a boost for every training.</param>
public sealed record Manners(string Name, int RestBelow = 50, bool TakesAdvice = true, bool BuysPacks = true, string? Company = null, bool Boosts = false)
{
    public static readonly Manners
        Careful = new("careful"),
        Thrifty = new("thrifty", BuysPacks: false),
        Careless = new("careless", RestBelow: 0, TakesAdvice: false, BuysPacks: false);
}
