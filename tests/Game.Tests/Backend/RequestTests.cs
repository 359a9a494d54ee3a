/*
 * Disturbs single requests through the settings of the local server and checks that the player's
 * state and the popups come out right. A test usually gets a signed-in game from Begin, sets
 * "answers.", an action or * and a disturbance with Services.Change, calls an action on Game and
 * runs frames until a popup or a callback shows the outcome. It then presses a button, or kills
 * the process, and compares User with the values noted before. The settings act on the server at
 * once, so they are changed before the request they are meant for.
 */
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>What happens to an action when the way to the server or back is disturbed.</summary>
public class RequestTests
{
    /// <summary>
    /// With refuse the server has done nothing, with loseReply it has already advanced the month
    /// and only the answer is missing. The game can't tell the two apart, so the same retry must be
    /// right for both.
    /// </summary>
    [Theory]
    [InlineData("refuse")]
    [InlineData("loseReply")]
    public void ARetriedMonthPassesOnce(string disturbance)
    {
        using var run = Begin();
        uint points = User.Wallet.Actions;
        run.Services.Change($"answers.advance-month.{disturbance}", "true");
        bool isDone = false;
        Game.AdvanceMonth(() => isDone = true);
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        Assert.False(UIManager.Instance.NetworkFeedback.IsLocked);
        Assert.Equal(0u, User.Game.MonthsPlayed);
        run.Services.Change($"answers.advance-month.{disturbance}", "false");
        // The restart makes the server forget what it held in memory. A month that was done before
        // the reply got lost must be recognised from the disk.
        run.Services.Stop();
        run.Services.Start();
        run.Press("TRYAGAIN");
        run.Until(() => isDone);
        // A month costs two action points. Played twice it would give 2 and points - 4.
        Assert.Equal((1u, points - 2), (User.Game.MonthsPlayed, User.Wallet.Actions));
    }

    [Fact]
    public void AHandlerTidiesUpAndEachFailureKeepsItsOwnRetry()
    {
        using var run = Begin();
        run.Services.Change("answers.*.loseReply", "true");
        var (refusals, done) = (new List<bool>(), 0);
        Game.AdvanceMonth(() => done++, TidyUp);
        Game.RefreshOnlineState(() => done++, TidyUp);
        run.Until(() => refusals.Count == 2);
        run.Services.Change("answers.*.loseReply", "false");
        for (int retried = 1; retried <= 2; retried++)
        {
            run.Until(() => GameRun.Offers("TRYAGAIN"));
            // GameRun.Press would wait until no such button is left, but the other failure may
            // offer its own right after this one. Single also proves that the two popups don't
            // stand side by side.
            Assert.Single(World.FindAll<PopupButton>(), button => button.ButtonLabel.Value == GameRun.LabelOf("TRYAGAIN")).ButtonComponent.Press();
            run.Until(() => done == retried);
        }
        Assert.Equal(1u, User.Game.MonthsPlayed);

        run.Services.Change("answers.*.errorType", ErrorTypes.InvalidRequest);
        Game.AdvanceMonth(onFailure: TidyUp);
        run.Until(() => refusals.Count == 3);
        // The two lost replies are no refusals, as a retry can still succeed; INVALID_REQUEST is
        // one.
        Assert.Equal([false, false, true], refusals);

        void TidyUp()
        {
            // An action that is given a failure handler opens no popup by itself, so the handler
            // has to ask for it. Game.Failure is read within the callback, where it belongs to the
            // request that has just failed.
            refusals.Add(Game.Failure.IsRefusal);
            Game.Failure.ShowPopup();
        }
    }

