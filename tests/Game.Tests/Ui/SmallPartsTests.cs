/*
 * Checks small interface components one at a time: each test builds a part on a bare node, mostly
 * through Make, sets its fields, lets time pass where the part needs frames, and reads the result
 * from the node. The parts share the manager and some static settings, such as the language and
 * the developer switch, so a test that changes one of these sets it back at its end.
 */
using Klavern.Debugging;
using Klavern.Engine;

namespace Klavern.Tests;

public class SmallPartsTests : InterfaceRun
{
    [Fact]
    public void ADrawerTurnsBackWhenPressedInMidSlide()
    {
        var drawer = Make<SlideButton>();
        (drawer.OpenLocalX, drawer.ClosedLocalX, drawer.SlideButtonId) = (100, 0, "calendar");
        // The user's flag changes with the press, not with the arrival: it is already true while
        // the drawer is between 0 and 100, and the second press must clear it and bring the drawer
        // back to exactly 0.
        drawer.Animate();
        Pass(0.15);
        Assert.InRange(drawer.Node.LocalPosition.X, 10, 95);
        Assert.True(User.Game.IsCalendarButtonExtended);
        drawer.Animate();
        Pass(0.5);
        Assert.Equal((0f, false), (drawer.Node.LocalPosition.X, User.Game.IsCalendarButtonExtended));
    }

    /// <param name="expected">Null where the badge keeps its colour.</param>
    [Theory]
    [InlineData(69, 69)]
    [InlineData(73, 3)]
    [InlineData(200, null)]
    public void AGateBadgeGoesRoundThePaletteOnce(int index, int? expected)
    {
        var badge = Make<GateColorComponent>();
        badge.GateColor = Make<Image>();
        // The colour is read before SetColor, so the null case compares the badge with its own
        // earlier colour. An index past the end is reduced once: 73 becomes 3, which is 70 less,
        // while 200 would become 130, still outside, and changes nothing.
        var color = expected == null ? badge.GateColor.Color : ColorManager.UIColors[(ColorEnum)expected];
        badge.SetColor(index);
        Assert.Equal(color, badge.GateColor.Color);
    }

    [Fact]
    public void ADeveloperCanPinTheWidthThatTransitionsCross()
    {
        Manager.Rect.Width = 500;
        // This call pins the width at 500. The rectangle grows to 600 afterwards, and transitions
        // must go on using the pinned value.
        Manager.DebugUpdateCanvasWidth(useScaling: false);
        Manager.Rect.Width = 600;
        Assert.Equal(500, TransitionManager.Instance.GetCanvasSize().X);
    }

    [Fact]
    public void PicturesTakeTurns()
    {
        var pair = new Node("Pair", Manager.LayerScreen, isInterface: true);
        // The images and the zero delay are set before the node takes the component, so it starts
        // with them. By 0.65 s the second picture has replaced the first, and by 1.15 s they have
        // changed back.
        var fade = new CrossFadeImage { image01 = Make<Image>(), image02 = Make<Image>(), delay = 0 };
        pair.AddComponent(fade);
        Pass(0.65);
        Assert.True(fade.image01.Color.A < 0.2f && fade.image02.Color.A > 0.8f);
        Pass(0.5);
        Assert.True(fade.image01.Color.A > 0.8f && fade.image02.Color.A < 0.2f);
    }

    [Fact]
    public void ASwitchInWordsFollowsTheLanguage()
    {
        var toggle = Layouts.Instantiate<ToggleSwitch>("Prefabs/Components/ToggleSwitch", Manager.LayerScreen);
        toggle.Node.GetComponent<Toggle>()!.IsOn = true;
        Pass(0.5);
        Assert.Equal(("On", 30f), (toggle.VauleLabel.Value, toggle.SliderButton.Node.LocalPosition.X));
        // The label must change at once, without a Pass and without the switch being touched.
        BkLoc.CurLanguage = BkLoc.Language.German;
        Assert.Equal("An", toggle.VauleLabel.Value);
        // The language is static and would otherwise stay German for whatever runs next.
        BkLoc.CurLanguage = BkLoc.Language.English;
    }

