using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>
/// Closes the player's season, however long ago it ended. Where the clock was ahead and is right again, the seasons that it has closed too early go on.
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
        if (running < last) Reopen(player, last, running);
        else Close(turn, last);

        uint winnings = player.Notes.Online.EarlySeasons.GetValueOrDefault(running)?.Winnings ?? 0;
        activity.SeasonProgress = new SeasonProgress { SeasonNumber = running, Winnings = winnings };
        activity.IsGIQualified = running <= player.Notes.Online.TicketUntil;
        player.Notes.Online = player.Notes.Online with
        {
            Entries = [.. player.Notes.Online.Entries.Where(entry => entry.Season <= running && entry.Season >= Math.Min(last, running - 1))],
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

    private static void Close(Turn turn, uint season)
    {
        RaceEntry[] races = [.. turn.Player.Notes.Online.Entries.Where(entry => entry.Season == season)];
        bool hasRaced = races.Length > 0 || turn.Player.OnlineActivity.SeasonProgress.Winnings > 0;
        if (hasRaced && !turn.Player.Logbook.LoggedSeasons.ContainsKey(season)) Rank(turn, season, races);
    }

    /// <summary>Takes the seasons from the running one on out of the logbook again, and what they did to the player's level.</summary>
    private static void Reopen(Player player, uint last, uint running)
    {
        OnlineActivity activity = player.OnlineActivity;
        var early = new Dictionary<uint, EarlySeason>(player.Notes.Online.EarlySeasons);
        early[last] = new EarlySeason(activity.SeasonProgress.Winnings, early.GetValueOrDefault(last)?.PaidRank);
        var logged = player.Logbook.LoggedSeasons;
        foreach (SeasonLog log in logged.Values.Where(log => log.SeasonNumber >= running).OrderByDescending(log => log.SeasonNumber).ToArray())
        {
            logged.Remove(log.SeasonNumber);
            early[log.SeasonNumber] = new EarlySeason(log.Winnings, Math.Min(log.Rank, early.GetValueOrDefault(log.SeasonNumber)?.PaidRank ?? log.Rank));
            activity.OwnerLevel = log.LevelDuringSeason;
        }
        activity.IsEnteringNewSeason = false;
        player.Notes.Online = player.Notes.Online with { EarlySeasons = early };
    }

    private static void Rank(Turn turn, uint season, RaceEntry[] races)
    {
        OnlineActivity activity = turn.Player.OnlineActivity;
        var standings = Standings.Final(turn.Companions, season, races, activity.SeasonProgress.Winnings);
        string outcome = standings.OutcomeAt(activity.OwnerLevel);
        turn.Player.Logbook.LoggedSeasons[season] = new SeasonLog
        {
            SeasonNumber = season, LevelDuringSeason = activity.OwnerLevel, ProgressionResult = outcome,
            Winnings = activity.SeasonProgress.Winnings, Rank = standings.OwnRank,
            Wins = (uint)races.Count(race => race.OwnSeat().Place == 1), Races = (uint)races.Length,
            SubscribedLobbies = new(races.Select(race => KeyValuePair.Create(race.LobbyId, RaceEntry.ShardNumber))),
        };
        uint? rewarded = turn.Player.Notes.Online.EarlySeasons.GetValueOrDefault(season)?.PaidRank;
        if (SeasonAwards.ForRank(standings.OwnRank, rewarded) is { } award)
            GiftBox.Add(turn.Player, award, Winnings.SourceOf(GiftSourceTypes.RankRewards, season));
        if (outcome == SeasonProgressionResult.PROMOTED) activity.OwnerLevel++;
        if (outcome == SeasonProgressionResult.DEMOTED) activity.OwnerLevel--;
        activity.IsEnteringNewSeason = true;
    }
}