    /// <summary>The process dies at that point; the next start finds one month and one price, or none of both.</summary>
    [Theory]
    [InlineData("before the request arrives", 0)]
    [InlineData("before the server has saved", 0)]
    [InlineData("after the server has saved", 1)]
    [InlineData("before the reply is read", 1)]
    public void AKilledProcessLosesNothingAndDoesNothingTwice(string moment, int month)
    {
        using var run = Begin();
        uint points = User.Wallet.Actions;
        var horse = User.Stable.LivingHorses[0];
        // The moments are compared as text and must match the rows above. The fourth sets no
        // disturbance: the server answers, but no frame runs before the kill, so the game never
        // handles the reply.
        if (moment == "before the request arrives") run.Services.Change("answers.*.refuse", "true");
        // Far longer than the minute a test waits at most, so both requests are still held when
        // the server dies.
        if (moment == "before the server has saved") run.Services.Change("answers.*.delaySeconds", "600");
        if (moment == "after the server has saved") run.Services.Change("answers.*.loseReply", "true");
        Game.SetTeamColors(horse.ID, "Copper Lantern", User.Game.Colors);
        Game.AdvanceMonth();
        if (moment == "before the server has saved") GameRun.WaitUntilHeld("set-team-colors", "advance-month");
        else if (moment == "before the reply is read")
        {
            GameRun.WaitUntilSaved("""month\u0022:1,""");
            GameRun.WaitUntilSaved("Copper Lantern");
        }
        else run.Until(() => UIManager.Instance.LayerNetworkFeedback.GetComponentsInChildren<PopupGeneric>(includeInactive: true).Count() == 2);

        run.Kill("answers.*");
        run.Play();
        Assert.Equal((uint)month, User.Game.MonthsPlayed);
        // Either nothing was paid or the price of one month, 2 points. Any other number means that
        // the price and the month were saved apart.
        Assert.Equal(points - 2 * month, User.Wallet.Actions);
        Assert.Equal(month == 1 ? "Copper Lantern" : horse.Name, User.Stable.LivingHorses[0].Name);
    }

    [Fact]
    public void ASlowServerIsAnnouncedStepByStepAndGivenUpInTheEnd()
    {
        using var run = Begin();
        run.Services.Change("answers.advance-month.delaySeconds", "600");
        var overlay = UIManager.Instance.NetworkFeedback;
        bool isDone = false;
        Game.AdvanceMonth(() => isDone = true);
        Assert.True(overlay.IsLocked);
        // Pass moves only the game's clock, so the steps add up without real waiting: no spinner
        // at about 1.8 seconds, the action's name at 2.3, the slow connection from 7.3 to 17.5,
        // the countdown at 18.5 with 59 left, still locked at 77.5 and given up by 85.5.
        run.Pass(1.8);
        Assert.False(overlay.Spinner.Active);
        run.Pass(0.5);
        Assert.Equal(GameRun.LabelOf("advance-month"), overlay.ScrimMessage.Value);
        run.Pass(5);
        Assert.Equal(GameRun.LabelOf("slowConnection"), overlay.ScrimMessage.Value);
        run.Pass(10.2);
        Assert.Equal(GameRun.LabelOf("slowConnection"), overlay.ScrimMessage.Value);
        run.Pass(1);
        Assert.Equal(BkLoc.T("slowConnectionTimeout", new BkLocHash("seconds", "59")), overlay.ScrimMessage.Value);
        run.Pass(59);
        Assert.True(overlay.IsLocked);
        run.Pass(8);
        Assert.False(overlay.IsLocked);
        run.Services.Change("answers.advance-month.delaySeconds", "0");
        run.Press("TRYAGAIN");
        run.Until(() => isDone);
        // The server was still holding the first request when the retry came, yet only one month
        // may count.
        Assert.Equal(1u, User.Game.MonthsPlayed);
    }

