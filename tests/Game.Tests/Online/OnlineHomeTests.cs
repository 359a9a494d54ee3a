/*
 * Tests the online home screen on a played game: its lock, its list of races and the ticker of
 * coming races. OpenHome starts a run as an online veteran at a fixed time and loads the real
 * screen. The tests then steer the run by changing what the services answer or which time they
 * tell, let time pass, and read the outcome from the game's static managers.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class OnlineHomeTests
{
    private static bool IsLocked => UIManager.Instance.NetworkFeedback.IsLocked;

    /// <summary>
    /// The caller owns the returned run and has to dispose it. UseReal has to come before
    /// LoadScreen, so that the real home screen is what gets loaded.
    /// </summary>
    private static GameRun OpenHome()
    {
        var run = new GameRun("player=online veteran", "calendar=2030-03-13T12:01:00Z");
        run.Play();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        TestInterface.UseReal(Screens.Screen_OnlineHome);
        UIManager.Instance.LoadScreen(Screens.Screen_OnlineHome);
        run.Pass(1);
        return run;
    }

    [Fact]
    public void TheLockOfTheSeasonsEndIsReleasedWhenTheServerDoesNotAnswer()
    {
        using var run = OpenHome();
        // The rollover sets the lock, and the refresh that would bring the new season is refused.
        // The lock must go all the same, and without a popup.
        OnlineState.OnSeasonRollover.Raise();
        Assert.True(IsLocked);
        run.Services.Change("answers.refresh-online-state.refuse", "true");
        Game.RefreshOnlineStateSilently();
        run.Until(() => !IsLocked);
        Assert.False(PopupLoader.AnyPopupsShown);
    }

    [Fact]
    public void TheRowNamesTheFeeThatIsPaidAndLeadsBackInUntilTheRaceWasWatched()
    {
        using var run = OpenHome();
        var row = World.Find<OnlineHomeScreen>()!.RaceRowScrollViewParent.GetComponentsInChildren<OnlineRaceRow>()[0];
        var lobby = OnlineState.CurrentSeason!.Lobbies.First(each => each.RaceTime > BkDateTime.Now);
        uint cash = User.Wallet.Cash;
        Game.JoinLobby(lobby.ID, User.Stable.StableHorses.First(horse => HorseUtils.IsHorseQualifiedForRace(horse, lobby.Race)).ID, null, null);
        run.Until(() => OnlineState.GetLobby(lobby.ID).IsUserRegistered);
        // The label is compared with the cash that has really left the wallet, so a fee that is
        // shown but not charged would fail here.
        Assert.Equal((cash - User.Wallet.Cash).ToDigits(), row.EntryCostLabel!.Value);

        // Having joined, the player may go back in but not enter again. Once the race is marked as
        // watched, the third button takes over.
        Assert.Equal((false, true, false), Buttons());
        LastRaceWatchedTracker.SetLastRaceWatched(lobby.ID);
        Assert.Equal((false, false, true), Buttons());

        (bool Enter, bool Rejoin, bool Raced) Buttons()
        {
            // The row is filled again before each reading, since the tracker changes between the
            // two calls.
            row.SetData(lobby, forceOpen: true);
            return (row.EnterRaceButton!.Active, row.RejoinButton!.Active, row.AlreadyRacedButton!.Active);
        }
    }

    [Fact]
    public void TheListHoldsFortyEightRacesAndTheNextDiamondRace()
    {
        using var run = OpenHome();
        var home = World.Find<OnlineHomeScreen>()!;
        List<OnlineRaceRow> rows = [];
        // 48 races and the diamond race make 49 rows. The condition also stores the rows it has
        // counted, so the checks below see that same list.
        run.Until(() => (rows = [.. home.RaceRowScrollViewParent.GetComponentsInChildren<OnlineRaceRow>()]).Count == 49);
        Assert.False(home.LoadingCover.Active);
        Assert.Same(rows[0], Assert.Single(rows, row => row.EnterRaceButton!.ActiveInHierarchy));
        Assert.Same(rows[^1], Assert.Single(rows, row => row.DiamondGlow!.Node.Active));
        Assert.True(NotificationManager.HasNotifsPending(NotificationTypes.SEASON_STARTING));
        Assert.Empty(run.TakeProblems());
    }

    /// <summary>Each time over the start of a season, of which the game then knows no race.</summary>
    [Fact]
    public void TheListFillsAnewWheneverTheClockWasSetBack()
    {
        using var run = OpenHome();
        var home = World.Find<OnlineHomeScreen>()!;
        foreach (string earlier in (string[])["2030-03-08T12:01:00Z", "2030-03-01T12:01:00Z"])
        {
            // The services' calendar and the game's own clock have to move together, here from 13
            // March back to the 8th and then to the 1st.
            run.Services.Change("calendar", earlier);
            BkDateTime.ClockSynchronizer.SyncTo(BkDateTime.Parse(earlier));
            run.Pass(60);
            // A filled list is not enough, as it could be the old one. The first row must name the
            // race of the lobby that is active now.
            run.Until(() => OnlineState.CurrentSeason!.Lobbies.Find(lobby => lobby.IsActive) is { } open
                && home.RaceRowScrollViewParent.GetComponentsInChildren<OnlineRaceRow>().FirstOrDefault()?.RaceNameLabel.Value == open.Race.Name);
        }
    }

    /// <summary>After a sleep of days the season that is known is long over, and the new one comes a little later.</summary>
    [Fact]
    public void TheTickerFindsARaceAlsoAfterATimeWithoutAny()
    {
        using var run = OpenHome();
        // Ten days on from 13 March is the 23rd, where the known season has no race left, so the
        // ticker hides. With the shift gone it must show again by itself.
        run.Services.Change("deviceClockShift", "10.00:00:00");
        var ticker = Layouts.Instantiate("Prefabs/Components/Online/Ticker", UIManager.Instance.LayerScreen).GetComponent<OnlineTicker>()!;
        run.Pass(3);
        Assert.False(ticker.Container.Active);
        run.Services.Change("deviceClockShift", "00:00:00");
        run.Pass(3);
        Assert.True(ticker.Container.Active);
    }
}
