namespace Klavern;

/// <summary>Tells the publisher how the game is played.</summary>
public static class AnalyticsReporter
{
    public static void ReportFrontEndLoadAsNeeded() { }
    public static void ReportDailyBonusEarned(List<Gift> gifts) { }
}
