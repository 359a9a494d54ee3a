using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Scheduling;
using static Klavern.Tests.OnlinePlayer;

namespace Klavern.Tests;

public class LobbyTests
{
    private const int Week = 7 * 24 * 60;

    [Fact]
    public async Task TheProgrammeHasARaceEveryFiveMinutesAndEveryBigRaceOnEveryDay()
    {
        await using var player = await Arrive(601);
        var lobbies = player.Global(Season).Lobbies;

        Assert.Equal(Enumerable.Range(1, 48).Select(number => LobbyAt(600 + 5 * number)),
            lobbies.SkipWhile(lobby => lobby.ID != LobbyAt(605)).Take(48).Select(lobby => lobby.ID));
        Assert.All(lobbies.GroupBy(lobby => lobby.OpenTime.DayOfWeek), day =>
        {
            Assert.Superset(new HashSet<RaceTiers> { RaceTiers.GIII, RaceTiers.GII, RaceTiers.GI }, day.Select(lobby => lobby.Race.Tier).ToHashSet());
            Assert.Single(day, lobby => lobby.Race.Requirements.LevelRequirement is not null);
        });
        Assert.InRange(player.Client.SeasonState.Values.Sum(update => update.Content.Length), 0, 150_000);
        Assert.Empty((await player.Refresh()).UpdateCommands!);
    }

    [Fact]
    public async Task EveryRefusalHasItsReasonAndCostsNothing()
    {
        await using var player = await Arrive(601.1, lobbies: true);
        await player.Join(LobbyAt(603));
        (double Minute, string? Lobby, string Horse, string Reason)[] cases =
        [
            (604.1, null, Expert, JoinLobbyMessages.NoID),
            (604.1, LobbyAt(605), Expert, JoinLobbyMessages.NoLobby),
            (604.1, $"{Season}-0606", OtherExpert, JoinLobbyMessages.NoLobby),
            (604.1, LobbyAt(606), "9", JoinLobbyMessages.NoHorse),
            (604.1, LobbyAt(609), OtherExpert, JoinLobbyMessages.LobbyNotOpen),
            (604.1, LobbyAt(600), OtherExpert, JoinLobbyMessages.LobbyNotOpen),
            (604.1, LobbyAt(606), Expert, JoinLobbyMessages.HorseAlreadyRaced),
            (604.1, LobbyAt(606), "1", JoinLobbyMessages.HorseNotExpert),
            (610.1, LobbyAt(612), OtherExpert, JoinLobbyMessages.UnqualifiedUser),
            (616.1, LobbyAt(618), OtherExpert, JoinLobbyMessages.UserLevelTooLow),
        ];
        string before = player.Fixture.Files();
        foreach (var (minute, lobby, horse, reason) in cases)
        {
            await player.GoTo(minute);
            Assert.Equal(reason, (await player.TryJoin(lobby, horse)).ErrorMessage);
        }
        Assert.Equal(before, player.Fixture.Files());
    }

    [Fact]
    public async Task ARetiredHorseAndAnEmptyWalletAreRefused()
    {
        await using var player = await Arrive(601, "rich");
        string retired = player.Client.Read<Stable>(DataHunkIDs.Stable).Horses.Single(horse => horse.RacingStatus == RacingStatus.Retired).ID;
        Assert.Equal(JoinLobbyMessages.UnqualifiedHorse, (await player.TryJoin(LobbyAt(605), retired)).ErrorMessage);

        await player.Fixture.Change(player.Fixture.Settings.Development with { Player = "online", PointCap = 1 });
        await player.Client.StartSession();
        await player.Join(LobbyAt(605));
        await player.GoTo(605.1);
        Assert.Equal(JoinLobbyMessages.UserCannotAfford, (await player.TryJoin(LobbyAt(610), OtherExpert)).ErrorMessage);
    }

