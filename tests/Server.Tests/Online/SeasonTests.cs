using System.Text.Json.Nodes;
using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Server;
using static Klavern.Tests.OnlinePlayer;

namespace Klavern.Tests;

public class SeasonTests
{
    private const int Day = 24 * 60, Week = 7 * Day;

    [Theory]
    [InlineData(1, 6, SeasonProgressionResult.PROMOTED)]
    [InlineData(12, 6, SeasonProgressionResult.DEMOTED)]
    [InlineData(1, 0, null)]
    public async Task ASeasonEndsAsItsRacesWent(int place, int days, string? outcome)
    {
        // Prepared a season early, so that this one begins without points, a level higher.
        await using var player = await Arrive(-60, place: place);
        await player.GoTo(1);
        await player.Refresh();
        uint level = player.Activity.OwnerLevel;
        var seen = new List<Shard>();
        foreach (int minute in Enumerable.Range(0, days).SelectMany(day => (int[])[day * Day + 1190, day * Day + 1195, day * Day + 1200, day * Day + 1205]))
        {
            await player.GoTo(minute - 2);
            await TrainForAMonth(player);
            Shard joined = await player.Join(LobbyAt(minute));
            await player.GoTo(minute + 1);
            seen.Add((await player.Look(joined)).Shard);
        }
        await player.GoTo(Week + 5);
        await player.Refresh();

        SeasonLog? log = player.Logbook.LoggedSeasons.GetValueOrDefault(Season);
        Assert.Equal(outcome, log?.ProgressionResult);
        uint next = outcome switch { SeasonProgressionResult.PROMOTED => level + 1, SeasonProgressionResult.DEMOTED => level - 1, _ => level };
        Assert.Equal((next, log is not null, 0u),
            (player.Activity.OwnerLevel, player.Activity.IsEnteringNewSeason, player.Activity.SeasonProgress.Winnings));
        if (log is null) return;
        Assert.Equal((seen.Count, seen.Sum(shard => Points(shard, shard.RequesterSignature))), ((int)log.Races, (int)log.Winnings));
        await AssertNothingContradicts(player, log, seen);
    }

    [Fact]
    public async Task TheSeasonsEndIsToldOnceAndATicketHoldsForOneMoreSeason()
    {
        await using var player = await Arrive(Week - 9, "online veteran", place: 1);
        Shard last = await player.Join(LobbyAt(Week - 5));
        await player.GoTo(Week + 1);
        Assert.Empty((await player.Look(last)).UpdateCommands!);

        Assert.Equal(SeasonStateChunks.CHUNKS, (await player.Refresh()).UpdateCommands!.Select(update => update.UpdateTarget));
        Assert.True(player.Activity is { IsEnteringNewSeason: true, IsGIQualified: true, OwnerLevel: 4 });
        // The race also finishes a quest of its season.
        Assert.Equal([GiftSourceTypes.ThresholdRewards, GiftSourceTypes.RankRewards, GiftSourceTypes.Quest],
            player.Inbox.NewGifts.Select(gift => gift.Source!.Type));

        await player.Restart(Week + 178);
        Assert.False(player.Activity.IsEnteringNewSeason);
        Assert.Equal((0, 3), (player.Inbox.NewGifts.Count, player.Inbox.UnclaimedGifts.Count));
        await player.Fixture.Change(player.Fixture.Settings.Development with { NextPlace = 12 });
        await player.Join(LobbyAt(180, seasonsLater: 1), OtherExpert);

        await player.Restart(2 * Week + 1);
        Assert.True(player.Activity is { IsGIQualified: false, OwnerLevel: 3 });
        Assert.Equal(SeasonProgressionResult.DEMOTED, player.Logbook.LoggedSeasons.Values.Last().ProgressionResult);
    }

    [Fact]
    public async Task ASeasonsQuestsCountItsOwnRacesAndStartAnewWithTheNext()
    {
        await using var player = await Arrive(Week - 14, place: 1);
        (int Starts, int Wins) Steps() =>
            (player.Game.ActiveQuests["season_race_3"].TotalStepsComplete, player.Game.ActiveQuests["season_win"].TotalStepsComplete);
        Shard first = await player.Join(LobbyAt(Week - 10));
        await player.GoTo(Week - 9);
        await player.Look(first);
        await player.Join(LobbyAt(Week - 5), OtherExpert);
        Assert.Equal((1, 1), Steps());

        await player.GoTo(Week + 1);
        await player.Refresh();
        Assert.Equal((0, 0), Steps());
    }

