using Klavern.Model.Online;

namespace Klavern.Online;

/// <summary>How a season stands.</summary>
public sealed class LeaderboardSeasonState(Model.Online.LeaderboardSeasonState record)
{
    public uint SeasonNumber { get; } = record.SeasonNumber;
    public List<LeaderboardEntry> TopLeaderboard { get; } = record.TopLeaderboard ?? [];
    public List<LeaderboardEntry> RelativeLeaderboard { get; } = record.RelativeLeaderboard ?? [];
    public uint MaxRank { get; } = record.MaxRank;
    public Horse? LeaderHorse { get; } =
        Enumerable.Repeat(record.LeaderHorse, 1).OfType<Model.Horse>().BuildEach("leader's horse", horse => new Horse(horse)).FirstOrDefault();
}
