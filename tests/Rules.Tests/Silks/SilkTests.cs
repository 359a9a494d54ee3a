/*
 * Checks the silk colours, the default silks and the jockey table against one another, so that a
 * colour or texture named in one place is known in the others.
 */
namespace Klavern.Tests;

public class SilkTests
{
    [Fact]
    public void EveryColourNameHasItsNumberAndItsColour()
    {
        Assert.Equal((10, 19, 30, 59, 69),
            ((int)ColorEnum.RED_01, (int)ColorEnum.PURPLE_01, (int)ColorEnum.RED_03, (int)ColorEnum.PURPLE_05, (int)ColorEnum.GREY_10));
        // Sorting both sides compares them as sets: a colour without an entry fails, and so does
        // an entry without a colour.
        Assert.Equal(Enum.GetValues<ColorEnum>().Order(), ColorPalette.Colors.Keys.Order());
        // The order of the entries counts as well, from RED_01 first to BROWN last.
        Assert.Equal((ColorEnum.RED_01, ColorEnum.BROWN), (ColorPalette.Colors.Keys.First(), ColorPalette.Colors.Keys.Last()));
        Assert.Equal((Color)new Color32(206, 0, 0, 255), ColorPalette.Colors[ColorEnum.RED_03]);
    }

    [Fact]
    public void ACareerBeginsInSilksThatCanBeChosen()
    {
        var silks = TeamColorRules.Default;

        Assert.Contains(silks.Pattern, JockeySilk.TextureList);
        Assert.Equal((true, false), (JockeySilk.IsEditable(silks.Pattern), JockeySilk.IsEditable("shirt_b_01")));
    }

    [Fact]
    public void EveryRiderOfTheTableIsComplete()
    {
        // The first non-empty line is the header, so it is dropped before the rest are split into
        // columns.
        var riders = JockeyRoster.Table.Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(CSVUtils.SplitCsvLine).ToList();

        Assert.Equal(riders.Count, JockeyRoster.Ids.Distinct().Count());
        Assert.All(riders, rider =>
        {
            Assert.Equal(12, rider.Length);
            Assert.Contains(rider[2], new[] { "PACESETTER", "STALKER", "CLOSER", "FLEXIBLE" });
            Assert.Contains(rider[3], new[] { "VISION", "STRENGTH", "AGGRESSION", "EMPATHY", "KNOWLEDGE" });
            Assert.Contains("Shirt_" + rider[7], JockeySilk.TextureList);
            // Columns 8 to 11, counted from 0, hold colour names; the text itself serves as the
            // failure message.
            Assert.All(rider[8..], color => Assert.True(Enum.TryParse<ColorEnum>(color, out _), color));
        });
    }
}
