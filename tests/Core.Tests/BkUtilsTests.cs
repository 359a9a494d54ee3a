/*
 * Covers the small helpers for parsing, random draws, ranges, colours, table lines and texts,
 * above all what they do with odd input. RecordedLog captures the warnings, so a test can tell a
 * silent fallback from a logged one. Tests that draw at random seed SharedRandom first, which
 * makes their outcome repeatable.
 */
namespace Klavern.Tests;

public class BkUtilsTests
{
    [Fact]
    public void UnreadableNumbersAre0AndNamedInTheLog()
    {
        using var log = new RecordedLog();
        string?[] cells = ["7", "", null];

        // Empty or null cells and an index past the end, such as 5 in a row of three, give 0
        // without a warning.
        Assert.Equal([0, 0, 0, 0, 0, 7], [BkUtils.SafeParse(""), BkUtils.SafeParse(null), BkUtils.SafeParseInt(cells, 1),
            BkUtils.SafeParseInt(cells, 5), BkUtils.SafeParseUint(cells, 2), BkUtils.SafeParseInt(cells, 0)]);
        Assert.Empty(log.Lines);

        // Unlike a blank cell, an empty text handed straight to SafeParseInt is logged. The two
        // parsers word their warnings differently: only SafeParser puts quotes around the text.
        Assert.Equal([0, 0, 0, 0, 0],
            [BkUtils.SafeParse("x"), BkUtils.SafeParseInt(""), BkUtils.SafeParseUint("-1"), SafeParser.SafeParse("x"), SafeParser.SafeParseInt("")]);
        Assert.Equal(
        [
            "warning: Error parsing x to double, returning 0",
            "warning: Error parsing  to int, returning 0",
            "warning: Error parsing -1 to uint, returning 0",
            "warning: Error parsing 'x' to double, returning 0",
            "warning: Error parsing '' to int, returning 0",
        ], log.Lines);
        // Surrounding spaces and thousands separators are accepted.
        Assert.Equal(1234.5, SafeParser.SafeParse(" 1,234.5 "));
    }

    [Fact]
    public void ACoinIsFairAndEveryValueOfAnEnumerationIsDrawn()
    {
        SharedRandom.Seed(7);
        // About 1000 heads are expected with a standard deviation near 22, so the bounds of 900
        // and 1100 leave over four deviations on each side.
        var draws = Enumerable.Range(0, 2000).Select(_ => (IsHeads: CoinFlip.IsHeads(), Day: EnumExtensions.RandomValue<DayOfWeek>())).ToList();

        Assert.InRange(draws.Count(draw => draw.IsHeads), 900, 1100);
        Assert.Equal(Enum.GetValues<DayOfWeek>(), draws.Select(draw => draw.Day).Distinct().Order());
    }

    /// <summary>
    /// Case counts, and a number is refused even where it is a member's value, as 1 is Monday's.
    /// With a fallback the failure is logged once; without one it throws.
    /// </summary>
    [Theory]
    [InlineData("Monday", DayOfWeek.Monday, false)]
    [InlineData("monday", DayOfWeek.Friday, true)]
    [InlineData("1", DayOfWeek.Friday, true)]
    [InlineData("", DayOfWeek.Friday, true)]
    public void OnlyTheExactNameIsAnEnumValue(string text, DayOfWeek expected, bool isLogged)
    {
        using var log = new RecordedLog();
        Assert.Equal(expected, BkUtils.ParseEnum(text, DayOfWeek.Friday));
        Assert.Equal(isLogged, log.Lines.Count == 1);
        if (isLogged) Assert.Throws<ArgumentException>(() => BkUtils.ParseEnum<DayOfWeek>(text));
    }

    /// <summary>
    /// The target range may run downwards: 0.5 lies halfway from 0.3 to 0.05, which is 0.175.
    /// Values outside the source range stop at the nearer end, and a source range of no width gives
    /// the target's minimum.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0, 1, 0.3f, 0.05f, 0.175f)]
    [InlineData(2, 0, 1, 0, 10, 10)]
    [InlineData(-1, 0, 1, 10, 0, 10)]
    [InlineData(5, 5, 5, 1, 2, 1)]
    public void RangesMapUpAndDown(float value, float srcMin, float srcMax, float tgtMin, float tgtMax, float expected) =>
        Assert.Equal(expected, BkUtils.MapRange(value, srcMin, srcMax, tgtMin, tgtMax), 5);

