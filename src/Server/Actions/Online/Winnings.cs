using Klavern.Model;

namespace Klavern.Server;

/// <summary>Pays online races: each once, and none before the player has seen it or passed it up.</summary>
internal static class Winnings
{
    /// <summary>
    /// So long after a race an unseen result counts as passed up: by then the game has long offered it, unless it lost its note of the race.
    /// </summary>
    private static readonly TimeSpan PassedUpAfter = TimeSpan.FromMinutes(10);

    public static void PayWhatMayShow(Turn turn, string action)
    {
        // The game is about to offer the result of a race that it was closed in.
        if (action == GameActions.InitializeSession) return;
        var entries = turn.Player.Notes.Online.Entries;
        // The game offers the result of the last entry only: who enters another race has passed up the one before.
        DateTime now = turn.Now;
        Pay(turn, entries.Where(entry => now >= entry.RaceTime
            && (entry.IsSeen || entry.LobbyId != entries[^1].LobbyId || action == GameActions.RefreshOnlineState && now >= entry.RaceTime + PassedUpAfter)));
    }

    public static void Pay(Turn turn, IEnumerable<RaceEntry> entries)
    {
        RaceEntry[] due = [.. entries.Where(entry => !entry.IsPaid)];
        if (due.Length == 0) return;
        foreach (RaceEntry entry in due)
        {
            Record(turn, entry);
            AddToSeason(turn, entry.OwnSeat().Points);
            turn.Player.Notes.Online = turn.Player.Notes.Online.With(entry with { IsPaid = true });
        }
        turn.Player.Notes.Online = turn.Player.Notes.Online.WithRowChanged(turn.Now);
        Lobbies.ListEntries(turn);
    }

    public static GiftSource SourceOf(GiftSourceTypes type, uint season) => new(type) { Tags = new() { ["seasonNumber"] = $"{season}" } };

    private static void Record(Turn turn, RaceEntry entry)
    {
        RaceDetails details = entry.Details();
        Seat seat = entry.OwnSeat();
        Stable stable = turn.Player.Stable;
        Wallet.Credit(turn.Player.Game, details.Results[details.Player.Signature].Winnings);
        if (stable.Horses.Find(horse => horse.ID == details.Player.Horse.ID) is { } stillHere)
            (stillHere.RaceHistory ??= []).Add(details.HistoryOf(seat, details.Player.Horse.CurrentAgeMonths));
        stable.Starts++;
        turn.Count(Deeds.RaceStart, entry.LobbyId);
        if (details.Lobby.Race.LinkedInterstitialOfferId is { } owner) turn.Count(Deeds.EventRaceStart, owner);
        turn.Count(Deeds.OnlineRaceStart);
        if (seat.Place != 1) return;
        stable.Wins++;
        turn.Count(Deeds.RaceWin, entry.LobbyId);
        if (details.Lobby.Race.Tier > Scheduling.RaceTiers.EXPERT) turn.Count(Deeds.GradedRaceWin, details.Lobby.Race.Tier.ToString());
        turn.Count(Deeds.OnlineRaceWin);
    }

    private static void AddToSeason(Turn turn, uint points)
    {
        OnlineActivity activity = turn.Player.OnlineActivity;
        uint season = activity.SeasonProgress.SeasonNumber;
        activity.SeasonProgress.Winnings += points;
        // Counted, not compared with the points before: nobody misses an award whose threshold was lowered during the season.
        var earned = SeasonAwards.Thresholds(season, turn.Rules).Where(award => award.Threshold < activity.SeasonProgress.Winnings);
        foreach (var award in earned.Skip(turn.Player.Notes.Online.AwardsGiven))
        {
            GiftBox.Add(turn.Player, award.Reward, SourceOf(GiftSourceTypes.ThresholdRewards, season));
            turn.Player.Notes.Online = turn.Player.Notes.Online with { AwardsGiven = turn.Player.Notes.Online.AwardsGiven + 1 };
            if (!award.IsTicket) continue;
            activity.IsGIQualified = true;
            turn.Player.Notes.Online = turn.Player.Notes.Online with { TicketUntil = Math.Max(turn.Player.Notes.Online.TicketUntil, season + 1) };
        }
    }
}