    [Fact]
    public void EveryDealWithAHorseIsDone()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        string spa = "";
        // The spa is bought first because Rejuvenate below needs the key of the item that the
        // purchase returns.
        Assert.True(run.Ask((done, failed) => Game.VCPurchase("rest_spa", items => { spa = items.Single().Key; done(); }, failed)));
        int weight = Racing("2").Weight.Current;
        Assert.True(run.Ask((done, failed) => Game.Feed("2", User.Inventory.FindBin(CommonItemTypes.FoodOats)!.Id, done, failed)));
        Assert.True(run.Ask((done, failed) => Game.Rejuvenate("2", spa, done, failed)));
        Assert.True(run.Ask((done, failed) => Game.MoveHorseToStable("4", done, failed)));
        Assert.True(run.Ask((done, failed) => Game.RetireHorse("3", done, failed)));
        Assert.True(run.Ask((done, failed) => Game.SellHorse("5", done, failed)));
        Assert.Equal((weight + 10, 100), (Racing("2").Weight.Current, Racing("2").Energy.Current));
        Assert.Equal((RacingStatus.RACING, RacingStatus.RETIRED), (Racing("4").RaceStatus, Racing("3").RaceStatus));
        Assert.Equal("5", Assert.Single(User.Stable.RemovedHorses).ID);

