using System.Globalization;
using System.Numerics;
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class TextTests : IDisposable
{
    private readonly Text _text = new Node("Text", isInterface: true).AddComponent<Text>();

    public void Dispose()
    {
        // The culture is static and would otherwise carry a case's language into later tests.
        FontFaces.Culture = CultureInfo.InvariantCulture;
        GameLoop.Reset();
    }

    /// <summary>
    /// The second string lists characters from left to right as they appear, so an Arabic word is
    /// stored backwards; an editor that reorders such text may display it differently. In Arabic
    /// culture mixed text runs from the right, yet purely Latin text such as "ab cd." keeps its
    /// order.
    /// </summary>
    [Theory]
    [InlineData("ab cd", "ab cd")]
    [InlineData("بتث", "ثتب")]
    [InlineData("ab بتث cd", "ab ثتب cd")]
    [InlineData("بتث Copper 2,5", "Copper 2,5 ثتب")]
    [InlineData("بت ١٢٣", "١٢٣ تب")]
    [InlineData("ab 12 بت 34", "ab 12 34 تب")]
    [InlineData("ab بتث cd", "cd ثتب ab", "ar-SA")]
    [InlineData("ab cd.", "ab cd.", "ar-SA")]
    [InlineData("B+ بت", "تب B+", "ar-SA")]
    [InlineData("بت 07-4f-12", "07-4f-12 تب", "ar-SA")]
    [InlineData("بت ab (2) ث", "ث ab (2) تب", "ar-SA")]
    public void LettersStandInTheirWritingsOrder(string text, string seen, string language = "en-US")
    {
        FontFaces.Culture = CultureInfo.GetCultureInfo(language);
        // The width keeps all on one line; the sort looks at X only and would mix several lines.
        Show(text, width: 2000);
        // Carets can share an X where directions meet. Then anything but an ASCII letter goes
        // first, and remaining ties keep the text's order because OrderBy is stable.
        var order = Enumerable.Range(0, text.Length).OrderBy(i => _text.CaretAt(i).X).ThenBy(i => char.IsAsciiLetter(text[i])).Select(i => text[i]);
        Assert.Equal(seen, string.Concat(order));
    }

    /// <summary>Where the system ignores a font's axes, texts keep their places.</summary>
    [Theory]
    [InlineData(400, 100), InlineData(500, 100), InlineData(600, 100), InlineData(650, 75)]
    public void AFaceWithoutAxesIsAsWideAsTheOneItStandsInFor(float weight, float width)
    {
        const string text = "Meadow Handicap starts at 12:05 PM";
        var face = FontFaces.Main(weight, width);
        var standIn = FontFaces.StandInFor(face, weight);
        Assert.InRange(WidthIn(standIn) / WidthIn(face), 0.98f, 1.02f);
        Assert.True(standIn.IsDrawnAsShaped);

        static float WidthIn(FontFace face)
        {
            List<ShapedGlyph> glyphs = [];
            face.Shape(text, 0, text.Length, isRightToLeft: false, isTabular: true, glyphs);
            return glyphs.Sum(glyph => glyph.Advance);
        }
    }

    /// <summary>
    /// A bar marks each break. "?!" may not stand alone and pulls "two" down, a hyphen stays at the
    /// line's end, a word wider than the line is cut, and a Chinese comma never starts a line.
    /// </summary>
    [Theory]
    [InlineData("one two three", 75, "one two|three")]
    [InlineData("one two ?!", 75, "one|two ?!")]
    [InlineData("one\ntwo", 300, "one|two")]
    [InlineData("six-year-old", 85, "six-year-|old")]
    [InlineData("unbreakable", 66, "unbreak|able")]
    [InlineData("马今天很好，明天", 90, "马今天很|好，明天")]
    public void LinesBreakWhereTheWritingAllowsIt(string text, float width, string lines)
    {
        _text.Wraps = true;
        Show(text, width);
        Assert.Equal(lines, SeenLines(text));
        Assert.Equal((lines.Count(letter => letter == '|') + 1) * Theme.Current.Role("body").LineHeight, _text.PreferredSize(width).Y, 3);
    }

    /// <summary>
    /// A short last word gets company, as "four a" shows, while a longer one like "sixteen" may
    /// stand alone.
    /// </summary>
    [Theory]
    [InlineData(TextAlign.Center, "one two three four five", "one two three|four five")]
    [InlineData(TextAlign.Left, "one two three sixteen", "one two three|sixteen")]
    [InlineData(TextAlign.Left, "one two three four a", "one two three|four a")]
    [InlineData(TextAlign.Center, "extraordinarily fine", "extraordinarily|fine")]
    [InlineData(TextAlign.Center, "今日の新馬のゲーム場", "今日の新馬の|ゲーム場")]
    public void NoLineIsLeftWithAScrap(TextAlign align, string text, string lines)
    {
        (_text.Wraps, _text.Align) = (true, align);
        Show(text, width: 145);
        Assert.Equal(lines, SeenLines(text));
    }

    /// <summary>
    /// With marks read, "Red one" leaves 7 characters of 32. Bold tags and a colour given by name
    /// stay as plain text, so all 26 count; a mark without its closing one still works.
    /// </summary>
    [Theory]
    [InlineData("<color=#ff0000ff>Red</color> one", true, 7)]
    [InlineData("<color=#ff0000ff>Red</color> one", false, 32)]
    [InlineData("a < b <b>c</b> <color=red>", true, 26)]
    [InlineData("<color=#ff0000>open", true, 4)]
    public void OnlyColourMarksTakeNoRoom(string text, bool readsMarks, int characters)
    {
        _text.ReadsMarks = readsMarks;
        Show(text, width: 2000);
        Assert.Equal(characters, _text.CharacterCount);
    }

    [Fact]
    public void ATextTooLongShrinksAndThenEndsEarly()
    {
        const string Name = "Copper Lantern";
        Show(Name, width: 2000);
        float width = _text.PreferredSize(float.PositiveInfinity).X;

        Show(Name, width * 0.85f);
        // A point at the far right still finds the full length, so the text was shrunk and not
        // cut.
        Assert.Equal(Name.Length, _text.CharacterAt(new Vector2(width, 0)));
        Assert.InRange(End, width * 0.8f, width * 0.85f + 1);

        Show(Name, width / 2);
        // At half the width shrinking no longer suffices, and part of the name is dropped.
        Assert.InRange(_text.CharacterAt(new Vector2(width, 0)), 4, Name.Length - 4);
        Assert.InRange(End, width * 0.3f, width / 2 + 1);
    }

    [Fact]
    public void ACursorLandsWhereItIsPut()
    {
        Show("Copper بتث", width: 400);
        // One unit right of a caret lies inside its letter. Only the six Latin letters are tried,
        // since Arabic ones extend to the left.
        for (int i = 0; i < 6; i++) Assert.Equal(i, _text.CharacterAt(_text.CaretAt(i) + new Vector2(1, 0)));
        Assert.Equal(_text.PreferredSize(400).X, End, 1f);
    }

    private string SeenLines(string text)
    {
        // Y grows upwards, so a caret lower than the one before it starts a line. "one two three"
        // broken once gives starts 0, 8 and 13, and each neighbouring pair cuts out one line.
        var starts = Enumerable.Range(1, text.Length - 1).Where(i => _text.CaretAt(i).Y < _text.CaretAt(i - 1).Y).Prepend(0).Append(text.Length).ToList();
        return string.Join('|', starts.Zip(starts.Skip(1), (from, to) => text[from..to].Trim()));
    }

    /// <summary>
    /// The largest X is taken because the last caret of right-to-left text is not the rightmost.
    /// The extra index covers the caret behind the final character.
    /// </summary>
    private float End => Enumerable.Range(0, _text.CharacterCount + 1).Max(i => _text.CaretAt(i).X) - _text.Rect.LocalMin.X;

    private void Show(string text, float width)
    {
        _text.Rect.Size = new Vector2(width, 400);
        _text.Value = text;
    }
}