    [Fact]
    public void ItemsShrinkAwayFromTheMiddle()
    {
        var carousel = Make<Carousel>();
        carousel.PageStep = 0.5f;
        var page = new Node("Page", Manager.LayerScreen, isInterface: true);
        var item = new Node("Item", page, isInterface: true);
        item.AddComponent(new CarouselItemScaler { ScrollSnap = carousel });
        // The item stays at zero within its page, so its distance from the middle comes from the
        // page alone. With a page step of 0.5, a shift of 160 gives a scale of 0.875 and an alpha
        // of 0.7.
        page.LocalPosition = new(-160, 0, 0);
        Pass(0.1);
        Assert.Equal((0.875f, 0.7f), (item.LocalScale.X, item.GetComponent<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void AMatcherFollowsItsTarget()
    {
        var (target, follower) = (Make<Panel>(), Make<Panel>());
        // The matcher is attached before the target gets its size and place, so copying them once
        // on attachment would not be enough.
        follower.Node.AddComponent(new ContentSizeMatcher { _sizeMatchTarget = target.Rect, _matchPosition = true, _matchAnchoring = true });
        (target.Rect.Size, target.Node.LocalPosition) = (new(200, 80), new(-30, 20, 0));
        Pass(0.1);
        Assert.Equal((target.Rect.Size, target.Node.Position), (follower.Rect.Size, follower.Node.Position));
    }

    [Fact]
    public void ButtonsTakeTheCommonColoursAndKeepTheirAlpha()
    {
        // With keepAlpha off the plate takes the theme colour whole, although Style made it half
        // transparent. The link below leaves keepAlpha at its default and keeps the 0.5.
        var tab = Style(new GlobalButtonStyle { IsTabButton = true, keepAlpha = false });
        Assert.Equal(Theme.Current.Color("ink-raised"), tab.ButtonBG!.Color);
        Assert.Equal((Color)ColorManager.GlobalButtonLabelShadowColor, tab.ButtonLabel!.Node.GetComponent<Shadow>()!.Color);

        var link = Style(new GlobalButtonStyle { SetTextToButtonColor = true });
        Assert.Equal(Theme.Current.Color("accent").WithAlpha(0.5f), link.ButtonBG!.Color);
        Assert.Equal((Color)ColorManager.GlobalButtonColor, link.ButtonLabel!.Color);
        // A label in the button's colour gets no shadow, unlike the tab's label above.
        Assert.Null(link.ButtonLabel.Node.GetComponent<Shadow>());

        static GlobalButtonStyle Style(GlobalButtonStyle style)
        {
            // Plate colour and label are in place before the style is added. The callers check
            // without a Pass, so the style has to do its work while it is being added.
            var plate = Make<Panel>();
            plate.Color = Color.White.WithAlpha(0.5f);
            style.ButtonLabel = Make<Text>();
            return (GlobalButtonStyle)plate.Node.AddComponent(style);
        }
    }

    [Fact]
    public void PartsOfASceneKeepFillAndRemoveTheirNodes()
    {
        var kept = new Node("Kept", isInterface: true);
        kept.AddComponent<KeepPersistent>();
        kept.AddComponent(new LayoutLoader { LayoutToLoad = Layouts.Template("Prefabs/Components/GameLogo")! });
        // This node hangs under the kept one and so outlives the scene with it; its own
        // DeleteOnStart has to remove it. Assert.Single then shows that the loaded logo is the one
        // child left.
        var gone = new Node("Gone", kept);
        gone.AddComponent<DeleteOnStart>();
        World.DestroyScene();
        Pass(0.1);
        Assert.Equal((true, false), (kept.IsAlive, gone.IsAlive));
        Assert.Equal("GameLogo", Assert.Single(kept.Children).Name);
    }

    /// <summary>
    /// On the upright screen the second element goes below the first, at x 0 and y 150; on the wide
    /// one it goes beside it, at x 630 and the same y 80.
    /// </summary>
    [Theory]
    [InlineData(1080, 1920, 0, 80, 150), InlineData(1920, 1080, 630, 80, 80)]
    public void TheDeveloperMenuFitsUprightAndWideScreens(int width, int height, int secondX, int firstY, int secondY)
    {
        var menu = new Menu("Menu", width, height);
        Assert.Equal((secondX, firstY, secondY), (menu.GetElementXPos(1), menu.GetElementYPos(0), menu.GetElementYPos(1)));
    }

    [Fact]
    public void OnlyDevelopersHaveTheMenuAndItHoldsTheGame()
    {
        DebugHUD.Instance.Init();
        PressBackQuote();
        Assert.False(Manager.InputLockPopups.Active);

        BkUtilsApp.DeveloperFeatures = true;
        // Init runs again because the switch was off at the first call. From here the key toggles:
        // one press locks the game's input, the next frees it.
        DebugHUD.Instance.Init();
        PressBackQuote();
        Assert.True(Manager.InputLockPopups.Active);
        PressBackQuote();
        // The static switch is reset before the last check, so that a failure there does not leave
        // it on for other tests.
        BkUtilsApp.DeveloperFeatures = false;
        Assert.False(Manager.InputLockPopups.Active);
    }

    private static void PressBackQuote()
    {
        InputSystem.InjectKey(Key.BackQuote);
        // The injected key is handled in a later frame, so callers can check the effect only after
        // this wait.
        Pass(0.2);
    }

    private static T Make<T>() where T : Component, new() => new Node(typeof(T).Name, Manager.LayerScreen, isInterface: true).AddComponent<T>();
}
