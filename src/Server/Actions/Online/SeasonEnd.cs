using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>
/// Closes the player's seasons, however long ago they ended. A clock that was wrong costs him nothing: when it goes back, the seasons from then on leave
/// the logbook, and each returns when it is over by the new time.
/// </summary>
internal static class SeasonEnd
{
    /// <summary>Whether the player's season is another than the calendar's: also when the machine's clock was set back.</summary>
    public static bool IsDue(Turn turn) => turn.Player.OnlineActivity.SeasonProgress.SeasonNumber != Seasons.Calendar.GetPeriodNumber(turn.Now);

    public static void Settle(Turn turn)
    {
        Player player = turn.Player;
        OnlineActivity activity = player.OnlineActivity;
        uint last = activity.SeasonProgress.SeasonNumber, running = Seasons.Calendar.GetPeriodNumber(turn.Now);
        Winnings.Pay(turn, player.Notes.Online.Entries);
        var open = new Dictionary<uint, OpenSeason>(player.Notes.Online.OpenSeasons);
        open[last] = (open.GetValueOrDefault(last) ?? new OpenSeason(0)) with { Winnings = activity.SeasonProgress.Winnings };
        if (running < last) Reopen(player, running, open);
        else Close(turn, running, open);

        uint winnings = open.GetValueOrDefault(running)?.Winnings ?? 0;
        activity.SeasonProgress = new SeasonProgress { SeasonNumber = running, Winnings = winnings };
        activity.IsGIQualified = running <= player.Notes.Online.TicketUntil;
        player.Notes.Online = player.Notes.Online with
        {
            Entries = [.. player.Notes.Online.Entries.Where(entry => entry.Season >= Math.Min(last, running - 1))],
            OpenSeasons = open.Where(season => season.Key >= running).ToDictionary(),
            AwardsGiven = SeasonAwards.Thresholds(running, turn.Rules).Count(award => award.Threshold < winnings),
        };
        Lobbies.ListEntries(turn);
    }

    /// <summary>
    /// Clears the flag that a new season has begun. The game keeps its own mark; told again at every start, it would show the season's summary again.
    /// </summary>
    public static void TakeBackSignal(Player player)
    {
        if (player.WasDelivered(DataHunkIDs.OnlineActivity)) player.OnlineActivity.IsEnteringNewSeason = false;
    }

    /// <summary>Takes the seasons from the running one on out of the logbook again, and what they did to the player's level.</summary>
    private static void Reopen(Player player, uint running, Dictionary<uint, OpenSeason> open)
    {
        var logged = player.Logbook.LoggedSeasons;
        foreach (SeasonLog log in logged.Values.Where(log => log.SeasonNumber >= running).OrderByDescending(log => log.SeasonNumber).ToArray())
        {
            logged.Remove(log.SeasonNumber);
            open[log.SeasonNumber] = new OpenSeason(log.Winnings, log);
            player.OnlineActivity.OwnerLevel = log.LevelDuringSeason;
        }
        player.OnlineActivity.IsEnteringNewSeason = false;
    }

    /// <summary>Logs the seasons that are over, the oldest first. One that was logged before and has brought nothing since stays as it was.</summary>
    private static void Close(Turn turn, uint running, Dictionary<uint, OpenSeason> open)
    {
        OnlineActivity activity = turn.Player.OnlineActivity;
        var races = turn.Player.Notes.Online.Entries.ToLookup(entry => entry.Season);
        var over = open.Where(each => each.Key < running && (each.Value.Winnings > 0 || races.Contains(each.Key))).OrderBy(each => each.Key).ToArray();
        foreach (var (season, left) in over)
        {
            bool isNewest = season == over[^1].Key;
            SeasonLog? known = left.Log;
            if (isNewest && (known?.Winnings != left.Winnings || known.LevelDuringSeason != activity.OwnerLevel)) known = null;
            SeasonLog log = known ?? Rank(turn, season, left, [.. races[season]], isNewest);
            turn.Player.Logbook.LoggedSeasons[season] = log;
            if (log.ProgressionResult == SeasonProgressionResult.PROMOTED) activity.OwnerLevel = Math.Min(activity.OwnerLevel + 1, Standings.HighestLevel);
            if (log.ProgressionResult == SeasonProgressionResult.DEMOTED) activity.OwnerLevel = Math.Max(activity.OwnerLevel - 1, 1);
            // When the clock comes back to a season, nothing new has begun.
            activity.IsEnteringNewSeason = known == null || !open.ContainsKey(running);
        }
    }

    private static SeasonLog Rank(Turn turn, uint season, OpenSeason left, RaceEntry[] races, bool isNewest)
    {
        uint level = turn.Player.OnlineActivity.OwnerLevel;
        var standings = Standings.Final(turn.Companions, season, races, left.Winnings);
        if (SeasonAwards.ForRank(standings.OwnRank, rewarded: left.Log?.Rank) is { } award)
            GiftBox.Add(turn.Player, award, Winnings.SourceOf(GiftSourceTypes.RankRewards, season));
        string outcome = standings.OutcomeAt(level);
        return new SeasonLog
        {
            SeasonNumber = season, LevelDuringSeason = level, Winnings = left.Winnings, Rank = standings.OwnRank,
            // A few races under a clock that was behind are no season to lose a level for.
            ProgressionResult = outcome == SeasonProgressionResult.DEMOTED && !isNewest ? SeasonProgressionResult.MAINTAINED : outcome,
            Wins = (uint)races.Count(race => race.OwnSeat().Place == 1), Races = (uint)races.Length,
            SubscribedLobbies = new(races.Select(race => KeyValuePair.Create(race.LobbyId, RaceEntry.ShardNumber))),
        };
    }
}