        // Looks the horse up by its ID at each call, so the values compared at the end are those
        // after the deals.
        static RacingModule Racing(string horse) => User.Stable.HorsesByID[horse].GetModule<RacingModule>();
    }

    [Fact]
    public void APrizeShowsOnlyOnceTheRaceWasSeen()
    {
        using var run = Begin();
        var horse = User.CurrentHorse!;
        uint cash = User.Wallet.Cash;
        RaceResult? result = null;
        Game.Race(horse, ScheduleHelper.GetRecommendedRace(horse)!, exhaustHorse: true, decided => result = decided);
        run.Until(() => result != null);
        // The result is known here, but wallet and race count must not give it away before the
        // race has been watched. Publishing the cache below brings both up to date.
        Assert.Equal((cash, 0u), (User.Wallet.Cash, User.Game.Races));

        ServerCache.PublishServerCache(forceNotifyAllHunks: false);
        Assert.Equal((cash + result!.UserResult!.Winnings.Cash.Value, 1u), (User.Wallet.Cash, User.Game.Races));
    }

    [Theory]
    [InlineData("https://help", "INVALID_REQUEST", "TOTHESTABLE", "RESTARTAPP", "CUSTOMERSUPPORTBUTTON")]
    [InlineData("https://help", "SYSTEM", "TRYAGAIN", "TOTHESTABLE")]
    [InlineData("https://help", "SOMETHING_NEW", "TRYAGAIN", "TOTHESTABLE", "CUSTOMERSUPPORTBUTTON")]
    [InlineData("", "SOMETHING_NEW", "TRYAGAIN", "TOTHESTABLE", "CUSTOMERSUPPORTBUTTON")]
    public void ThePopupOffersWhatHelps(string supportLink, string errorType, params string[] buttons)
    {
        using var run = Begin();
        FrontEndScene.Build();
        BuildSettings.Current = BuildSettings.Current with { SupportLink = supportLink };
        run.Services.Change("answers.advance-month.errorType", errorType);
        // Ask passes its own failure callback, so the failure is left to the caller and no popup
        // may appear. The second call passes none and gets the popup.
        Assert.False(run.Ask(Game.AdvanceMonth));
        Assert.Empty(GameRun.Buttons);
        Game.AdvanceMonth();
        run.Until(() => GameRun.Buttons.Length > 0);
        Assert.Equal(buttons.Select(GameRun.LabelOf), GameRun.Buttons);
        if (buttons[^1] != "CUSTOMERSUPPORTBUTTON") return;

        var (desktop, opened) = (Links.Desktop, "");
        // Records the address instead of opening it and reports success. Links.Desktop is static,
        // so the former value is put back below.
        Links.Desktop = address => (opened = address).Length > 0;
        World.FindAll<PopupButton>()[^1].ButtonComponent.Press();
        run.Until(() => opened.Length > 0);
        Links.Desktop = desktop;
        Assert.StartsWith(supportLink.Length > 0 ? supportLink : "mailto:support@", opened);
    }

    /// <summary>The view behind the popup may have locked itself until its answer comes.</summary>
    [Fact]
    public void ARefusalOfAnyActionLeadsBackToTheGame()
    {
        using var run = Begin();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        FrontEndScene.Build();
        run.Services.Change("answers.*.errorType", ErrorTypes.InvalidAction);
        // Reads the names from the public constants, so a new action is tested without a change
        // here. GetRawConstantValue throws for a field that is not const.
        foreach (string action in typeof(Model.GameActions).GetFields().Select(field => (string)field.GetRawConstantValue()!))
        {
            // Sets up the worst case: another screen, locked input and a popup that can't be
            // closed. One press must clear all three.
            UIManager.Instance.LoadScreen(Screens.Screen_TeamColors);
            UIManager.Instance.EnableInputLockScreenAndOverlay(true);
            PopupLoader.LoadGenericPop("CONFIRMATION", "UHOH", [], hideCloseButton: true);
            Service.Call<object>(action, new { }, success: null);
            run.Press("TOTHESTABLE");
            run.Pass(1);
            Assert.Equal((action, Screens.Screen_RaceHorses, false, false),
                (action, UIManager.Instance.CurrentScreen, UIManager.Instance.IsInputLocked, PopupLoader.AnyPopupsShown));
        }
    }

    /// <summary>
    /// The server has advanced the month, but the game doesn't know. Going to the stable instead of
    /// retrying must fetch the true state without sending the action again.
    /// </summary>
    [Fact]
    public void WhoLeavesALostReplySeesWhatWasDone()
    {
        using var run = Begin();
        FrontEndScene.Build();
        run.Services.Change("answers.advance-month.loseReply", "true");
        Game.AdvanceMonth();
        run.Press("TOTHESTABLE");
        run.Until(() => User.Game.MonthsPlayed == 1);
    }

    [Fact]
    public void AMachineWithAWrongClockIsToldSo()
    {
        using var run = Begin();
        run.Services.Change("deviceClockShift", "01:00:00");
        Game.AdvanceMonth();
        run.Until(() => GameRun.Buttons.Length > 0);
        Assert.Equal([GameRun.LabelOf("RESTARTAPP"), GameRun.LabelOf("TRYAGAIN")], GameRun.Buttons);
    }

    [Fact]
    public void NamesAreCheckedAndNeverGetStuck()
    {
        using var run = Begin();
        // Waiting for the stopped server runs on game time, which now passes up to ten times as
        // fast; a frame counts for at most 0.1 * 10 = 1 second.
        run.Speed = 10;
        Assert.Equal("Copper & Lantern", Check("Copper & Lantern"));
        Assert.Equal(GameRun.LabelOf("profanity-replacement"), Check("Crap Fast"));
        Assert.NotEqual("Crap Fast", Check("Crap Fast", isUserName: true));
        run.Services.Stop();
        // With the server out of reach the name passes unchanged, so a player is never held up by
        // the check.
        Assert.Equal("Crap Fast", Check("Crap Fast"));
        Assert.Empty(World.FindAll<ProfanityCheckerPopup>());

        string? Check(string name, bool isUserName = false)
        {
            string? answer = null;
            BkProfanityFilter.ApiProfanityCheck(name, cleaned => answer = cleaned, isUserName);
            run.Until(() => answer != null);
            // Exactly one more frame, in which the popup of the check can go away.
            run.Pass(0.1);
            return answer;
        }
    }

    /// <summary>
    /// Waits until the overlay is unlocked, so that the requests of the start are over and a
    /// disturbance set by the test doesn't hit them.
    /// </summary>
    private static GameRun Begin()
    {
        var run = new GameRun("seed=7");
        run.Play();
        run.Until(() => !UIManager.Instance.NetworkFeedback.IsLocked);
        return run;
    }
}
