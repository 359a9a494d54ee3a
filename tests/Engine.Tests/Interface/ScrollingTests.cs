/*
 * Drives scroll views and carousels with injected touches and wheel turns, then lets frames run so
 * that coasting and settling can finish before the state is read. The helpers at the end build a
 * window with its content and return the component; the carousel's handlers write to a log that
 * shows the order of its events. Positions are in canvas units around the middle of the screen.
 * Input only takes effect in a frame that runs after it is injected.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class ScrollingTests : InterfaceTest
{
    /// <summary>
    /// xunit makes a new instance for each test case, so the log starts empty without being
    /// cleared.
    /// </summary>
    private readonly List<string> _log = [];

    [Fact]
    public void AListFollowsTheFingerCoastsAndStaysWithinItsEnds()
    {
        // The window is 500 high, so the offset runs from 0 to 2000 - 500 = 1500.
        var list = List(length: 2000);
        Drag(Vector2.Zero, new Vector2(0, 150), frames: 8);
        float released = list.Offset;
        Assert.InRange(released, 140, 175);
        Assert.True(list.Velocity > 300);
        // No finger is down here, so whatever the offset gains beyond the released value comes
        // from coasting alone.
        Frames(20);
        Assert.True(list.Offset > released + 50);

        // A press on a coasting list catches it: the speed drops to zero and the offset holds
        // while the finger rests.
        InputSystem.InjectPress(Vector2.Zero);
        Play();
        float caught = list.Offset;
        Frames(10);
        Assert.Equal((caught, 0), (list.Offset, list.Velocity));
        InputSystem.InjectRelease();

        list.ScrollToEnd();
        Assert.Equal((1500, Vector2.Zero), (list.Offset, list.NormalizedPosition));
        Drag(Vector2.Zero, new Vector2(0, 100));
        // A drag may pull the list past its end; once let go it has to come back to 1500 by
        // itself.
        Assert.True(list.Offset > 1500);
        Frames(120);
        Assert.Equal(1500, list.Offset, 0.01f);
        // The normalized position runs against the offset: one is the start of the list and zero
        // its end.
        list.NormalizedPosition = Vector2.One;
        Assert.Equal(0, list.Offset, 0.01f);
    }

    [Fact]
    public void AFlickWithinTwoFramesOfASlowMachineTurnsThePage()
    {
        var carousel = Carousel(pages: 3);
        int clicks = 0;
        carousel.Pages[0].AddComponent<Button>().OnClick += () => clicks++;
        InputSystem.InjectPress(Vector2.Zero);
        Frames(1, 0.1);
        // Move and release are injected together, so the whole flick falls into a single frame of
        // 0.1 seconds. The page must turn all the same, and the button under the finger must not
        // take it for a click.
        InputSystem.InjectMove(new Vector2(-150, 0));
        InputSystem.InjectRelease();
        Frames(20, 0.1);
        Assert.Equal((1, 0), (carousel.CurrentPage, clicks));
    }

    [Fact]
    public void ACarouselSettlesOnAPageAndTellsEachStep()
    {
        var carousel = Carousel(pages: 3);
        Assert.Equal((3, 0), (carousel.PageCount, carousel.CurrentPage));

        Drag(Vector2.Zero, new Vector2(-200, 0), frames: 6);
        Frames(40);
        carousel.GoToPage(1);
        Drag(Vector2.Zero, new Vector2(30, 0), frames: 60);
        Frames(40);
        carousel.GoToPage(2);
        Frames(40);
        // The first three entries come from the long drag. The jump to the page already shown and
        // the slow drag of 30 give a "start" and "end 1" without a page event, since the page
        // stays the same. The last three come from the jump to page 2.
        Assert.Equal(["start", "page 1", "end 1", "start", "end 1", "start", "end 1", "start", "page 2", "end 2"], _log);
        Assert.Equal(0, carousel.CurrentPageNode!.Rect!.WorldCenter.X, 0.01f);
    }

    [Fact]
    public void PagesKeepTheirOrderUntilTheNextLayout()
    {
        var carousel = Carousel(pages: 3);
        var (third, content) = (carousel.Pages[2], carousel.Pages[2].Parent);
        // Moving a sibling doesn't renumber the pages by itself: the third page keeps index 2
        // until the carousel is laid out again, while a new node is appended at index 3.
        third.SetAsFirstSibling();
        Frames(1);
        Assert.Equal(third, carousel.Pages[2]);
        _ = new Node("Fourth", content, isInterface: true);
        Assert.Equal("Fourth", carousel.Pages[3].Name);

        carousel.GoToPage(2, animated: false);
        carousel.LayOutAgain();
        // The current page is kept by node and not by number: the layout moves the third page to
        // index 0, and the current index goes with it.
        Assert.Equal((third, 0), (carousel.CurrentPageNode, carousel.CurrentPage));

        carousel.RemovePages();
        Frames(1);
        Assert.Equal((0, 0, null), (carousel.PageCount, carousel.CurrentPage, carousel.CurrentPageNode));
        // With no pages left the jump has nowhere to go, and it must not leave an index behind
        // that keeps the later page from being centred.
        carousel.GoToPage(5);
        _ = new Node("Only", content, isInterface: true);
        Drag(Vector2.Zero, new Vector2(-200, 0));
        Assert.Equal((1, 0f), (carousel.PageCount, carousel.CurrentPageNode!.Rect!.WorldCenter.X));
    }

    [Fact]
    public void ManyNarrowCellsFlingFarAndVerticalPagesGoUp()
    {
        var ages = Carousel(pages: 87, step: 0.15f);
        Drag(Vector2.Zero, new Vector2(-250, 0), frames: 5);
        Frames(60);
        // The step is a share of the canvas width, 0.15 × 640 = 96. The finger's 250 cover fewer
        // than three pages, so reaching page 4 or beyond takes the fling.
        Assert.InRange(ages.CurrentPage, 4, 12);
        ages.GoToPage(86);
        Frames(60);
        Assert.Equal(86, ages.CurrentPage);
        // Both carousels sit in the same place, so the first has to go before the next drag.
        ages.Node.Destroy();

        var trainings = Carousel(pages: 3, Axis.Vertical);
        Assert.True(trainings.Pages[1].Position.Y > trainings.Pages[0].Position.Y);
        Drag(Vector2.Zero, new Vector2(0, -200), frames: 6);
        Frames(40);
        Assert.Equal(1, trainings.CurrentPage);
    }

    /// <summary>The window is 400 wide.</summary>
    [Theory]
    [InlineData(1, new float[] { 0 })]
    [InlineData(4, new float[] { -150, -150, -150, -150 })]
    [InlineData(6, new float[] { -150, -150, -200, -300, -350, -350 })]
    public void AStripThatStaysFullShowsAsManyPagesAsFit(int pages, float[] firstPageAt)
    {
        // Pages stand 100 apart in a window that holds four. With six, page 0 can't move right of
        // -150 nor left of -150 - (600 - 400) = -350; between these ends the chosen page is
        // centred, as page 3 is with page 0 at -300. A single page can't fill the window and
        // stands in the middle.
        var strip = Carousel(pages, step: 100 / Canvas.Size.X);
        strip.StaysFull = true;
        Assert.Equal(firstPageAt, Enumerable.Range(0, pages).Select(page =>
        {
            strip.GoToPage(page, animated: false);
            return MathF.Round(strip.Pages[0].Rect!.WorldCenter.X);
        }));
    }

    [Fact]
    public void ATapOnANeighbourGoesThere()
    {
        var ages = Carousel(pages: 9, step: 0.2f);
        ages.Node.AddComponent<TapToPage>();
        // The current page is in the middle, so a tap two steps to its right means page 2, and a
        // later tap one step to the left means page 1.
        Tap(new Vector2(2 * ages.StepLength, 0));
        Frames(60);
        Assert.Equal(2, ages.CurrentPage);
        Tap(new Vector2(-ages.StepLength, 0));
        Frames(60);
        Assert.Equal(1, ages.CurrentPage);
    }

    /// <summary>Whoever turns it over a list wants to get on in the list, whatever moves sideways there.</summary>
    [Fact]
    public void AWheelTurnsPagesUnlessTheyStandInAList()
    {
        var carousel = Carousel(pages: 3);
        Turn(Vector2.Zero, notches: -1);
        Assert.Equal(1, carousel.CurrentPage);

        var list = List(length: 2000);
        // The first child of the list's node is its content, so the carousel now scrolls along
        // with the list.
        carousel.Node.SetParent(list.Node.Children[0]);
        Turn(carousel.Node.Rect!.WorldCenter, notches: -1);
        Assert.Equal(1, carousel.CurrentPage);
        Assert.InRange(list.Offset, 60, 120);
    }

    /// <summary>
    /// Moves the pointer before the wheel, because the place decides who gets the turn, and then
    /// runs enough frames for the movement to settle.
    /// </summary>
    private static void Turn(Vector2 place, int notches)
    {
        InputSystem.InjectMove(place);
        InputSystem.InjectWheel(new Vector2(0, notches));
        Play();
        Frames(60);
    }

    [Fact]
    public void DotsFollowThePage()
    {
        var carousel = Carousel(pages: 4);
        var dots = new Node("Dots", Root, isInterface: true);
        var toggles = Enumerable.Range(0, 4).Select(_ => Box(dots, 0, 0, 10, 10).AddComponent<Toggle>()).ToArray();
        var row = dots.AddComponent<PageDots>();
        (row.Carousel, row.MostDots) = (carousel, 3);
        Frames(2);
        Assert.Equal("O..", Seen());
        carousel.Next();
        Frames(2);
        Assert.Equal(".O.", Seen());
        carousel.GoToPage(3);
        Frames(2);
        row.Rebuild();
        // Four pages share three dots, so page 3 lights the last dot, and a rebuild keeps it lit.
        Assert.Equal("..O", Seen());

        // Reads only active toggles, so a hidden dot shows up as a shorter string.
        string Seen() => string.Concat(toggles.Where(toggle => toggle.Node.Active).Select(toggle => toggle.IsOn ? 'O' : '.'));
    }

    private ScrollView List(float length)
    {
        var window = Box(Root, 0, 0, 400, 500);
        var content = Box(window, 0, 0, 400, length);
        // Anchors and pivot at the top edge make the content hang from the top of the window, so
        // that offset 0 shows its beginning.
        content.Rect!.AnchorMin = content.Rect.AnchorMax = content.Rect.Pivot = new Vector2(0.5f, 1);
        return window.AddComponent<ScrollView>();
    }

    private Carousel Carousel(int pages, Axis axis = Axis.Horizontal, float step = 0)
    {
        var window = Box(Root, 0, 0, 400, 300);
        var content = Box(window, 0, 0, 400, 300);
        for (int i = 0; i < pages; i++) Box(content, 0, 0, 90, 100, $"Page {i}");
        var carousel = window.AddComponent<Carousel>();
        (carousel.Axis, carousel.PageStep) = (axis, step);
        carousel.OnChangeStart += () => _log.Add("start");
        carousel.OnPage += page => _log.Add($"page {page}");
        carousel.OnChangeEnd += page => _log.Add($"end {page}");
        // The frames let the layout place the pages before a test reads or drags them.
        Frames(2);
        return carousel;
    }
}
