/*
 * Runs the online model against the server across the points where time matters: a race being
 * decided, a season's first hours and its end. The tests move the calendar, restart or stop
 * services, and then compare what User, OnlineState and the leaderboards hold. Requests go through
 * run.Ask, whose result tells whether the done or the failed callback was called. Order matters
 * throughout, because state published by one reply is what the next check reads.
 */
using Klavern.Engine;
using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Tests;

/// <summary>The game's model of online play, fed by the real server.</summary>
public sealed class SeasonsOnTheServerTests
{
    [Fact]
    public void ARaceIsEnteredRunAndPaidAndEverythingAroundItCanBeRead()
    {
        using var run = new GameRun("player=online veteran", "calendar=2030-03-13T12:01:00Z", "nextPlace=1");
        run.Play();
        run.Until(() => User.Profile.SeasonProgress != null);
        var season = OnlineState.CurrentSeason!;
        Assert.Equal((50, 501u, 5), (season.TopLeaderboard.Count, season.MaxRank, season.ThresholdAwards.Count));
        // Rivals wear their own colours: more shirts than there are patterns.
        Assert.True(season.TopLeaderboard.Select(entry => SilkPictures.Load<Sprite>(entry.ImagePath)).Distinct().Count() > SilkPatterns.All.Count);
        Assert.Equal(User.Profile.LastParticipatedSeason!.Rank, OnlineState.LastSeason!.PlayerLeaderboardEntry!.Position);
        Assert.NotNull(OnlineState.LastSeason.LeaderHorse);
        Assert.NotEmpty(OnlineState.NextSeason!.Lobbies);
        var offers = season.DailyOfferList.Values.Append(season.SeasonalOfferList!).SelectMany(module => module.StoreOffers).ToList();
        // Just two of the offers on the list can be found by the offer manager at this time.
        Assert.Equal(2, offers.Count(offer => OfferManager.GetStoreOffer(offer.ID) != null));
        // Rank rewards and threshold rewards are joined here, since both need awards, a picture
        // and, further down, texts.
        var gifts = season.RankRewards.Values.Concat(season.ThresholdAwards.Select(award => award.Reward)).ToList();
        Assert.All(gifts.SelectMany(gift => gift.Awards), award => Assert.NotEqual(0u, award.Count));
        Assert.All(gifts.Select(gift => gift.SpritePath!).Concat(offers.Select(offer => offer.Sprite)),
            sprite => Assert.True(HorseFinder.FindHorse(sprite) != null || IconManager.IsValidStoreItemSprite(sprite), sprite));

        string id = season.Lobbies.First(lobby => lobby.State == LobbyStates.Opened).ID;
        run.Ask((done, _) => Game.JoinLobby(id, "2", _ => done(), null));
        // The race is remembered as pending but has not run yet, so no decided lobby may be
        // reported.
        OnlineState.RememberPendingRace(OnlineState.GetLobby(id));
        Assert.Null(OnlineState.DecidedPendingLobbyId);

        run.Services.Change("player", "null");
        // From 12:01 to 12:08 the race gets run while the game is away. The restart must find it
        // by the remembered id.
        run.Services.Change("calendar", "2030-03-13T12:08:00Z");
        run.Restart();
        run.Play();
        run.Until(() => User.Profile.SeasonProgress != null);
        // The season object read before the restart is out of date, so it is fetched again.
        season = OnlineState.CurrentSeason!;
        Assert.Equal(id, OnlineState.DecidedPendingLobbyId);
        Assert.True(run.Ask((done, failed) => Game.RefreshShard(id, done, failed)));
        var race = OnlineState.GetLobby(id);
        // Refreshing the shard brings the results of the twelve runners but leaves the season's
        // winnings at 1440.
        Assert.Equal((12, 1440u), (race.Results.Count, User.Profile.SeasonProgress!.Winnings.Value));
        run.Ask((done, _) => Game.RefreshOnlineStateSilently(done));
        run.Pass(0.1);
        // The refresh of the online state adds the missing 108: 1440 becomes 1548, and the
        // leaderboard score agrees with it.
        Assert.Equal((1548u, 1548, true), (User.Profile.SeasonProgress.Winnings.Value, season.PlayerLeaderboardEntry!.Score, User.Profile.HasNewG1Ticket));

        string leader = season.TopLeaderboard[0].UserToken;
        Assert.True(run.Ask((done, failed) => Game.GetOnlinePlayerDetails(season.SeasonNumber, leader, _ => done(), failed)));
        // A rival's horses name their parents by id, and each first parent must be a horse that
        // the game can find.
        Assert.All(BorrowedStables.Stables[leader].LivingHorses, horse => Assert.NotNull(HorseFinder.FindHorse(horse.GetModule<BloodlineModule>().Parent1!)));

        List<CategoryLeaderboards>? stats = null, again = null;
        Game.GetSeasonStats(answer => stats = answer);
        run.Until(() => stats != null);
        // There is no waiting before the check, so the second answer has to come within the call
        // itself, and be the same object as the first.
        Game.GetSeasonStats(answer => again = answer);
        Assert.Same(stats, again);
        var boards = stats!.SelectMany(category => category.Leaderboard).ToList();
        Assert.All(boards, board => Assert.Equal(10, board.LeaderboardRows.Count));
        Assert.Equal(leader, boards[0].LeaderboardRows[0].UserToken);

        // Gathers the text keys that came from the server in categories, boards, gifts and offers.
        // A key without a text fails with its own name as the message.
        string?[] texts =
        [
            .. stats!.Select(category => category.CategoryNameLocKey), .. boards.Select(board => board.StatNameLocKey),
            .. gifts.SelectMany(gift => new[] { gift.Title, gift.Description }), .. offers.SelectMany(offer => new[] { offer.Title, offer.Description }),
        ];
        Assert.All(texts, key => Assert.True(BkLoc.Contains(key!), key));
        Assert.Empty(run.TakeProblems());
    }

