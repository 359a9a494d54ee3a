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
        var open = new Dictionary<uint, EarlySeason>(player.Notes.Online.EarlySeasons);
        open[last] = (open.GetValueOrDefault(last) ?? new EarlySeason(0)) with { Winnings = activity.SeasonProgress.Winnings, Level = activity.OwnerLevel };
        if (running < last) Reopen(player, running, open);
        else Close(turn, running, open);

        uint winnings = open.GetValueOrDefault(running)?.Winnings ?? 0;
        activity.SeasonProgress = new SeasonProgress { SeasonNumber = running, Winnings = winnings };
        activity.IsGIQualified = running <= player.Notes.Online.TicketUntil;
        player.Notes.Online = player.Notes.Online with
        {
            Entries = [.. player.Notes.Online.Entries.Where(entry => entry.Season >= running - 1 || entry.Season == last)],
            EarlySeasons = open.Where(season => season.Key >= running).ToDictionary(),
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
    private static void Reopen(Player player, uint running, Dictionary<uint, EarlySeason> open)
    {
        var logged = player.Logbook.LoggedSeasons;
        uint last = player.OnlineActivity.SeasonProgress.SeasonNumber;
        open[last] = open[last] with { SeemsAhead = !logged.Keys.Any(season => season > running) };
        foreach (SeasonLog log in logged.Values.Where(log => log.SeasonNumber >= running).OrderByDescending(log => log.SeasonNumber).ToArray())
        {
            logged.Remove(log.SeasonNumber);
            open[log.SeasonNumber] = new EarlySeason(log.Winnings, PaidRank: log.Rank, log.LevelDuringSeason, log);
            player.OnlineActivity.OwnerLevel = log.LevelDuringSeason;
        }
        player.OnlineActivity.IsEnteringNewSeason = false;
    }

    /// <summary>Logs the seasons that are over, the oldest first. One that was logged before and has brought nothing since stays as it was.</summary>
    private static void Close(Turn turn, uint running, Dictionary<uint, EarlySeason> open)
    {
        OnlineActivity activity = turn.Player.OnlineActivity;
        Logbook logbook = turn.Player.Logbook;
        // Earlier versions of the game kept notes of seasons that they had logged since.
        foreach (var (season, left) in open.Where(each => each.Key <= running && !logbook.LoggedSeasons.ContainsKey(each.Key)).OrderBy(each => each.Key))
        {
            // What was lost while the clock was behind costs no level. A clock that was ahead gives one back, too: the server cannot tell the two apart.
            activity.OwnerLevel = Math.Max(activity.OwnerLevel, left.Level);
            if (season == running) break;
            RaceEntry[] races = [.. turn.Player.Notes.Online.Entries
                .Where(entry => entry.Season == season && left.Log?.SubscribedLobbies?.ContainsKey(entry.LobbyId) != true)];
            if (left is { Winnings: 0, PaidRank: null } && races.Length == 0) continue;

            bool isKnown = races.Length == 0 && (left.Log?.Winnings, left.Log?.LevelDuringSeason) == (left.Winnings, activity.OwnerLevel);
            SeasonLog log = isKnown ? left.Log! : Rank(turn, season, left, races);
            logbook.LoggedSeasons[season] = log;
            if (log.ProgressionResult == SeasonProgressionResult.PROMOTED) activity.OwnerLevel++;
            if (log.ProgressionResult == SeasonProgressionResult.DEMOTED) activity.OwnerLevel--;
            // When the clock comes back to a season, nothing new has begun.
            activity.IsEnteringNewSeason = !isKnown || season == activity.SeasonProgress.SeasonNumber && !open.ContainsKey(running);
        }
        // The game takes the last one for the newest.
        logbook.LoggedSeasons = new(logbook.LoggedSeasons.OrderBy(season => season.Key));
    }

    /// <param name="races">Those that the season's earlier log does not count.</param>
    private static SeasonLog Rank(Turn turn, uint season, EarlySeason left, RaceEntry[] races)
    {
        uint level = turn.Player.OnlineActivity.OwnerLevel;
        var standings = Standings.Final(turn.Companions, season, turn.Player.Notes.Online.Entries, left.Winnings);
        if (SeasonAwards.ForRank(standings.OwnRank, left.PaidRank) is { } award)
            GiftBox.Add(turn.Player, award, Winnings.SourceOf(GiftSourceTypes.RankRewards, season));
        return new SeasonLog
        {
            SeasonNumber = season, LevelDuringSeason = level, ProgressionResult = standings.OutcomeAt(level, canFall: !left.SeemsAhead),
            Winnings = left.Winnings, Rank = standings.OwnRank,
            Wins = (left.Log?.Wins ?? 0) + (uint)races.Count(race => race.OwnSeat().Place == 1),
            Races = (left.Log?.Races ?? 0) + (uint)races.Length,
            SubscribedLobbies = new((left.Log?.SubscribedLobbies ?? []).Concat(races.Select(race => KeyValuePair.Create(race.LobbyId, RaceEntry.ShardNumber)))),
        };
    }
}
