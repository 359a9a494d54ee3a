using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>One row of a season's leaderboard. A torn edge tells that the list is interrupted there.</summary>
public abstract record LeaderboardLine
{
    public bool IsTornAtTop { get; set; }
    public bool IsTornAtBottom { get; set; }

    public sealed record Player(LeaderboardEntry Entry, bool HasOffColor) : LeaderboardLine;

    /// <summary>A gap in the list: ranks whose players are not shown.</summary>
    public sealed record Ranks(uint First, uint Last) : LeaderboardLine;

    public sealed record Reward(uint Rank, Gift Gift) : LeaderboardLine;

    public sealed record Promotion(uint Score) : LeaderboardLine;

    public sealed record Demotion(uint Score) : LeaderboardLine;
}