    /// <summary>The clock of a full wallet stands still, so a day has gone by on it.</summary>
    [Fact]
    public async Task APointThatAFullWalletPaysForARaceDoesNotComeBackAtOnce()
    {
        await using var player = await Arrive(601);
        uint full = player.Game.ActionsBalance;
        await player.GoTo(24 * 60 + 601);
        await player.Join(LobbyAt(24 * 60 + 605));
        await player.Client.StartSession();
        Assert.Equal(full - 1, player.Game.ActionsBalance);
    }

    [Fact]
    public async Task WhatChangesBehindAReplyWithoutSnapshotComesWithTheNextThatHasOne()
    {
        await using var player = await Arrive(600.1);
        Shard joined = await player.Join(LobbyAt(605));
        uint points = player.Game.ActionsBalance;
        await player.GoTo(607);
        await player.Look(joined); // an action point has dripped in
        Assert.Equal(points, player.Game.ActionsBalance);

        foreach (int hunks in (int[])[1, 0])
            Assert.Equal(hunks, (await player.Client.Do<UpdateInboxResponse>(GameActions.UpdateInbox, new UpdateInboxRequest())).Snapshot!.DataHunks.Count);
        Assert.Equal(points + 1, player.Game.ActionsBalance);
    }

    [Fact]
    public async Task TheFieldFillsOneByOneAndNothingShowsBeforeTheRaceWasSeen()
    {
        await using var player = await Arrive(600.1, place: 1);
        var (cash, points, won) = (player.Game.CashBalance, player.Game.VersusPointsBalance, player.Activity.SeasonProgress.Winnings);
        Shard joined = await player.Join(LobbyAt(605), OtherExpert);
        await player.Join(LobbyAt(605), OtherExpert);
        var tuning = new Server.RuleBook(new Server.ContentHost(ServerFixture.ContentFolder).Configuration).RaceTuning;
        string letter = Stats.Grade.ToCompoundLetter(joined.Entrants[joined.RequesterSignature].Horse.GradeValue());
        RaceEvent race = player.Global(Season).Lobbies.Single(lobby => lobby.ID == LobbyAt(605)).Race;
        Assert.Equal(cash - OnlineStakes.GetEntryFee(race.EntryFee, letter, tuning).Cash.Value, player.Game.CashBalance);

        await player.GoTo(601.2);
        Shard waiting = (await player.Look(joined)).Shard;
        Assert.InRange(waiting.Entrants.Count, joined.Entrants.Count + 1, 11);
        Assert.Equal(joined.Entrants.Keys, waiting.Entrants.Keys.Take(joined.Entrants.Count));
        Assert.Null(waiting.Results);

        await player.GoTo(606);
        await player.Refresh();
        RefreshShardResponse run = await player.Look(joined);
        await player.Client.Do<UpdateQuestsResponse>(GameActions.UpdateQuests, new UpdateQuestsRequest());
        await player.Restart(607);
        Assert.Null(run.Snapshot);
        Assert.Equal((LobbyStates.Finished, 12), (run.State, run.Shard.Results!.Count));
        Assert.Equal((points, won), (player.Game.VersusPointsBalance, player.Activity.SeasonProgress.Winnings));

        await player.Refresh();
        uint prize = OnlineStakes.GetPurse(race.Purse, letter, tuning).VersusPoints.Value * 6 / 10;
        Assert.Equal(prize, run.Shard.Results[joined.RequesterSignature].Winnings.VersusPoints.Value);
        Assert.Equal((points + prize, won + prize), (player.Game.VersusPointsBalance, player.Activity.SeasonProgress.Winnings));
        Assert.Equal((int)(won + prize), player.Board(Season).RelativeLeaderboard[0].Score);
        Assert.True(player.Client.Read<Stable>(DataHunkIDs.Stable).Horses[2].RaceHistory is [{ WasOnline: true, FinishPosition: 1 }]);
        Assert.True(Assert.Single(player.Inbox.NewGifts).Source is { Type: GiftSourceTypes.ThresholdRewards } source
            && source.HasTag("seasonNumber", $"{Season}"));
    }

