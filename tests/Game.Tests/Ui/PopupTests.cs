/*
 * Tests how popups stack, close and lock input, and what the purchase, failure, mail and
 * picture-sharing messages show. Most tests open popups through Open, which records closings in
 * _closed, or through PopupLoader, then advance time and compare what is visible and which locks
 * are up. Older popups stay alive but hidden beneath the newest, so being alive and being shown
 * are checked separately. AssertFree is the common last step where a lock could be left behind,
 * since that would leave the player unable to touch anything.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern.Tests;

public class PopupTests : InterfaceRun
{
    /// <summary>
    /// Titles in the order their close callbacks ran. The test framework builds a new instance for
    /// each test, so the list starts empty.
    /// </summary>
    private readonly List<string> _closed = [];

    [Fact]
    public void OnlyTheNewestShowsAndBackClosesOneAtATime()
    {
        Open("first");
        Open("second");
        Assert.Equal(["second"], Shown());
        Assert.True(Manager.Scrim.Node.Active);
        PressBack();
        Pass(0.5);
        AssertStands(["first"], closed: ["second"]);
        PressBack();
        Pass(0.5);
        AssertStands([], closed: ["second", "first"]);
        AssertFree();
    }

    [Fact]
    public void APopupClosesItselfWhereverItStands()
    {
        var below = Open("below");
        Open("above");
        // The lower popup is hidden when it closes, yet its callback must still run and the one
        // above must stay.
        below.ClosePopup();
        Pass(0.5);
        Assert.False(below.IsAlive);
        AssertStands(["above"], closed: ["below"]);

        PopupLoader.LoadOverlay(Popups.PopupGeneric);
        // Both popups have the same type, so the overlay is recognised by the layer it hangs on.
        var overlay = World.FindAll<PopupGeneric>().Single(popup => popup.Node.Parent == Manager.LayerOverlay);
        Pass(0.5);
        overlay.ClosePopup();
        Pass(0.5);
        Assert.Equal((false, true), (overlay.IsAlive, World.FindAll<PopupGeneric>().Single().IsAlive));
    }

    /// <summary>The player is to press what lies below the speech, also after he looked at something else.</summary>
    [Fact]
    public void ASpeechWithoutAScrimStaysSo()
    {
        PopupLoader.ShowTutorialPopup("OKAY", useScrim: false);
        var other = Open("other");
        // The second popup brings the scrim up. Closing it must restore what the speech asked for,
        // not leave the scrim on because a popup is still open.
        Assert.True(Manager.Scrim.Node.Active);
        other.ClosePopup();
        Pass(0.5);
        Assert.False(Manager.Scrim.Node.Active);
    }

    [Fact]
    public void ASpeechStandsBesideWhatItPointsAt()
    {
        var button = new Node("Button", Manager.LayerScreen, isInterface: true) { LocalPosition = new(-250, 380, 0) };
        button.Rect!.Size = new(100, 50);
        Manager.LockRectTransform(button.Rect, showArrows: true);
        PopupLoader.ShowTutorialPopup("OKAY", useScrim: false, yOffset: 448);
        Pass(0.5);
        // The requested offset of 448 gives way to the locked button: at height 380 and 50 units
        // tall, it draws the speech to between 300 and 354.
        Assert.InRange(World.Find<PopupTutorial>()!.Frame.AnchoredPosition.Y, 300, 354);
    }

    [Fact]
    public void BackLeavesAloneWhatMustBeAnswered()
    {
        Open("question", new ScreenParams { ["hide_close_button"] = true });
        PressBack();
        Pass(0.5);
        Assert.Equal(["question"], Shown());
    }

    [Fact]
    public void EscapeLeavesAnInputFieldBeforeItClosesThePopup()
    {
        PopupLoader.LoadPopup(Popups.PopupChangeHorseName);
        Pass(0.5);
        var popup = World.Find<PopupChangeHorseName>()!;
        Assert.True(popup.HorseNameInput.IsFocused);
        InputSystem.InjectKey(Key.End);
        // The first Escape just takes the focus from the field, and it needs a second one to close
        // the popup.
        PressBack();
        Pass(0.5);
        Assert.True(popup.IsAlive);
        PressBack();
        Pass(0.5);
        Assert.False(popup.IsAlive);
    }

    /// <summary>Whatever dies half-way, by whichever hand, touches are free again.</summary>
    [Theory]
    [InlineData(0), InlineData(0.05), InlineData(0.15)]
    public void LocksGoWithAViewThatDiesInMidAnimation(double afterSeconds)
    {
        // The popup isn't given time to settle, so it dies during its opening animation, 0, 0.05
        // or 0.15 seconds in. Destroying the node goes round ClosePopup, so the lock can't depend
        // on a normal close to be released.
        var opening = Open("opening", settles: false);
        Assert.True(Manager.InputLockPopups.Active);
        Pass(afterSeconds);
        opening.Node.Destroy();
        Pass(0.1);
        AssertFree();

        Open("closing").ClosePopup();
        Pass(afterSeconds);
        // The closing popup is removed by both routes at once, and releasing its lock must cope
        // with that.
        PopupLoader.CloseAllPopups();
        BkUtils.DeleteChildren(Manager.LayerPopup);
        Pass(0.1);
        AssertFree();

        Manager.LoadScreen(Screens.Screen_RaceHorses);
        Assert.True(Manager.InputLockScreenAndOverlay.Active);
        Pass(afterSeconds);
        BkUtils.DeleteChildren(Manager.LayerScreen);
        Pass(0.1);
        AssertFree();
    }

    [Fact]
    public void ALockOfAPressedButtonGoesWithTheButton()
    {
        int presses = 0;
        PopupLoader.LoadGenericPop("UHOH", "INVALID_REQUEST", new PopupButtonData("OKAY", () => presses++));
        Pass(0.5);
        var button = Find<AnimatedButton>("PopUpButton");
        button.Press();
        button.Press();
        Pass(0.05);
        Assert.True(Manager.InputLockPopups.Active);
        PopupLoader.CloseAllPopups();
        Pass(0.5);
        // The action waits for the button's animation. The popup is gone before that ends, so
        // neither press may run it.
        Assert.Equal(0, presses);
        AssertFree();
    }

    /// <summary>Whatever lifts the lock meanwhile.</summary>
    [Fact]
    public void NoSecondButtonClicksWhileTheFirstBounces()
    {
        List<string> pressed = [];
        PopupLoader.LoadGenericPop("UHOH", "INVALID_REQUEST",
            [new PopupButtonData("YES", () => pressed.Add("yes"), closesPopup: false), new PopupButtonData("NO", () => pressed.Add("no"), closesPopup: false)]);
        Pass(0.5);
        // The clicks are delivered straight to the buttons, past the input lock, so the buttons
        // themselves must refuse the second one. Neither closes the popup, so closing can't hide a
        // double action.
        foreach (var button in World.FindAll<PopupButton>()) button.ButtonComponent.OnPointerClick(InputSystem.Pointer);
        Pass(0.5);
        Assert.Single(pressed);
    }

    [Fact]
    public void AClosingButtonClosesThenActsOnce()
    {
        PopupLoader.LoadGenericPop("UHOH", "INVALID_REQUEST", new PopupButtonData("OKAY", () => Open("next")));
        Pass(0.5);
        Find<AnimatedButton>("PopUpButton").Press();
        Pass(1);
        // If the action ran before the close, the new popup could be closed in place of the old
        // one.
        Assert.Equal(["next"], Shown());
        AssertFree();
    }

    [Fact]
    public void APurchaseIsConfirmedWithTheCardOfItsStud()
    {
        // The breeding contract stands second, after the food, so the card must search the awards
        // and not take the first. The offer has no price and reads "free today", and Count 3 shows
        // as "x3".
        var offer = new StoreOffer
        {
            Title = "okay", AwardEnvelopes = [new(new FoodAward()), new(new BreedingContractAward { HorseId = "breeding_001", Count = 3 })],
        };
        bool isBought = false;
        PopupLoader.LoadConfirmPurchasePopup("Three foals", () => isBought = true, offer: new DisplayOffer(offer));
        Pass(0.5);
        var popup = World.FindAll<PopupGeneric>()[^1];
        Assert.Equal("Three foals: free today. Take it along?", popup.Body.Value);
        var card = ((PopupWithImage)popup).BreedingRightDisplay;
        Assert.Equal((true, "breeding_001", "x3"), (card.IsActiveAndEnabled, card.MyHorse.ID, card.NumBreedingRights.Value));
        Find<AnimatedButton>("PopUpButton").Press();
        Pass(0.5);
        Assert.True(isBought);
    }

    /// <summary>A player reads what happened; a developer gets it by mail.</summary>
    [Theory]
    [InlineData(false, "OUTOFSYNCERROR", 0), InlineData(true, "INVALID_REQUEST", 1)]
    public void AServerFailureIsExplainedOrMailed(bool isDeveloper, string body, int mails)
    {
        // The opener is replaced by one that records the address and reports success. Both static
        // settings are put back before the asserts, so a failure here doesn't reach other tests.
        var (desktop, sent) = (Links.Desktop, new List<string>());
        (Links.Desktop, BkUtilsApp.DeveloperFeatures) = (address => { sent.Add(address); return true; }, isDeveloper);
        PopupLoader.LoadServerFailurePopup("OUTOFSYNCERROR", [], "the clock is late");
        (Links.Desktop, BkUtilsApp.DeveloperFeatures) = (desktop, false);
        Pass(0.2);
        Assert.Equal(BkLoc.T(body), World.FindAll<PopupGeneric>()[^1].Body.Value);
        Assert.Equal(mails, sent.Count);
    }

    [Fact]
    public void WhatNothingOpensCanBeCopied()
    {
        var desktop = Links.Desktop;
        // An opener that returns false means nothing could open the mail. The address then appears
        // on the last line of a popup, whose button copies it.
        Links.Desktop = static _ => false;
        BkNativeUtils.Email("help?cc=all@example.com", "a question", "and more");
        Links.Desktop = desktop;
        Pass(0.5);
        Assert.EndsWith("\nhelp?cc=all@example.com", World.FindAll<PopupGeneric>()[^1].Body.Value);
        Find<AnimatedButton>("PopUpButton").Press();
        Pass(0.5);
        Assert.Equal("help?cc=all@example.com", Clipboard.Text);
    }

    [Fact]
    public void ASharedPictureIsSavedAndThePlayerToldWhere()
    {
        using var folder = new PlayerFolder();
        Share();
        string file = Assert.Single(Directory.GetFiles(DataFolder.PathOf("pictures")));
        Pass(0.5);
        Assert.EndsWith(file, World.FindAll<PopupGeneric>()[^1].Body.Value);

        // A plain file is written at the path that becomes the data root, so no pictures folder
        // can exist beneath it and saving has to fail, with a message and one log line.
        File.WriteAllText(DataFolder.Root = file + "x", "no folder");
        Share();
        Pass(0.5);
        Assert.Equal(BkLoc.T("lblImagePostFail"), World.FindAll<PopupGeneric>()[^1].Body.Value);
        Assert.Single(TakeLog());

        static void Share() => BkNativeUtils.ShareMedia("", new Texture(2, 2)).Wait();
    }

    /// <summary>
    /// Adds a close callback that records the title, replacing one already in the parameters. Pass
    /// settles: false to catch the popup while it is still opening.
    /// </summary>
    private PopupGeneric Open(string title, ScreenParams? parameters = null, bool settles = true)
    {
        parameters ??= [];
        parameters[ScreenParamHelper.CLOSE_CALLBACK] = new BkAction(() => _closed.Add(title));
        PopupLoader.LoadPopup(Popups.PopupGeneric, parameters);
        var popup = World.FindAll<PopupGeneric>()[^1];
        popup.Title.Value = title;
        if (settles) Pass(0.5);
        return popup;
    }

    private static string[] Shown() => [.. World.FindAll<PopupGeneric>().Where(popup => popup.Node.ActiveInHierarchy).Select(popup => popup.Title.Value)];

    private void AssertStands(string[] shown, string[] closed)
    {
        Assert.Equal(shown, Shown());
        Assert.Equal(closed, _closed);
    }

    private static void AssertFree() => Assert.Equal((false, false), (Manager.InputLockPopups.Active, Manager.InputLockScreenAndOverlay.Active));
}