    /// <summary>Points come from starts, and somebody has won the races that have run.</summary>
    [Fact]
    public void InASeasonsFirstHoursWhoHasPointsHasStarted()
    {
        // The season is about an hour old at this time, so few races can have been run.
        using var run = new GameRun("player=online veteran", "calendar=2030-03-11T01:04:00Z");
        run.Play();
        List<CategoryLeaderboards>? stats = null;
        Game.GetSeasonStats(answer => stats = answer);
        run.Until(() => stats != null);
        var boards = stats![0].Leaderboard;
        // A row with the value zero would list somebody who has not started. The top of the second
        // board is held to 1 or 2, as more is not possible so early.
        Assert.All([boards[0], boards[2]], board => Assert.All(board.LeaderboardRows, row => Assert.NotEqual(0, row.Value)));
        Assert.InRange(boards[1].LeaderboardRows[0].Value, 1, 2);
    }

    /// <summary>The server says once that a season is over. Its answer counts although the rules that it names do not come.</summary>
    [Fact]
    public void TheSeasonsEndIsKeptWhenTheNewSessionFailsOverItsRules()
    {
        // The season ends between the 17th and the 18th, so the session is renewed on the far side
        // of that border.
        using var run = new GameRun("player=online veteran", "calendar=2030-03-17T12:00:00Z");
        run.Play();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        run.Services.Change("player", "null");
        run.Services.Change("calendar", "2030-03-18T12:00:00Z");
        // Without this the game's clock would stay on the 17th while the server is already a day
        // further.
        BkDateTime.ClockSynchronizer.SyncTo(BkDateTime.Parse("2030-03-18T12:00:00Z"));
        DynamicData.Reset(); // or no rules would be fetched
        // The server stops as soon as the new session has been answered. The rules asked for next
        // cannot arrive, the renewal fails, and the news of the season's end must still have been
        // kept.
        InitializeBroadcaster.OnInit += _ => run.Services.Change("server", "stopped");
        Assert.False(run.Ask(Game.RenewSessionAfterItsDay));
        Assert.True(User.Profile.IsEnteringNewSeason);
    }

    /// <summary>The state that comes with the new season has the race's prize in it.</summary>
    [Fact]
    public void TheSeasonsEndTellsNoResultOfARaceThatIsBeingWatched()
    {
        // Ten seconds before midnight, so that the 40 passed below carry the running race over the
        // season's end.
        using var run = new GameRun("player=online veteran", "calendar=2030-03-17T23:59:50Z", "nextPlace=1");
        run.Play();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        var horse = User.Stable.StableHorses[0];
        var race = ScheduleHelper.GetQualifiedRaces(horse)[0];
        Assert.True(run.Ask((done, failed) => Game.Race(horse, race, exhaustHorse: true, _ => done(), failed)));
        // Read after the race was answered, so it is the sum the player sees while watching.
        uint cash = User.Wallet.Cash;
        TestInterface.Stub(Screens.Screen_InRace);
        UIManager.Instance.LoadScreen(Screens.Screen_InRace);
        run.Pass(40);
        // Any request will do here: its reply must not let the prize through while the race is on
        // screen.
        Assert.True(run.Ask((done, failed) => Game.SetDemographics([], done, failed)));
        Assert.Equal(cash, User.Wallet.Cash);

        // Publishing the held state is what finally shows the prize, which proves that it had been
        // there and was held back.
        ServerCache.PublishServerCache(forceNotifyAllHunks: false); // as the results do
        Assert.True(User.Wallet.Cash > cash);
    }
}
