using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>The online seasons as far as they run: their dates, without races, boards or awards.</summary>
internal static class Seasons
{
    /// <summary>The server's own calendar; the game sets another one from the session reply.</summary>
    public static readonly PeriodCalendar Calendar = new();

    /// <summary>
    /// One command for each kind of season state that is newer than the game's. A session start gets all of them: the game
    /// opens its online part only when it has seen each kind once.
    /// </summary>
    public static JsonArray Updates(BkDateTime now, IReadOnlyDictionary<string, BkDateTime>? stamps, bool isSessionStart = false)
    {
        if (stamps is null && !isSessionStart) return [];
        uint current = Calendar.GetPeriodNumber(now);
        BkDateTime version = Calendar.GetPeriodStart(current);
        uint[] seasons = [current - 1, current, current + 1];
        var commands = new List<SeasonStateUpdateCommand>();
        Add(SeasonStateChunks.GLOBAL_SEASON_STATE, season => new GlobalSeasonState
        {
            SeasonNumber = season,
            SeasonStart = Calendar.GetPeriodStart(season),
            SeasonEnd = Calendar.GetPeriodEnd(season),
            Lobbies = [], DailyOfferList = [], RankRewards = [],
        });
        Add(SeasonStateChunks.LEVEL_SEASON_STATE, season => new LevelSeasonState { SeasonNumber = season, ThresholdAwards = [] });
        Add(SeasonStateChunks.LEADERBOARD_SEASON_STATE, season => new LeaderboardSeasonState { SeasonNumber = season, TopLeaderboard = [], RelativeLeaderboard = [] });
        return JsonSerializer.SerializeToNode(commands, KlavernJson.Options)!.AsArray();

        void Add<T>(string target, Func<uint, T> chunk) where T : SeasonStateChunk
        {
            bool isNewer = stamps?.GetValueOrDefault(target) is not { } known || known < version;
            if (!isNewer && !isSessionStart) return;
            commands.Add(new SeasonStateUpdateCommand
            {
                UpdateTarget = target,
                TimeStamp = version,
                Content = KlavernJson.Write(seasons.Select(chunk).ToList()),
                UpdateType = SeasonStateUpdateType.OVERWRITE,
            });
        }
    }
}
