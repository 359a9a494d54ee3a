namespace Klavern;

/// <summary>What happened earlier and goes into a later report.</summary>
public static class AnalyticsCollector
{
    /// <summary>The next report of claimed gifts names the ticket, too.</summary>
    public static bool HasNewSeasonTicket { get; set; }
}