    /// <summary>One start with the clock five weeks ahead closes the season and all quests' periods; with the right time they are as they were.</summary>
    [Fact]
    public async Task AClockThatWasAheadTakesNothingAndPaysNothingTwice()
    {
        await using var player = await Arrive(601, "online veteran", place: 1);
        Shard race = await player.Join(LobbyAt(605));
        await player.GoTo(606);
        await player.Look(race);
        await player.Refresh();
        var finished = player.Game.ActiveQuests.Values.Where(quest => quest.Status == QuestStatus.Complete).Select(quest => quest.QuestId).ToList();
        await player.Client.Do<ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards, new ClaimQuestAwardRequest { questIds = finished });
        var before = State();
        Assert.Contains("day_win Claimed", before.Quests);

        await player.Restart(5 * Week + 601);
        Assert.Equal((4u, 0u, Season), (player.Activity.OwnerLevel, player.Activity.SeasonProgress.Winnings, player.Logbook.LoggedSeasons.Keys.Last()));
        Assert.DoesNotContain("day_win", State().Quests);
        await player.Restart(607);
        Assert.Equal(before, State());

        // A season that was raced and closed there, too, does not stand in the way of this one.
        await player.Restart(5 * Week + 601);
        await player.Join(LobbyAt(605, seasonsLater: 5), OtherExpert);
        await player.Restart(6 * Week + 601);
        await player.Restart(607);

        await player.Restart(Week + 1);
        Assert.Equal((before.Winnings, 1u), (player.Logbook.LoggedSeasons[Season].Winnings, player.Logbook.LoggedSeasons[Season].Races));
        Assert.True(player.Activity is { OwnerLevel: 4, IsEnteringNewSeason: true });
        Assert.Equal(1, RankRewards(player));

