using Klavern.Engine;
using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Tests;

public class OnlineStateTests : PlayerTest
{
    private static GlobalSeasonState Season(uint number) => Documents.Read<GlobalSeasonState>("Online.GlobalSeasonState") with
    {
        SeasonNumber = number,
        SeasonStart = TimeKeeper.GetPeriodStart(number),
        SeasonEnd = TimeKeeper.GetPeriodEnd(number),
    };

    [Fact]
    public void EachUpdateReplacesItsOwnPartOfASeason()
    {
        uint number = TimeKeeper.GetPeriodNumber();
        var level = Documents.Read<LevelSeasonState>("Online.LevelSeasonState") with { SeasonNumber = number };
        level.ThresholdAwards.Add(level.ThresholdAwards[0] with { Threshold = 50 });
        var board = Documents.Read<LeaderboardSeasonState>("Online.LeaderboardSeasonState") with { SeasonNumber = number };
        board.RelativeLeaderboard.Add(board.TopLeaderboard[0] with { Position = 50 });

        Assert.Null(OnlineState.CurrentSeason);
        Assert.Empty(OnlineState.GetSeason(number).Lobbies);
        Assert.Null(OnlineState.CurrentSeason);
        OnlineState.UpdateLevelState([level]);
        OnlineState.UpdateGlobalState([Season(number)]);
        OnlineState.UpdateLeaderboardState([board]);

        var season = OnlineState.CurrentSeason!;
        Assert.Equal((100u, 25u, 300u), (season.MaxAward.Value, season.LastPromotedRank!.Value, season.LowestScorePromoted!.Value));
        Assert.Equal(50f / 99, season.PlayerPercentile);
        Assert.Equal("17", season.LeaderHorse!.ID);
        season.Lobbies.Clear();
        Assert.NotNull(season.GetLobby("lobby-9"));
        Assert.Throws<ArgumentException>(() => season.Update(new Online.LevelSeasonState(level with { SeasonNumber = 1 })));
    }

    [Fact]
    public void ARaceKnowsWhoRunsOnceThePlayerHasEntered()
    {
        OnlineState.UpdateGlobalState([Season(88)]);
        Assert.False(OnlineState.GetLobby("lobby-9").IsUserRegistered);
        Receive(DataHunkIDs.OnlineActivity, Documents.Read<OnlineActivity>("OnlineActivity"));

        var lobby = OnlineState.GetLobby("lobby-9", 3);
        Assert.Equal(("lobby-9:4", 4u, "Green Acres", true), (lobby.SubscriptionID, lobby.Shard, lobby.UserData!.UserName, lobby.IsDiamondRace));
        var result = new RaceResult(lobby);
        Assert.Equal(("lobby-9", 35.5, true), (result.LobbyID, result.WinningTime, result.UserResult!.WonRace));
        Assert.Throws<KeyNotFoundException>(() => OnlineState.GetLobby("lobby-8"));

        SetNow("2020-01-31 12:10:00Z");
        Assert.True(lobby.IsActive);
        SetNow("2020-01-31 12:10:01Z");
        Assert.Equal(LobbyStates.Finished, lobby.State);
    }

    [Theory]
    [InlineData("2020-01-31 00:00:03Z", 1)]
    [InlineData("2020-01-30 23:50:00Z", 0)]
    public void DaysAndSeasonsEndByThemselvesButNoSeasonWhenTheClockWasSetBack(string thirteenSecondsLater, int expected)
    {
        SetNow("2020-01-30 23:59:50Z");
        OnlineState.Reset();
        OnlineState.Init();
        int days = 0, seasons = 0;
        OnlineState.OnDailyRollover += () => days++;
        OnlineState.OnSeasonRollover += () => seasons++;
        var season = Season(TimeKeeper.GetPeriodNumber());
        season.SeasonEnd = BkDateTime.Now.AddSeconds(12.5);
        OnlineState.UpdateGlobalState([season]);
        OnlineState.UpdateGlobalState([season]);

        for (int i = 0; i < 11; i++) GameLoop.Frame(1);
        Assert.Equal((0, 0), (days, seasons));
        SetNow(thirteenSecondsLater);
        for (int i = 0; i < 2; i++) GameLoop.Frame(1);
        Assert.Equal((1, expected), (days, seasons));
    }

    /// <summary>Before the race can be decided, and for a race that nobody remembers, the player just goes on.</summary>
    [Theory]
    [InlineData("2020-01-31 12:11:00Z", true, false)]
    [InlineData("2020-01-31 12:13:00Z", false, true)]
    public void APendingRaceNeverHoldsThePlayerUp(string now, bool isStillPending, bool isLogged)
    {
        SetNow(now);
        Preferences.SetText("PendingOnlineLobbyId", "lobby-9");
        Preferences.SetText("PendingOnlineLobbyExpiration", "2020-01-31 12:10:00Z");
        bool wentOn = false;
        OnlineState.CheckPendingCompletedRaces(() => wentOn = true);
        Assert.True(wentOn);
        Assert.Equal(isStillPending, Preferences.Has("PendingOnlineLobbyId"));
        Assert.Equal(isLogged, TakeLog().Count > 0);
    }
}
