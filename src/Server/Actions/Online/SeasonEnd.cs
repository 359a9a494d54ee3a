using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>Closes the player's season, however long ago it ended.</summary>
internal static class SeasonEnd
{
    /// <summary>Whether the player's season is another than the calendar's: also when the machine's clock was set back.</summary>
    public static bool IsDue(Turn turn) => turn.Player.OnlineActivity.SeasonProgress.SeasonNumber != Seasons.Calendar.GetPeriodNumber(turn.Now);

    public static void Settle(Turn turn)
    {
        Player player = turn.Player;
        OnlineActivity activity = player.OnlineActivity;
        uint ended = activity.SeasonProgress.SeasonNumber, running = Seasons.Calendar.GetPeriodNumber(turn.Now);
        Winnings.Pay(turn, player.Notes.Online.Entries);
        RaceEntry[] races = [.. player.Notes.Online.Entries.Where(entry => entry.Season == ended)];
        bool hasRaced = races.Length > 0 || activity.SeasonProgress.Winnings > 0;
        if (hasRaced && !player.Logbook.LoggedSeasons.ContainsKey(ended)) Rank(turn, ended, races);

        activity.SeasonProgress = new SeasonProgress { SeasonNumber = running };
        activity.IsGIQualified = running <= player.Notes.Online.TicketUntil;
        player.Notes.Online = player.Notes.Online with
        {
            Entries = [.. player.Notes.Online.Entries.Where(entry => entry.Season + 1 == running)],
            AwardsGiven = 0,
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
        GiftBox.Add(turn.Player, SeasonAwards.ByRank().First(reward => standings.OwnRank <= reward.Key).Value,
            Winnings.SourceOf(GiftSourceTypes.RankRewards, season));
        if (outcome == SeasonProgressionResult.PROMOTED) activity.OwnerLevel++;
        if (outcome == SeasonProgressionResult.DEMOTED) activity.OwnerLevel--;
        activity.IsEnteringNewSeason = true;
    }
}
