/*
 * Plays taps, drags and keys against buttons, toggles and sliders and checks who gets them.
 * ButtonAt makes buttons that count into one shared field, so a test reads the running total of
 * its clicks and not those of one button. Nodes made later lie above earlier ones, which is how
 * the tests cover something. A press and its release are injected with a frame between them where
 * the state in the middle matters.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class TouchTests : InterfaceTest
{
    private int _clicks;

    [Fact]
    public void AClickIsPressAndReleaseOnTheSameButton()
    {
        var button = ButtonAt(0, 0);
        var label = Box(button.Node, 0, 0, 20, 20);
        Tap(Vector2.Zero);
        Assert.Equal(1, _clicks);

        // The press lands on the label inside the button and still presses the button, as the
        // touch goes up to the parent. Leaving the button puts it back to rest, and the release
        // outside adds no click.
        InputSystem.InjectPress(label.Rect!.WorldCenter);
        Play();
        Assert.Equal("pressed", button.State);
        InputSystem.InjectMove(new Vector2(0, 200));
        Play();
        Assert.Equal("rest", button.State);
        InputSystem.InjectRelease();
        Play();
        Assert.Equal(1, _clicks);

        button.Usable = false;
        Tap(Vector2.Zero);
        Assert.Equal(("disabled", 1), (button.State, _clicks));
    }

    [Fact]
    public void AClickCountsOnWhatSlidesAwayBelowIt()
    {
        var button = ButtonAt(0, 0);
        // The button moves off while the finger stays, and the click still counts because nothing
        // else has come under the finger.
        Click(() => button.Node.Rect!.AnchoredPosition = new Vector2(0, 300));
        Assert.Equal(1, _clicks);
        // Here a box comes to lie over the pressed button, so the release meets something else and
        // the count stays at 1. The press is at 300, where the first part has left the button.
        Click(() => Box(Root, 0, 0, 640, 1136), new Vector2(0, 300));
        Assert.Equal(1, _clicks);

        static void Click(Action meanwhile, Vector2 place = default)
        {
            InputSystem.InjectPress(place);
            Play();
            meanwhile();
            InputSystem.InjectRelease();
            Play();
        }
    }

    [Fact]
    public void TheTopmostGraphicStopsATouchUnlessItLetsItThrough()
    {
        ButtonAt(0, 0);
        var cover = Box(Root, 0, 0, 640, 1136);
        // A fully transparent graphic still stops touches; only the switches tried below let them
        // through.
        cover.GetComponent<Blank>()!.Color = Color.Clear;
        Tap(Vector2.Zero);
        Assert.Equal(0, _clicks);

        var group = cover.AddComponent<CanvasGroup>();
        group.LetsTouchesThrough = true;
        Tap(Vector2.Zero);
        Assert.Equal(1, _clicks);

        group.LetsTouchesThrough = false;
        cover.GetComponent<Blank>()!.TakesTouches = false;
        Tap(Vector2.Zero);
        cover.Destroy();
        Tap(Vector2.Zero);
        // One click came through the group, one through the graphic that takes no touches and one
        // after the cover was gone.
        Assert.Equal(3, _clicks);
    }

    [Fact]
    public void GroupsSwitchOffAndMasksCutOff()
    {
        var frame = Box(Root, 0, 0, 100, 100);
        var button = ButtonAt(0, 0, frame, width: 300);
        // The frame reaches only to 50 and the button to 150, so 120 lies outside the parent but
        // on the child. That counts until a mask cuts the child off at the frame.
        Tap(new Vector2(120, 0));
        Assert.Equal(1, _clicks);

        frame.AddComponent<Mask>();
        Tap(new Vector2(120, 0));
        Tap(Vector2.Zero);
        Assert.Equal(2, _clicks);

        var group = frame.AddComponent<CanvasGroup>();
        // The group makes the button below it unusable without touching the button's own setting,
        // so removing the group is enough to bring it back.
        group.Usable = false;
        Tap(Vector2.Zero);
        Assert.Equal(("disabled", 2), (button.State, _clicks));
        group.Destroy();
        Tap(Vector2.Zero);
        Assert.Equal(3, _clicks);
    }

    [Fact]
    public void ADragTakesTheFingerOverFromTheButton()
    {
        var frame = Box(Root, 0, 0, 400, 400);
        var drags = frame.AddComponent<Drags>();
        ButtonAt(0, 0, frame);

        // A few units of movement are still a tap: the click counts and no drag begins.
        Drag(Vector2.Zero, new Vector2(6, 3));
        Assert.Equal((1, ""), (_clicks, drags.Seen));
        // The target takes horizontal drags only, so a vertical pull of 20 leaves the finger with
        // the button.
        Drag(Vector2.Zero, new Vector2(0, 20));
        Assert.Equal((2, ""), (_clicks, drags.Seen));
        // Once the drag begins the button loses the finger, so the release adds no click.
        Drag(Vector2.Zero, new Vector2(60, 0), frames: 3);
        Assert.Equal((2, "begin drag drag drag end "), (_clicks, drags.Seen));

        drags.Enabled = false;
        Drag(Vector2.Zero, new Vector2(20, 0));
        Assert.Equal(3, _clicks);
    }

    [Fact]
    public void AButtonDestroyedByItsOwnClickOrUnderTheFingerDoesNoHarm()
    {
        var button = ButtonAt(0, 0);
        // The counting handler was added first in ButtonAt, so the click is counted before the
        // button destroys itself.
        button.OnClick += button.Node.Destroy;
        Tap(Vector2.Zero);
        Assert.Equal(1, _clicks);

        var other = ButtonAt(0, 0);
        InputSystem.InjectPress(Vector2.Zero);
        Play();
        other.Node.Destroy();
        InputSystem.InjectRelease();
        Play();
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void AViewAtRestAllocatesNothing()
    {
        for (int i = 0; i < 100; i++) ButtonAt(0, 0, Box(Root, 0, i, 200, 200));
        // The frames before the measurement let the caches and lists grow to their size, so that
        // only the steady state is measured.
        InputSystem.InjectMove(Vector2.Zero);
        Frames(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(50);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void TheKeyboardMovesTheFocusPastWhatIsCoveredAndPresses()
    {
        var (one, two, covered) = (ButtonAt(0, 0), ButtonAt(0, 200), ButtonAt(0, -200));
        // This box is made last and lies over the third button, which Tab therefore has to pass
        // over.
        Box(Root, 0, -200, 200, 100);
        Strike(Key.Tab);
        Assert.True(one.IsFocused && Focus.IsVisible);
        Strike(Key.Tab);
        Strike(Key.Enter);
        Assert.True(two.IsFocused && _clicks == 1);
        // From the second button the focus wraps round to the first, as the third is covered.
        Strike(Key.Tab);
        Assert.True(one.IsFocused && !covered.IsFocused);
        var last = ButtonAt(0, 400);
        InputSystem.InjectKeyDown(Key.LeftShift);
        Strike(Key.Tab);
        InputSystem.InjectKeyUp(Key.LeftShift);
        // With Shift the focus goes backwards, and from the first button it wraps to the last.
        Assert.True(last.IsFocused);
        Tap(new Vector2(0, 200));
        Assert.False(Focus.IsVisible);

        Focus.Clear();
        // With no focus to start from, Tab prefers the button with the primary style to the first
        // one in order.
        two.Node.AddComponent<Panel>().Style = "primary";
        Strike(Key.Tab);
        Assert.True(two.IsFocused);
    }

    [Fact]
    public void TogglesOfAGroupSwitchEachOtherOffWithTheirEvents()
    {
        var group = new Node("Tabs", Root, isInterface: true).AddComponent<ToggleGroup>();
        var log = new List<string>();
        var toggles = new[] { 0, 1 }.Select(i =>
        {
            var toggle = Box(group.Node, i * 100, 0, 80, 40).AddComponent<Toggle>();
            toggle.OnChange += isOn => log.Add($"{i} {isOn}");
            return toggle;
        }).ToArray();

        Tap(Vector2.Zero);
        toggles[1].IsOn = true;
        toggles[1].IsOn = true;
        Tap(new Vector2(100, 0));
        // The old toggle reports off before the new one reports on. Setting the same value again
        // and tapping the selected toggle add nothing.
        Assert.Equal(["0 True", "0 False", "1 True"], log);
        Assert.Equal(toggles[1], group.Selected);

        // The silent change raises no event, so the log stays at three entries, yet the group
        // still loses its selection.
        toggles[1].SetSilently(false);
        Assert.Equal((3, null), (log.Count, group.Selected));
    }

    [Fact]
    public void ASliderFollowsTheFingerInSteps()
    {
        var slider = Box(Root, 0, 0, 200, 40).AddComponent<Slider>();
        (slider.Minimum, slider.Maximum, slider.Step) = (1, 9, 1);
        var seen = new List<float>();
        slider.OnChange += seen.Add;
        Tap(new Vector2(2, 0));
        Drag(new Vector2(2, 0), new Vector2(300, 0), frames: 4);
        slider.Value = 3;
        // The middle of 1 to 9 is 5, and the offset of 2 is too small to reach the next step.
        // Dragging far past the right end stops at 9, and a value set from code is reported as
        // well.
        Assert.Equal((5, 9, 3), (seen[0], seen[^2], seen[^1]));
        // Moves within one step must not report the same value twice.
        Assert.Equal(seen.Distinct(), seen);
    }

    /// <summary>
    /// Gives each key a frame of its own, so that the focus has moved before the next key is
    /// struck.
    /// </summary>
    private static void Strike(Key key)
    {
        InputSystem.InjectKey(key);
        Play();
    }

    private Button ButtonAt(float x, float y, Node? parent = null, float width = 100)
    {
        var button = Box(parent ?? Root, x, y, width, 50).AddComponent<Button>();
        button.OnClick += () => _clicks++;
        return button;
    }

    /// <summary>
    /// Records the order of drag calls as words, each with a space after it, and accepts horizontal
    /// drags only.
    /// </summary>
    private sealed class Drags : Component, IDragTarget
    {
        public string Seen = "";
        public DragAxes DragAxes => DragAxes.Horizontal;
        public void OnBeginDrag(Pointer pointer) => Seen += "begin ";
        public void OnDrag(Pointer pointer) => Seen += "drag ";
        public void OnEndDrag(Pointer pointer) => Seen += "end ";
    }
}