        (uint Level, uint Winnings, bool HasTicket, uint LastLogged, string Quests) State() =>
            (player.Activity.OwnerLevel, player.Activity.SeasonProgress.Winnings, player.Activity.IsGIQualified, player.Logbook.LoggedSeasons.Keys.Last(),
                string.Join('\n', player.Game.ActiveQuests.Values.Where(quest => quest.TotalStepsComplete > 0)
                    .Select(quest => $"{quest.QuestId} {quest.Status} {quest.TotalStepsComplete}").Order()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task ARaceLostWhileTheClockWasAheadCostsNoLevelWhenItsSeasonComes(bool looksIn)
    {
        await using var player = await Arrive(601, "online veteran", place: 12);
        await player.Restart(2 * Week + 601);
        await player.Join(LobbyAt(605, seasonsLater: 2));
        await player.Restart(607);

        await player.Restart(Week + 1);
        uint level = player.Activity.OwnerLevel;
        if (looksIn) await player.Restart(2 * Week + 700);
        await player.Restart(3 * Week + 1);
        Assert.Equal(level, player.Activity.OwnerLevel);
    }

    /// <summary>One start with the clock behind, between a race's entry and its off, and with a lost race of its own; then all is as without it.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(590)]
    public async Task AClockThatWasBehindTakesNothingAndPaysNothingTwice(uint weeks)
    {
        Assert.Equal(await Play(weeksBehind: 0), await Play(weeks));

        static async Task<(uint Level, uint Winnings, uint Points, int RankRewards, string Seasons, bool HasRace)> Play(uint weeksBehind)
        {
            await using var player = await Arrive(601, "online veteran", place: 1);
            await player.Join(LobbyAt(605));
            await player.GoTo(Week + 606, place: 12);
            await player.Refresh();
            await player.Join(LobbyAt(610, seasonsLater: 1), OtherExpert); // without points
            await player.GoTo(2 * Week + 601);
            await player.Refresh();
            const int now = 3 * Week + 601;
            await player.GoTo(now);
            await TrainForAMonth(player);
            Shard race = await player.Join(LobbyAt(605, seasonsLater: 3), OtherExpert);
            if (weeksBehind > 0)
            {
                double then = now - Week * (double)weeksBehind;
                await player.Restart(then);
                await player.GoTo(then, place: 12);
                await TrainForAMonth(player);
                await player.Join($"{Season + 3 - weeksBehind}-605");
            }
            await player.Restart(now + 6);
            await player.Look(race);
            await player.Refresh();

            return (player.Activity.OwnerLevel, player.Activity.SeasonProgress.Winnings, player.Game.VersusPointsBalance, RankRewards(player),
                string.Join(' ', player.Logbook.LoggedSeasons.Values.Where(log => log.SeasonNumber + 1 - Season <= 2)
                    .Select(log => $"{log.SeasonNumber} {log.ProgressionResult} {log.Winnings}")),
                player.Activity.SeasonProgress.SubscribedLobbies.ContainsKey(LobbyAt(605, seasonsLater: 3)));
        }
    }

    /// <summary>Earlier versions took them out of the logbook for good when the clock was behind, and kept no more than this.</summary>
    [Fact]
    public async Task SeasonsThatAnEarlierVersionHasLostReturn()
    {
        await using var player = await Arrive(601, "online veteran");
        string save = Directory.GetFiles(Path.Combine(player.Fixture.DataFolder, "players"), "*.json").Single();
        JsonNode document = JsonNode.Parse(SealedJson.Unseal(File.ReadAllBytes(save)))!;
        document["Notes"]!["Online"]!["EarlySeasons"] = JsonNode.Parse($$"""{ "{{Season - 3}}": { "Winnings": 1500, "PaidRank": 37 } }""");
        File.WriteAllText(save, document.ToJsonString());

        await player.Restart(Week + 1);
        Assert.Equal([Season - 3, Season - 1, Season], player.Logbook.LoggedSeasons.Keys);
        Assert.Equal(1, player.Inbox.UnclaimedGifts.Count(gift => gift.Source!.Type == GiftSourceTypes.RankRewards));
    }

    [Fact]
    public async Task TheSeasonsAndTheDaysOffersAreSoldOnceAndInTheirTime()
    {
        await using var player = await Arrive(0.5, "rich");
        GlobalSeasonState season = player.Global(Season);
        async Task<string> Buy(Offers.OfferModule module) =>
            (await player.Client.Call(GameActions.Purchase, new PurchaseRequest { OfferId = module.StoreOffers[0].ID })).ErrorMessage;

        Assert.Equal(["", PurchaseErrorMessages.PurchaseCapped], [await Buy(season.SeasonalOfferList!), await Buy(season.SeasonalOfferList!)]);
        foreach (var (day, offers) in season.DailyOfferList.Values.Index())
        {
            if (day > 0) Assert.Equal(PurchaseErrorMessages.OfferIDNotFound, await Buy(offers));
            await player.GoTo(day * Day + 1);
            Assert.Equal("", await Buy(offers));
        }
    }

    private static int Points(Shard shard, string token) => (int)(shard.Results!.GetValueOrDefault(token)?.Winnings.VersusPoints.Value ?? 0);

    private static int RankRewards(OnlinePlayer player) => player.Inbox.NewGifts.Concat(player.Inbox.UnclaimedGifts)
        .Count(gift => gift.Source is { Type: GiftSourceTypes.RankRewards } source && source.HasTag("seasonNumber", $"{Season}"));

    private static async Task TrainForAMonth(OnlinePlayer player)
    {
        await player.Client.Do<AdvanceMonthResponse>(GameActions.AdvanceMonth, new AdvanceMonthRequest { CompletedTutorialSteps = [], UpdateTimeStamps = [] });
        Horse horse = player.Client.Read<Stable>(DataHunkIDs.Stable).Horses[1];
        string exertion = horse.Attributes[HorseAttributes.Weight].Value > horse.IdealWeight ? "normal" : "light";
        await player.Client.Do<TrainHorseResponse>(GameActions.TrainHorse,
            new TrainHorseRequest { HorseId = Expert, Surface = "dirt", Competition = "solo", Exertion = exertion });
    }

    private static async Task AssertNothingContradicts(OnlinePlayer player, SeasonLog log, List<Shard> seen)
    {
        LeaderboardSeasonState board = player.Board(Season);
        Assert.Equal((log.Rank, (int)log.Winnings), (board.RelativeLeaderboard[0].Position, board.RelativeLeaderboard[0].Score));
        LevelSeasonState limits = player.Level(Season);
        Assert.Equal((log.ProgressionResult == SeasonProgressionResult.PROMOTED, log.ProgressionResult == SeasonProgressionResult.DEMOTED),
            (log.Rank <= limits.LastPromotedRank && log.Winnings >= limits.LowestScorePromoted,
                log.Rank >= limits.FirstDemotedRank && log.Winnings <= limits.GreatestScoreDemoted));
        var rows = board.TopLeaderboard.Union(board.RelativeLeaderboard).OrderBy(row => row.Position).ToList();
        Assert.Equal(rows.Count, rows.DistinctBy(row => row.Position).Count());
        Assert.Equal(rows.OrderByDescending(row => row.Score), rows);
        Assert.All(rows, row => Assert.True(row.Score >= seen.Sum(shard => Points(shard, row.UserToken))));
        Assert.Single(rows, row => row.UserId != "");

        foreach (var (token, entrant) in seen[^1].Entrants.Where(entrant => entrant.Key != seen[^1].RequesterSignature))
        {
            Stable stable = (await player.Client.Do<GetUserDetailsResponse>(GameActions.GetUserDetails,
                new GetUserDetailsRequest { UserToken = token, SeasonNumber = Season })).Stable;
            Horse horse = stable.Horses.Single(horse => horse.ID == entrant.Horse.ID);
            Assert.Equal((entrant.Horse.Name, entrant.Colors, seen[^1].Results![token].FinishPosition),
                (horse.Name, stable.Colors, horse.RaceHistory![^1].FinishPosition));
        }
    }
}
