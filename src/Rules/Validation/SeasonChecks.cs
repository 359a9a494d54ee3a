using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>The validator's checks of a season's state.</summary>
internal static class SeasonChecks
{
    public static void Check(Place place, OnlineActivity activity)
    {
        if (place["seasonProgress"].RequireValue(activity.SeasonProgress))
            place["seasonProgress"]["subscribedLobbies"].RequireValue(activity.SeasonProgress.SubscribedLobbies);
    }

    public static void Check(Place place, SeasonStateChunk chunk)
    {
        switch (chunk)
        {
            case GlobalSeasonState season: Check(place, season); break;
            case LevelSeasonState level: Check(place, level); break;
            case LeaderboardSeasonState leaderboard: Check(place, leaderboard); break;
        }
    }

    private static void Check(Place place, GlobalSeasonState season)
    {
        place["sss"].RequireValue(season.SeasonStart);
        place["sse"].RequireValue(season.SeasonEnd);
        place["dol"].Entries(season.DailyOfferList);
        foreach (var (at, lobby) in place["lbs"].Items(season.Lobbies))
        {
            at["race"].RequireValue(lobby.Race);
            at["rtm"].RequireValue(lobby.RaceTime);
            at["otm"].RequireValue(lobby.OpenTime);
        }
        foreach (var (at, _, gift) in place["rrw"].Entries(season.RankRewards))
            PlayerChecks.CheckAwards(at["awards"], gift);
    }

    private static void Check(Place place, LevelSeasonState level)
    {
        foreach (var (at, award) in place["tha"].Items(level.ThresholdAwards))
            if (at["reward"].RequireValue(award.Reward)) PlayerChecks.CheckAwards(at["reward"]["awards"], award.Reward);
    }

    private static void Check(Place place, LeaderboardSeasonState leaderboard)
    {
        place["tlb"].RequireValue(leaderboard.TopLeaderboard);
        place["rlb"].RequireValue(leaderboard.RelativeLeaderboard);
        if (leaderboard.LeaderHorse is { } horse) HorseChecks.Check(place["ldh"], horse);
    }
}
