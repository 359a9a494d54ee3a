using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>The actions that enter an online race, and ask how it stands.</summary>
internal static class Lobbies
{
    public static JoinLobbyResponse Join(Turn turn, JoinLobbyRequest request)
    {
        if (string.IsNullOrEmpty(request.LobbyID)) throw new Refusal(JoinLobbyMessages.NoID);
        OnlineNotes notes = turn.Player.Notes.Online;
        if (notes.Entries.FirstOrDefault(entry => entry.LobbyId == request.LobbyID) is { } earlier)
            return new JoinLobbyResponse { Shard = ShardOf(turn, earlier) };

        Lobby lobby = turn.Lobbies.Find(request.LobbyID) ?? throw new Refusal(JoinLobbyMessages.NoLobby);
        Horse horse = turn.Player.Stable.Horses.Find(horse => horse.ID == request.HorseID) ?? throw new Refusal(JoinLobbyMessages.NoHorse);
        var fee = OnlineStakes.GetEntryFee(lobby.Race.EntryFee, Stats.Grade.ToCompoundLetter(horse.GradeValue()), turn.Rules.RaceTuning);
        if (ReasonAgainst(turn, lobby, horse, fee) is { } reason) throw new Refusal(reason);
        Wallet.Charge(turn, fee);

        RaceEntry entry = OnlineField.Enter(turn, lobby, horse);
        if (Validator.Check(entry.ShardAt(lobby.RaceTime, turn.Companions, turn.Rules), lobby.Race) is { Count: > 0 } violations)
            throw new InvalidDataException("Bad values: " + string.Join("; ", violations.Take(5)));
        turn.Player.Notes.Online = notes with { Entries = [.. notes.Entries, entry] };
        horse.LastRacedMonth = horse.CurrentAgeMonths;
        Aftermath.Tire(horse, turn.Rules.RaceValues);
        ListEntries(turn);
        return new JoinLobbyResponse { Shard = ShardOf(turn, entry) };
    }

    public static RefreshShardResponse Refresh(Turn turn, RefreshShardRequest request)
    {
        OnlineNotes notes = turn.Player.Notes.Online;
        RaceEntry entry = notes.Entries.FirstOrDefault(entry => entry.Subscription() == request.SubscriptionID) ?? throw new Refusal(JoinLobbyMessages.NoLobby);
        Shard shard = ShardOf(turn, entry);
        if (shard.Results is not null && !entry.IsSeen) turn.Player.Notes.Online = notes.With(entry with { IsSeen = true });
        return new RefreshShardResponse { State = shard.Results is null ? LobbyStates.Opened : LobbyStates.Finished, Shard = shard };
    }

    /// <summary>
    /// Lists the races that the player entered; the game replaces all it knows of them by this list. Twelve horses for each would be megabytes, so
    /// races that are over and done with are only named.
    /// </summary>
    public static void ListEntries(Turn turn)
    {
        var entries = turn.Player.Notes.Online.Entries;
        turn.Player.OnlineActivity.SeasonProgress.SubscribedLobbies = new(entries.Select(entry =>
            KeyValuePair.Create(entry.LobbyId, entry.IsPaid && entry.LobbyId != entries[^1].LobbyId ? entry.Stub(turn.PublicToken) : ShardOf(turn, entry))));
    }

    private static Shard ShardOf(Turn turn, RaceEntry entry) => entry.ShardAt(turn.Now, turn.Companions, turn.Rules);

    private static string? ReasonAgainst(Turn turn, Lobby lobby, Horse horse, VirtualCurrencyBundle fee)
    {
        OnlineActivity activity = turn.Player.OnlineActivity;
        if (turn.Now < lobby.OpenTime || turn.Now >= lobby.RaceTime) return JoinLobbyMessages.LobbyNotOpen;
        if (lobby.RequiresTicket && !activity.IsGIQualified) return JoinLobbyMessages.UnqualifiedUser;
        if (!lobby.Race.Requirements.CheckLevel(activity.OwnerLevel)) return JoinLobbyMessages.UserLevelTooLow;
        if (horse.LastRacedMonth == horse.CurrentAgeMonths) return JoinLobbyMessages.HorseAlreadyRaced;
        if (horse.RaceTier != HorseTiers.Expert) return JoinLobbyMessages.HorseNotExpert;
        if (horse.RacingStatus != RacingStatus.Racing || horse.RejuvenationItem is not null || !RaceQualification.IsQualified(horse, lobby.Race))
            return JoinLobbyMessages.UnqualifiedHorse;
        return Wallet.Covers(turn.Player.Game, fee) ? null : JoinLobbyMessages.UserCannotAfford;
    }
}
