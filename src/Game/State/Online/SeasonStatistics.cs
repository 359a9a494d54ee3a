using Klavern.Model;

namespace Klavern;

/// <summary>The cache of the season's statistics as last fetched; they are good for half an hour.</summary>
public static class SeasonStatistics
{
    private static readonly TimeSpan Lifetime = TimeSpan.FromMinutes(30);

    public static List<CategoryLeaderboards>? SeasonStats { get; private set; }
    public static BkDateTime? UpdateTime { get; private set; }

    public static bool AreFresh => UpdateTime != null && (BkDateTime.Now - UpdateTime).Duration() <= Lifetime;

    internal static void Keep(List<CategoryLeaderboards> stats) => (SeasonStats, UpdateTime) = (stats, BkDateTime.Now);
}
