/*
 * Checks the rows of a season's leaderboard and the shares of players who move up or down. Season
 * builds the state from bare ranks, LinesOf turns it into lines, and Sketch writes each line as a
 * short word, so a whole board can be compared as one string.
 */
using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Online;

namespace Klavern.Tests;

public sealed class LeaderboardAssemblyTests
{
    private const uint Any = LeaderboardAssembly.AnyRank;

    /// <summary>A tilde is a torn edge, a star a reward.</summary>
    [Theory]
    [InlineData(new uint[0], new uint[0], 20u, 90u, new[] { 1u, Any }, "")]
    [InlineData(new uint[] { 1, 2, 3, 4, 5 }, new uint[] { 49, 48, 50 }, 20u, null, new[] { 25u, 1u, 3u, Any },
        "1~ *1 ~2 3~ *3 ~4 5~ 6-20 up 21-25 *25 ~48 49 50 *500000")]
    [InlineData(new uint[] { 1, 2, 3 }, new uint[] { 3, 2, 4 }, 2u, 4u, new uint[0], "1 2 up 3 down 4")]
    [InlineData(new uint[] { 1, 2 }, new uint[] { 10 }, null, null, new[] { 5u }, "1 2 3-5 *5 6-9 10")]
    [InlineData(new uint[] { 1, 2 }, new uint[] { 21 }, 20u, null, new[] { 10u, 20u }, "1 2~ 3-10 *10 11-20 *20 up ~21")]
    [InlineData(new uint[] { 1, 2 }, new uint[] { 95 }, 20u, 81u, new[] { 50u, 90u }, "1 2~ 3-20 up 21-50 *50 51-80 down 81-90 *90 ~95")]
    [InlineData(new uint[] { 1, 2 }, new uint[] { 81 }, 20u, 81u, new uint[0], "1 2~ 3-20 up 21-80 down ~81")]
    [InlineData(new uint[] { 1, 2 }, new uint[0], 20u, 81u, new[] { 90u, Any }, "1 2~ 3-20 up 21-80 down 81-90 *90 *500000")]
    public void LinesRewardsAndTearsStandAtTheirRanks(uint[] top, uint[] near, uint? lastPromoted, uint? firstDemoted, uint[] rewards, string expected)
    {
        var season = Season(top, near, lastPromoted, firstDemoted, rewards);
        // With 1 and 2 on top, 21 nearby and rewards at 10 and 20, the ranks between are cut at
        // each reward: 3-10 *10 11-20 *20, then "up" after the last promoted rank. A rank in both
        // lists, such as 3 in top and near, appears once, and near ranks given as 49, 48, 50 are
        // sorted.
        Assert.Equal(expected, string.Join(' ', LeaderboardAssembly.LinesOf(season).Select(Sketch)));
    }

    [Theory]
    [InlineData(1000u, 50u, 901u, 0.05f, 0.1f)]
    [InlineData(1000u, null, null, 0.1f, 0.3f)]
    [InlineData(0u, 50u, 901u, 0.1f, 0.3f)]
    public void TheZonesFollowTheRanksAndElseThePercentiles(uint ranked, uint? lastPromoted, uint? firstDemoted, float promotion, float demotion)
    {
        // Of 1000 ranked, 50 promoted gives 0.05, and demotion from 901 on covers 100 players, so
        // 0.1. Without limits, or with nobody ranked, the percentiles 90 and 30 give 0.1 and 0.3.
        var lines = SeasonLines.Of(Season([], [], lastPromoted, firstDemoted, [], ranked));
        Assert.Equal(new SeasonLines(promotion, demotion), lines);
        // The edges differ: a player exactly on the promotion line goes up, while one exactly on
        // the demotion line stays.
        Assert.True(lines.Promotes(1 - promotion));
        Assert.False(lines.Demotes(demotion));
    }

    private static SeasonState Season(uint[] top, uint[] near, uint? lastPromoted, uint? firstDemoted, uint[] rewards, uint ranked = 100)
    {
        var season = new SeasonState(0);
        season.Update(new Online.LeaderboardSeasonState(new() { TopLeaderboard = Entries(top), RelativeLeaderboard = Entries(near), MaxRank = ranked }));
        season.Update(new Online.LevelSeasonState(new()
        {
            LastPromotedRank = lastPromoted, FirstDemotedRank = firstDemoted, PromotionPercentile = 90, DemotionPercentile = 30, ThresholdAwards = [],
        }));
        foreach (uint rank in rewards) season.RankRewards[rank] = new Gift();
        return season;

        static List<LeaderboardEntry> Entries(uint[] ranks) => [.. ranks.Select(rank => new LeaderboardEntry { Position = rank })];
    }

    /// <summary>
    /// The switch binds tighter than the plus signs, so the tildes go around the chosen text.
    /// Whatever matches no earlier case is written as "down".
    /// </summary>
    private static string Sketch(LeaderboardLine line) => (line.IsTornAtTop ? "~" : "") + line switch
    {
        LeaderboardLine.Player player => $"{player.Entry.Position}",
        LeaderboardLine.Ranks ranks => $"{ranks.First}-{ranks.Last}",
        LeaderboardLine.Reward reward => $"*{reward.Rank}",
        LeaderboardLine.Promotion => "up",
        _ => "down",
    } + (line.IsTornAtBottom ? "~" : "");
}
