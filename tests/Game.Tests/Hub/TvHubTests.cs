using Klavern.Engine;
using Klavern.Offers;

namespace Klavern.Tests;

public class TvHubTests
{
    private static Screens Current => UIManager.Instance.CurrentScreen;

    private static GameRun Start(params string[] settings)
    {
        var run = new GameRun(settings);
        run.Play();
        run.Until(() => Current == Screens.Screen_AgeSelect);
        TestInterface.UseReal(Screens.Screen_ZAVORHome);
        return run;
    }

    private static TvHomeScreen OpenHub(GameRun run)
    {
        TvHomeScreen.Open();
        run.Pass(0.2);
        return World.Find<TvHomeScreen>()!;
    }

    private static void PublishLeaderboard() => OnlineState.UpdateLeaderboardState([]);

    [Fact]
    public void AfterTheIntroAPlayerOfTheOlderTutorialWhoHasHisSilksGoesToTheOnlineHome()
    {
        using var run = new GameRun("player=first foal V2");
        run.Play();
        run.Until(() => Current == Screens.Screen_AgeSelect);
        TestInterface.UseReal(Screens.Screen_ZAVORHome);
        Preferences.SetInt(TvHomeScreen.ForceIntroPreference, 1);
        OpenHub(run).IntroPanel.OnScreenTapped();
        run.Pass(12);
        Assert.Equal(Screens.Screen_ZAVORHome, Current);

        World.Find<PopupTutorial>()!.ClosePopup();
        run.Until(() => Current == Screens.Screen_OnlineHome);
        Assert.False(FrontEndRaceSimInterface.Instance.IsRunning);
    }

    [Fact]
    public void TheIntroCountsFromTheFirstTapAndIsNotCutShortByNewStandings()
    {
        using var run = Start();
        var intro = OpenHub(run).IntroPanel;
        run.Pass(2);
        Assert.False(intro.RaceRawImage.Node.Active);
        intro.OnScreenTapped();
        Assert.Equal((false, true), (intro.VidPlayer.IsPlaying, intro.RaceRawImage.Node.Active));
        run.Pass(3);
        intro.OnScreenTapped();
        PublishLeaderboard();
        run.Pass(1.7);
        Assert.False(intro.ChampionContainer.Active);
        run.Pass(0.6);
        Assert.True(intro.ChampionContainer.Active);
        run.Pass(5.6);
        Assert.False(TvHomeScreen.HasSeenIntro);
        run.Pass(2);
        Assert.Equal((true, Screens.Screen_TeamColors, false), (TvHomeScreen.HasSeenIntro, Current, FrontEndRaceSimInterface.Instance.IsRunning));
        Assert.Empty(run.TakeProblems());
    }

    [Fact]
    public void NewStandingsRebuildTheHubAroundTheRunningRace()
    {
        using var run = Start("player=online");
        var hub = OpenHub(run);
        run.Until(() => FrontEndRaceSimInterface.Instance.IsRunning);
        var race = RacetrackManager.Instance.RaceResult;
        Assert.True(run.Ask(Game.UpdateQuests));
        Assert.True(hub.IsAlive, "A reply without news reloads the hub.");

        PublishLeaderboard();
        run.Pass(1);
        Assert.Equal((false, Screens.Screen_ZAVORHome), (hub.IsAlive, Current));
        Assert.Same(race, RacetrackManager.Instance.RaceResult);
        Assert.Contains(World.FindAll<KLVVideoClip>(), page => page.HorseRawImage.Texture is { IsAlive: true });

        Preferences.SetInt(TvHomeScreen.ForceIntroPreference, 1);
        Assert.True(OpenHub(run).IntroPanel.VidPlayer.IsPlaying);
    }

    /// <summary>An event of the hub leads to breeding.</summary>
    [Fact]
    public void ABirthTakesTheHubsRaceOffTheAir()
    {
        using var run = Start("player=online");
        OpenHub(run);
        run.Until(() => FrontEndRaceSimInterface.Instance.IsRunning);
        var horse = User.CurrentHorse!;
        FoalIsBornScreen.Open(horse, horse, horse);
        run.Pass(0.2);
        Assert.False(FrontEndRaceSimInterface.Instance.IsOnAir);
    }

    [Fact]
    public void WithoutASeasonTheRaceRunsAloneAndTheWeekIsEmpty()
    {
        using var run = Start("player=online");
        OnlineState.Reset();
        var hub = OpenHub(run);
        run.Pass(15);
        Assert.Empty(World.FindAll<KLVVideoClip>());
        Assert.Equal((0f, false), (hub.WaitForTransitionCover.Color.A, hub.Timer.Node.ActiveInHierarchy));

        hub.OnTodaysScheduleSelected();
        run.Pass(2);
        Assert.Equal(7, World.FindAll<KLVTodayComponent>().Count(day => day.NoRaces.Active));
        Assert.Empty(run.TakeProblems());
    }

