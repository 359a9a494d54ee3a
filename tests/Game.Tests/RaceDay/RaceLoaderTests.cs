/*
 * Tests the way into an offline race through RaceLoader: obstacles, missing currency, failed
 * requests, and leaving while it loads. The constructor plays the game to a clean start and begins
 * to record popups, and xUnit builds a new instance for each case, so the counters start empty. A
 * test changes the race or the services first, then calls Enter, lets time pass and reads _popups,
 * _failures and the wallet.
 */
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern.Tests;

public sealed class RaceLoaderTests : IDisposable
{
    private readonly GameRun _run = new("player=rich", "nextPlace=1");
    private readonly List<Popups> _popups = [];
    private int _failures;

    public RaceLoaderTests()
    {
        _run.Play();
        _run.Pass(1);
        // Popups of the start are closed before the recording begins, so that _popups holds just
        // what the test itself causes.
        PopupLoader.CloseAllPopups();
        PopupLoader.OnPopupLoad += (popup, _) => _popups.Add(popup);
        Race = ScheduleHelper.GetRecommendedRace(Horse)!;
    }

    private static Horse Horse => User.CurrentHorse!;
    /// <summary>
    /// Fetched once and kept, so that the changes a test makes to fee or requirements reach the
    /// race that Enter loads.
    /// </summary>
    private MonthlyRaceEvent Race { get; }

    public void Dispose() => _run.Dispose();

    [Theory]
    [InlineData(false, new[] { Popups.PopupWithImage, Popups.PopupGeneric })]
    [InlineData(true, new[] { Popups.PopupGeneric })]
    public void EveryObstacleIsToldButALiveEventAllowsASecondRace(bool isLiveEvent, Popups[] told)
    {
        // Two obstacles at once: the horse has raced today, and it is not within the ages 40 to
        // 50. An ordinary entry tells of both, a live event of the age alone.
        Horse.RacedToday = true;
        Race.Requirements.AgeRange = new Range(40, 50);

        Enter(isLiveEvent);
        CloseOneByOne();

        Assert.Equal(told, _popups);
        // However many popups were told, the caller hears of one failure.
        Assert.Equal((1, isLiveEvent), (_failures, RaceLoader.LoadedFromLiveEvent));
    }

    [Theory]
    [InlineData(0, 9999, Popups.PopupActionPurchaseIntervention)]
    [InlineData(99_999_999, 1, Popups.PopupGeneric)]
    public void WhatIsShortOfTheFeeIsOffered(uint cash, uint actions, Popups offer)
    {
        // The second number is cash, the third actions. 9999 actions are more than the player has
        // and open the purchase of actions; 99,999,999 in cash exceeds even the rich player's
        // wallet.
        Race.EntryFee = new VirtualCurrencyBundle(0, cash, actions, 0);

        Enter();
        _run.Pass(1);

        Assert.Equal((offer, 1), (Assert.Single(_popups), _failures));
    }

    [Fact]
    public void AFailedRequestReleasesTheCaller()
    {
        _run.Services.Change("answers.race.errorType", ErrorTypes.InvalidAction);

        Enter();
        _run.Until(() => GameRun.Offers("CONTINUE"));

        Assert.Equal(1, _failures);
        // With no close button, the player has to take CONTINUE.
        Assert.False(World.Find<PopupGeneric>()!.CloseButton!.Active);
    }

    [Fact]
    public void ThePurseComesWithTheResultsAndASecondEntryMeanwhileIsRefused()
    {
        // The race needs a track in the world, but a second one must not be added.
        if (World.Find<RacetrackManager>() == null) Racecourse.AddTo(new Node("Scene"));
        uint cash = User.Wallet.Cash;

        Enter();
        _run.Until(() => RacetrackManager.Instance.IsLoading);
        Game.PublishState(); // as after any other reply, which must not bring the purse along
        Assert.Equal(cash, User.Wallet.Cash);
        // The first entry is still loading, so this one fails at once, without a popup. It
        // accounts for the single failure counted below.
        Enter();
        _run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_PreRaceOdds);
        Assert.Equal((1, cash), (_failures, User.Wallet.Cash));
        Assert.Empty(_popups);

        var result = RacetrackManager.Instance.RaceResult!;
        RaceResultsScreen.Open(result, loadedFromRace: true, loadedFromOnline: false);
        _run.Pass(0.2);
        Assert.True(result.UserResult!.Winnings.Cash.Value > 0);
        // The fee and the winnings reach the wallet together with the results: until then it stood
        // at the old sum.
        Assert.Equal(cash + result.UserResult.Winnings.Cash.Value - Race.EntryFee.Cash.Value, User.Wallet.Cash);
    }

    /// <summary>The gift of a sponsor, for one, is asked for while the player enters a race.</summary>
    [Fact]
    public void ARaceThatWasLeftWhileItLoadedIsInNobodysWay()
    {
        _run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        FrontEndScene.Build();
        // The inbox request fails while the race is loading, so that its failure and the player's
        // leaving fall together.
        _run.Services.Change("answers.update-inbox.errorType", ErrorTypes.InvalidAction);
        Enter();
        _run.Until(() => RacetrackManager.Instance.IsLoading);
        Game.UpdateInbox();
        _run.Press("TOTHESTABLE");
        _run.Pass(1);
        // The loading screen has to be gone as well, or it would cover the stable.
        Assert.Equal((Screens.Screen_RaceHorses, false), (UIManager.Instance.CurrentScreen, UIManager.Instance.LoadingScreen.Node.Active));

        // Takes another horse that has a race open to it. Its entry must load normally, which
        // shows that the abandoned one no longer blocks the loader.
        var (next, race) = User.Stable.StableHorses.Where(horse => horse != Horse)
            .Select(horse => (horse, ScheduleHelper.GetRecommendedRace(horse))).First(entry => entry.Item2 != null);
        RaceLoader.TryRaceLoad(race, next, onSuccess: null, onFail: null, loadedFromLiveEvent: false);
        _run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_PreRaceOdds);
    }

    private void Enter(bool isLiveEvent = false) => RaceLoader.TryRaceLoad(Race, Horse, onSuccess: null, () => _failures++, isLiveEvent);

    private void CloseOneByOne()
    {
        // Time passes before each look, because the next popup may open only after the last one
        // was closed. The loop ends when none is left.
        for (_run.Pass(1); World.Find<UIPopupBase>() is { } popup; _run.Pass(1)) popup.ClosePopup();
    }
}