    [Theory]
    [InlineData("stays", 605.1, true)]
    [InlineData("leaves for a while", 620, false)]
    [InlineData("comes back after the season's end", Week + 60, true)]
    [InlineData("comes back three seasons later", 3 * Week + 60, false)]
    public async Task WinningsArePaidOnceWhateverThePlayerDoes(string story, double back, bool watches)
    {
        await using var player = await Arrive(601, place: 2);
        uint points = player.Game.VersusPointsBalance; // second place: a fifth of 200, and nine tenths of that for this horse's letter
        Shard joined = await player.Join(LobbyAt(605));
        var results = new HashSet<string>();
        foreach (double later in (double[])[0, 1])
        {
            await player.Restart(back + later);
            if (watches) results.Add(KlavernJson.Write((await player.Look(joined)).Shard));
            await player.Refresh();
            Assert.True(points + 36 == player.Game.VersusPointsBalance, $"Who {story} got {player.Game.VersusPointsBalance - points}");
        }
        Assert.Equal(watches ? 1 : 0, results.Count);
        if (watches) Assert.Contains(player.Global(Season).Lobbies, lobby => lobby.ID == LobbyAt(605));
        Assert.Equal(back > Week, player.Logbook.LoggedSeasons.ContainsKey(Season));
    }

    [Fact]
    public async Task TheQuestsCountRacesAtNightAndTheBalanceOfVersusPoints()
    {
        await using var player = await Arrive(600.1, place: 1);
        var lobbies = player.Global(Season).Lobbies.ToDictionary(lobby => lobby.ID);
        int[] minutes = [.. Enumerable.Range(121, 11).Select(number => 5 * number)];
        foreach (var (horse, isAtNight) in ((string, bool)[])[(Expert, false), (OtherExpert, true)])
        {
            int minute = minutes.First(minute => lobbies[LobbyAt(minute)].Race.Conditions.Time == TimeOfDay.NIGHT == isAtNight);
            await player.GoTo(minute - 4);
            Shard joined = await player.Join(LobbyAt(minute), horse);
            await player.GoTo(minute + 1);
            await player.Look(joined);
            await player.Refresh();
            Assert.Equal(isAtNight ? 1u : 0, Steps($"event_night_starts_{Server.EventCalendar.PeriodAt(Monday)}"));
        }
        Assert.InRange(player.Game.VersusPointsBalance, 2001u, 2499u);
        Assert.Equal(player.Game.VersusPointsBalance, Steps("versus_2500"));
        await player.Client.Do<PurchaseResponse>(GameActions.Purchase, new PurchaseRequest { OfferId = "versus_cash" });
        Assert.Equal(player.Game.VersusPointsBalance, Steps("versus_2500"));

        uint Steps(string quest) => (uint)player.Game.ActiveQuests[quest].TotalStepsComplete;
    }

    [Fact]
    public async Task AProfileTakesOnlyOurOwnNamesFlagsAndPictures()
    {
        await using var player = await Arrive(601);
        Task<Server.Answer> Set(string name, string flag, string picture) =>
            player.Client.Call(GameActions.SetOnlineProfile,
                new SetOnlineProfileRequest { StableName = name, FlagCode = flag, ProfilePictureURL = picture, UpdateTimeStamps = [] });

        Assert.False((await Set("<b>Oak</b>", "IE", "")).IsSuccess);
        Assert.False((await Set("Oak", "XX", "")).IsSuccess);
        Assert.False((await Set("Oak", "IE", "http://example.com/pictures/a.png")).IsSuccess);
        Assert.False((await Set("Oak", "IE", "pictures/../a.png")).IsSuccess);
        Assert.True((await Set("Oak", "ie", $"{player.Fixture.Server.BaseAddress}content/pictures/portraits/placeholder.png")).IsSuccess);
        Assert.True(player.Board(Season).RelativeLeaderboard[0] is { Name: "Oak", FlagCode: "IE", ImagePath: "pictures/portraits/placeholder.png" });
    }
}