    [Theory]
    [InlineData(false, "zavor-segment-upcoming-race")]
    [InlineData(true, "zavor-segment-upcoming-big-race")]
    public void RoomInTheGateIsPromisedOnlyWithoutATicket(bool requiresTicket, string line)
    {
        using var run = Start("player=online");
        var pages = OpenHub(run).VideoList.GetComponentsInChildren<KLVVideoClip>(includeInactive: true);
        var page = pages.Single(each => each.NextRaceHolder.Active);
        page.RefreshRace(OnlineState.CurrentSeason!.Lobbies.First(lobby => lobby.RequiresTicket == requiresTicket), null);
        Assert.Equal(BkLoc.T(line).Text, page.GetAnnouncerDialog().Text);
    }

    [Theory]
    [InlineData(0.95f, true)]
    [InlineData(0.85f, false)]
    public void ScrollingDownTakesTheMarkerForNewThingsAway(float height, bool stays)
    {
        using var run = Start("player=online");
        var hub = OpenHub(run);
        hub.ScrollList.OnScroll.Raise(new(0, height));
        Assert.Equal(stays, hub.NewItemsScroller.Active);
    }

    [Fact]
    public void OffersTakeTurnsButNotUnderTheMouseAndThoseThatEndedArePassedOver()
    {
        using var run = Start("player=rich");
        List<InterstitialOffer> offers = [.. "abc".Select(id => new InterstitialOffer { ID = id.ToString(), DisplayCards = [new()] })];
        offers[1].PurchaseCap = 0;
        string seen = "";
        var card = new Node("Card", UIManager.Instance.LayerScreen).AddComponent<Button>();
        new OfferRotation(UIManager.Instance, card.Node, offers, offer => seen += offer.ID, () => seen += ".").Rotate();
        run.Pass(15);
        Assert.Equal("aca", seen);
        card.OnPointerDown(InputSystem.Pointer);
        run.Pass(15);
        Assert.Equal("aca", seen);
        card.OnPointerUp(InputSystem.Pointer);
        run.Pass(3);
        Assert.Equal("acac", seen);
        offers.ForEach(offer => offer.PurchaseCap = 0);
        run.Pass(30);
        Assert.Equal("acac.", seen);
    }

    [Theory]
    [InlineData("2030-03-11T12:00:00Z", DayOfWeek.Monday)]
    [InlineData("2030-03-17T12:00:00Z", DayOfWeek.Sunday)]
    public void TheWeekOpensOnTodayWithoutTheRacesThatAreRun(string calendar, DayOfWeek today)
    {
        using var run = Start("player=online", "calendar=" + calendar);
        KLVTodayPopup.Open();
        run.Pass(2);
        var days = World.FindAll<KLVTodayComponent>();
        var open = Assert.Single(days, day => day.ScrollViewParent.Active);
        var whole = days.Single(day => day.MyDayOfWeek == DayOfWeek.Wednesday);
        var stakes = OnlineState.CurrentSeason!.Lobbies.Where(lobby => lobby.Race.Tier > Scheduling.RaceTiers.EXPERT)
            .ToLookup(lobby => lobby.OpenTime.DayOfWeek);
        Assert.Equal((today, stakes[DayOfWeek.Wednesday].Count()), (open.MyDayOfWeek, whole.ScrollViewParent.Children.Count));
        Assert.Equal(stakes[today].Count(lobby => lobby.IsActive), open.ScrollViewParent.Children.Count);
        Assert.InRange(open.PointsAvailable, 1u, whole.PointsAvailable - 1);
    }

    [Fact]
    public void NewsStaysSeenUntilAnItemHasANewId()
    {
        using var run = Start("player=online");
        OpenHub(run);
        var button = World.Find<NewsButton>()!;
        button.HideEntirelyIfNoNewNews = true;
        button.OnNewsButtonTapped();
        Assert.Equal((false, false), (NewsButton.HasUnseenNews(), button.Button.Node.Active));
        ConfigurationManager.NewsConfiguration.NewsItems[1].ID = "another";
        Assert.True(NewsButton.HasUnseenNews());
    }

    [Fact]
    public void TheTrialPlayerJoinsItsClipLateAndSlowsDownEachRound()
    {
        using var run = Start("player=rich");
        Gallery.Show("video-player");
        run.Pass(2.5);
        var player = World.Find<BkVideoPlayer>()!.Player!;
        Assert.Equal(1, player.Speed);
        run.Pass(20);
        Assert.Equal((0.1, true), (player.Speed, player.IsPlaying));
    }
}