    [Fact]
    public void ClampingTestsTheLowerBoundFirst()
    {
        // With the bounds swapped, 5 is below the lower bound 10, so 10 is returned before the
        // upper bound 1 is looked at.
        Assert.Equal([10, 1, 10], [BkUtils.Clamp(5, 10, 1), BkUtils.Clamp(0, 1, 10), BkUtils.Clamp(11, 1, 10)]);
    }

    [Fact]
    public void ASeedRepeatsEveryDraw()
    {
        // Seeds afresh on each call, then uses a new source, RandomItem and Range, so all three
        // must repeat.
        int[] Draw()
        {
            SharedRandom.Seed(7);
            int[] cards = [.. Enumerable.Range(0, 52)];
            BkUtils.KnuthShuffle(SharedRandom.NewSource(), cards);
            return [.. cards, BkUtils.RandomItem(cards), SharedRandom.Range(0, 1000)];
        }

        int[] first = Draw();
        Assert.Equal(first, Draw());
        // Sorting the cards gives 0 to 51 again, so the shuffle neither lost nor doubled one; the
        // next line shows that it moved some.
        Assert.Equal(Enumerable.Range(0, 52), first.Take(52).Order());
        Assert.NotEqual(Enumerable.Range(0, 52), first.Take(52));
    }

    [Fact]
    public void ColoursAreReadInBothForms()
    {
        using var log = new RecordedLog();
        var orange = new Color(1, 128 / 255f, 0);
        Assert.Equal(orange, BkUtils.StringToColor("#Ff8000"));
        Assert.Equal(orange, BkUtils.StringToColor("255, 128,0"));
        // A Color part above 255 is not clamped, whereas Color32, whose parts are bytes, refuses
        // 256.
        Assert.Equal(300 / 255f, BkUtils.StringToColor("300,0,0").R);
        Assert.Equal(new Color32(1, 2, 3, 4), BkUtils.StringToColor32("1,2,3,4"));
        Assert.Throws<FormatException>(() => BkUtils.StringToColor("#GG8000"));
        Assert.Throws<FormatException>(() => BkUtils.StringToColor("1,x,0"));
        Assert.Throws<FormatException>(() => BkUtils.StringToColor32("1,2,3,256"));
        Assert.Empty(log.Lines);

        // A wrong count of digits or parts is logged and gives a default colour, while a part that
        // cannot be read throws, as above.
        Assert.Equal(Color.White, BkUtils.StringToColor("#FF8000FF"));
        Assert.Equal(Color.White, BkUtils.StringToColor("1,2"));
        Assert.Equal(new Color32(10, 10, 10, 255), BkUtils.StringToColor32("1,2,3"));
        Assert.Equal(3, log.Lines.Count);
    }

    /// <summary>
    /// Quotes around a field are stripped and protect its commas, but doubled quotes inside stay
    /// doubled. A comma at the very end opens no further field, so "a," gives one field and "a,,"
    /// two.
    /// </summary>
    [Theory]
    [InlineData("", new string[0])]
    [InlineData("a,b ,c", new[] { "a", "b ", "c" })]
    [InlineData("a,,b", new[] { "a", "", "b" })]
    [InlineData(",a", new[] { "", "a" })]
    [InlineData("a,", new[] { "a" })]
    [InlineData("a,,", new[] { "a", "" })]
    [InlineData("\"a,\"\"b\"\"\",c", new[] { "a,\"\"b\"\"", "c" })]
    [InlineData("\"\",a", new[] { "\"\"", "a" })]
    [InlineData("\"a\"b,c", new[] { "a", "b", "c" })]
    [InlineData("a,b\r", new[] { "a", "b", "" })]
    public void TableLinesSplitIntoFields(string line, string[] fields) =>
        Assert.Equal(fields, CSVUtils.SplitCsvLine(line));

    [Fact]
    public void TextsAreReplacedOneAfterTheOther()
    {
        Assert.Equal("ab", StringUtils.RemoveJSONEscapes("[\"a\\b\"]"));
        // Removing "xx" from "axxb" leaves "ab", which the second entry then removes: each step
        // works on the result of the one before.
        Assert.Equal("", StringUtils.RemoveAll("axxb", ["xx", "ab"]));
        Assert.Equal("c", StringUtils.ReplaceAll("a", [new("a", "b"), new("b", "c")]));
        Assert.Equal("1,2,", BkUtils.LogArrayContents([1, 2]));
        Assert.Equal("0aff", StringFormatter.ToLowerCaseHex([0x0A, 0xFF]));
    }
}
