/*
 * Types into input fields through injected keys and characters, and also covers the text editor
 * and the typewriter. Field builds a complete field whose changes go into a shared list, Type
 * sends characters and Strike sends a key with an optional modifier; both run frames so that the
 * input is handled. A field must have the focus before it hears anything, which is why the tests
 * tap it or set the focus first. Where the order within one frame matters, they inject everything
 * before the first frame.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class TypingTests : InterfaceTest
{
    /// <summary>
    /// Field adds this handler before a test can add its own, so changes are logged before a test's
    /// handler reacts to them.
    /// </summary>
    private readonly List<string> _changes = [];

    [Fact]
    public void AFieldTakesKeysClipboardAndLimit()
    {
        var field = Field();
        field.Limit = 8;
        Assert.True(field.Placeholder!.Enabled);

        InputSystem.InjectText("ignored");
        Play();
        Tap(Vector2.Zero);
        Type("Oats");
        Strike(Key.Left);
        Strike(Key.Backspace);
        Type("t𝄞");
        // Left and Backspace take the "t" out of "Oats", and the typing puts it back with the
        // clef. The clef is two chars in a .NET string but counts as one, so the counter shows 5.
        Assert.Equal(("Oat𝄞s", false, "5 / 8"), (field.Value, field.Placeholder.Enabled, field.Counter!.Value));

        // Shift and Left select the whole clef, both halves of it, so typing it again leaves the
        // text as it was.
        Strike(Key.Left, Key.LeftShift);
        Type("𝄞");
        Strike(Key.A, Key.LeftControl);
        Strike(Key.X, Key.LeftControl);
        Assert.Equal(("", "Oat𝄞s"), (field.Value, Clipboard.Text));
        // The line break between the letters becomes a space and the one at the end leaves
        // nothing. "a b" takes 3 of the 8 places, so only "cdefg" still fits.
        Clipboard.Text = "a\nb\r\n";
        Strike(Key.V, Key.LeftControl);
        Type("cdefghijk");
        Assert.Equal("a bcdefg", field.Value);

        Strike(Key.Backspace);
        // Control together with the right Alt key is how some keyboard layouts type letters, so
        // the character must arrive as text and not be dropped as a shortcut.
        InputSystem.InjectKeyDown(Key.LeftControl);
        InputSystem.InjectKeyDown(Key.RightAlt);
        Type("ł");
        Assert.Equal("a bcdefł", field.Value);
        Assert.Equal(["Oats", "Oas"], _changes[..2]);
    }

    [Fact]
    public void KeysStruckWithinOneFrameActInTheirOrder()
    {
        var field = Field();
        Tap(Vector2.Zero);
        Type("abcd");
        // Three inputs fall into one frame: the cursor steps before "d", "c" is deleted and "5"
        // goes in its place, giving "ab5d". Handling characters before keys would give another
        // text.
        InputSystem.InjectKey(Key.Left);
        InputSystem.InjectKey(Key.Backspace);
        Type("5");
        Assert.Equal("ab5d", field.Value);

        Clipboard.Text = "!";
        // The pasted "!" must land between "6" and "7", although Control is already up again when
        // the frame runs.
        InputSystem.InjectText("6");
        InputSystem.InjectKeyDown(Key.LeftControl);
        InputSystem.InjectKeyDown(Key.V);
        InputSystem.InjectKeyUp(Key.LeftControl);
        InputSystem.InjectKeyUp(Key.V);
        Type("7");
        Assert.Equal("ab56!7d", field.Value);
    }

    /// <summary>The window tells keys and characters apart and no release: that Control was let go shows in what was typed.</summary>
    [Theory]
    [InlineData("^ABUCKET", "Bucket", "Bucket")]
    [InlineData("BU^A^XOATS", "buoats", "oats")]
    [InlineData("^A^CX^VV", "xv", "xOldv")]
    [InlineData("^AAA", "", "Old")]
    public void WhatWasTypedInASlowFrameLosesNothingToControl(string keys, string characters, string expected)
    {
        var field = Field();
        field.Value = "Old";
        Focus.Set(field, visible: true);
        // A caret stands for the Control key, other letters for their own keys. In "^A^CX^VV" with
        // "xv" the old text is selected and copied, "x" replaces it, the first V pastes and the
        // second is the typed "v": "xOldv". In the last row no characters came, so no A was text
        // and "Old" stays.
        TypedKeys.Inject([.. keys.Select(key => key == '^' ? (int)Key.LeftControl : key)], new(characters.Select(character => $"{character}")), []);
        Play();
        Assert.Equal(expected, field.Value);
    }

    [Fact]
    public void AHeldKeyRepeats()
    {
        var field = Field();
        Tap(Vector2.Zero);
        Type("abcdefghijkl");
        InputSystem.InjectKeyDown(Key.Backspace);
        // The key acts once at first and waits before it repeats, so after 20 frames just one
        // letter is gone.
        Frames(20);
        Assert.Equal("abcdefghijk", field.Value);
        Frames(20);
        InputSystem.InjectKeyUp(Key.Backspace);
        Play();
        int left = field.Value.Length;
        Assert.InRange(left, 4, 8);
        // After the release the length must stay as it is, or the repetition would have outlived
        // the key.
        Frames(30);
        Assert.Equal(left, field.Value.Length);
    }

    [Fact]
    public void AHandlerMayWriteACleanedTextBack()
    {
        var field = Field();
        field.OnChange += text => field.Value = text.Replace("!", "");
        field.Value = "Bolt!";
        field.Value = "Bolt";
        Assert.Equal("Bolt", field.Value);
        // The handler's own write raises a second change, "Bolt". Cleaning that gives the same
        // text, which raises nothing, so the recursion ends there; the later assignment of "Bolt"
        // is silent for the same reason.
        Assert.Equal(["Bolt!", "Bolt"], _changes);

        Tap(new Vector2(100, 0));
        Strike(Key.Left);
        // The handler removes this character at once, and the cursor must stay before the "t" so
        // that "s" lands there.
        Type("!");
        Type("s");
        Assert.Equal("Bolst", field.Value);
    }

    [Fact]
    public void ALongTextSlidesWithTheCursorAndBack()
    {
        var field = Field();
        var label = field.Label!.Rect;
        label.Width = 300;
        Tap(Vector2.Zero);
        Type(new string('m', 40));
        Frames(1);
        // The label moves left to keep the cursor in view, so the distance is its negated
        // position.
        float slid = -label.AnchoredPosition.X;
        Assert.InRange(slid, 100, 2000);
        Strike(Key.Backspace);
        Frames(1);
        Assert.InRange(-label.AnchoredPosition.X, 1, slid - 5);
        Strike(Key.A, Key.LeftControl);
        Type("m");
        Frames(1);
        // The one letter that replaces the selection fits, so the label is back at its start.
        Assert.Equal(0, label.AnchoredPosition.X);
    }

    [Fact]
    public void AFieldThatGoesLeavesTheKeyboardToTheNext()
    {
        var (old, next) = (Field(), Field());
        Focus.Set(old);
        old.Node.Destroy();
        Focus.Set(next);
        Frames(2);
        // The end of the old field, worked off in these frames, must not take the focus from the
        // field that got it meanwhile.
        Assert.True(next.IsFocused);
    }

    [Fact]
    public void EscapeLeavesTheFieldBeforeItMeansBack()
    {
        var field = Field();
        var ends = new List<string>();
        field.OnEndEdit += ends.Add;
        Tap(Vector2.Zero);
        Type("x");
        // The first Escape only ends the editing and isn't passed on as Back; the second finds no
        // field in focus and is.
        Assert.False(StrikeEscape());
        Assert.Equal((false, "x"), (field.IsFocused, string.Concat(ends)));
        Assert.True(StrikeEscape());

        // Tab brings the focus back and selects the text, so the typed space replaces the "x".
        Strike(Key.Tab);
        Type(" ");
        Assert.Equal(" ", field.Value);
        // A box over the focused field keeps typed text away from it, even though nothing has
        // tapped elsewhere.
        var cover = Box(Root, 0, 0, 640, 1136);
        Type("unheard");
        Assert.Equal(" ", field.Value);
        cover.Destroy();
        Tap(new Vector2(0, 400));
        Assert.Equal(2, ends.Count);
    }

    [Theory]
    [InlineData("Tin Whistle", 11, -1, "Tin ")]
    [InlineData("Tin Whistle", 4, -1, "Whistle")]
    [InlineData("Tin Whistle", 0, 1, " Whistle")]
    [InlineData("👩‍🌾x", 5, -1, "x")]
    public void DeletingTakesWholeWordsAndCharacters(string text, int cursor, int direction, string left)
    {
        var editor = new TextEditor();
        editor.SetText(text);
        editor.MoveTo(cursor, selects: false);
        // The first char decides the mode: texts with letters are deleted by word, the emoji by
        // character. The farmer is two surrogate pairs and a joiner, 5 chars, and has to go as a
        // whole.
        editor.Delete(direction, byWord: char.IsLetterOrDigit(text[0]));
        Assert.Equal(left, editor.Text);
    }

    [Fact]
    public void ATypewriterRunsOnGameTimeAndCanBeSkipped()
    {
        var writer = new Node("Speech", Root, isInterface: true).AddComponent<Typewriter>();
        var text = writer.Node.AddComponent<Text>();
        var (letters, ends) = (0, 0);
        writer.OnCharacter += () => letters++;
        writer.OnEnd += () => ends++;

        writer.Type("<color=#ff0000ff>Hello</color> you");
        // Three characters stand there at once, before the first frame and without an event.
        Assert.Equal(3, text.VisibleCharacters);
        Frames(3, 1 / 40.0);
        Assert.Equal((6, 3, true), (text.VisibleCharacters, letters, writer.IsTyping));
        Clock.TimeScale = 0;
        Frames(10);
        Assert.Equal(3, letters);
        Clock.TimeScale = 1;
        Frames(10, 0.1);
        // "Hello you" has 9 visible characters, as the tags don't count; less the 3 shown at the
        // start that makes 6 events.
        Assert.Equal((6, 1, false), (letters, ends, writer.IsTyping));

        writer.Type("Again");
        writer.Skip();
        writer.Skip();
        // The second Skip finds nothing running and raises no further end, so the total is one for
        // each text.
        Assert.Equal((2, int.MaxValue), (ends, text.VisibleCharacters));
    }

    private InputField Field()
    {
        var node = Box(Root, 0, 0, 300, 60);
        // The node sleeps while its parts are attached, because a component is created only on its
        // node's first activation; the field then finds label, placeholder and counter in place.
        node.SetActive(false);
        var field = node.AddComponent<InputField>();
        field.Label = Box(node, 0, 0, 200, 30).AddComponent<Text>();
        field.Placeholder = Box(node, 0, 0, 200, 30).AddComponent<Text>();
        field.Counter = Box(node, 0, 0, 60, 30).AddComponent<Text>();
        field.OnChange += _changes.Add;
        node.SetActive(true);
        return field;
    }

    private static void Type(string text)
    {
        InputSystem.InjectText(text);
        Play();
    }

    /// <summary>
    /// The modifier stays down through the frame that handles the key and is released in one of its
    /// own.
    /// </summary>
    private static void Strike(Key key, Key? with = null)
    {
        if (with is { } modifier) InputSystem.InjectKeyDown(modifier);
        InputSystem.InjectKey(key);
        Play();
        if (with is { } held) InputSystem.InjectKeyUp(held);
        Play();
    }

    /// <summary>
    /// Holds Escape for a few frames, lets it go and tells whether the key counted as Back
    /// afterwards.
    /// </summary>
    private static bool StrikeEscape()
    {
        InputSystem.InjectKeyDown(Key.Escape);
        Frames(3);
        InputSystem.InjectKeyUp(Key.Escape);
        Frames(1);
        return Keys.Back;
    }
}
