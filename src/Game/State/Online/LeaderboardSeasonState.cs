/*
 * Takes a season's standings from the server's record, with empty lists in place of missing ones,
 * and builds the leader's horse if there is one.
 */
using Klavern.Model.Online;

namespace Klavern.Online;

/// <summary>A season's leaderboard.</summary>
public sealed class LeaderboardSeasonState(Model.Online.LeaderboardSeasonState record)
{
    public uint SeasonNumber { get; } = record.SeasonNumber;
    public List<LeaderboardEntry> TopLeaderboard { get; } = record.TopLeaderboard ?? [];
    public List<LeaderboardEntry> RelativeLeaderboard { get; } = record.RelativeLeaderboard ?? [];
    public uint MaxRank { get; } = record.MaxRank;
    public Horse? LeaderHorse { get; } = HorseOf(record.LeaderHorse);

    /// <summary>
    /// Gives null without a leader and also when TryBuild returns false, so readers of LeaderHorse
    /// cannot tell the two apart.
    /// </summary>
    private static Horse? HorseOf(Model.Horse? leader) =>
        leader != null && Entries.TryBuild(leader, "leader's horse", record => new Horse(record), out var horse) ? horse : null;
}
