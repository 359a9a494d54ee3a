/*
 * Checks that CSV text becomes a grid and that the breeder, bloodline, food and localization
 * loaders turn such tables into lookups by key. The tables are literals in the tests, so the
 * results depend on no data file. The grid test fixes the quoting and blank-line rules, and the
 * loader tests add rules on headers, short rows and repeated ids.
 */
using Klavern.Configuration;

namespace Klavern.Tests;

public class TableTests
{
    [Fact]
    public void ATextBecomesAGrid()
    {
        // The grid is indexed by column, then row, and each dimension is one larger than the three
        // fields and three non-blank rows. The blank line takes no row. An empty field between
        // commas is "", but the one after the last comma stays null.
        var grid = CSVReader.SplitCsvGrid("a,,b\r\n\n\"x, \"\"y\"\"\",\"\"\"\",\nc");

        Assert.Equal((4, 4), (grid.GetLength(0), grid.GetLength(1)));
        Assert.Equal(new[] { "a", "", "b", null }, Row(0));
        Assert.Equal(new[] { "x, \"y\"", "\"", null, null }, Row(1));
        Assert.Equal(new[] { "c", null, null, null }, Row(2));

        IEnumerable<string?> Row(int row) => [grid[0, row], grid[1, row], grid[2, row], grid[3, row]];
    }

    [Fact]
    public void StudsHaveIdsAndTheLaterOneCounts()
    {
        // The row without an id is dropped, and the second s1 replaces the first. The short row s2
        // still gives an entry, and the absent burstMax and grade columns read as 0 and "".
        const string table = "id,name,genome,burstMin\ns1,Old,{},1000\n,Nobody,{},1\ns1,New,\"{\"\"a\"\":1}\",1200\ns2,Short";
        var studs = BreedingConfiguration.LoadFromData(table).BreedersByID;

        Assert.Equal(["s1", "s2"], studs.Keys);
        Assert.Equal(("New", """{"a":1}""", 1200, 0, ""),
            (studs["s1"].Name, studs["s1"].Genome, studs["s1"].BurstMin, studs["s1"].BurstMax, studs["s1"].LetterGrade));
        Assert.Empty(BreedingConfiguration.LoadFromData("").BreedersByID);
    }

    [Fact]
    public void AncestorsStartInTheFirstRowAndFoodsBelowTheHeader()
    {
        // This table has no header row, so b1 must be read from the very first line. The food
        // table does have one, and the missing gain of Water becomes 0.
        var ancestor = BloodlineConfiguration.LoadFromData("b1,Comet,CLOSER,4300,b2").HorsesByID["b1"];
        var foods = FoodConfiguration.LoadFromData("food,gain\nHay,2.5\nWater").FoodEffects;

        Assert.Equal(("Comet", "CLOSER", 4300, "b2", null), (ancestor.Name, ancestor.Style, ancestor.Grade, ancestor.ParentOneID, ancestor.ParentTwoID));
        Assert.Equal((2.5, 0), (foods["Hay"].WeightGain, foods["Water"].WeightGain));
    }

    [Fact]
    public void TextsComeOutByLanguage()
    {
        const string header = "key,en,fr,it,de,es,zh,ja,ar,pt,ru,tr,id,zht,ko";
        const string complete = "a,\"Say \"\"hi\"\"\",fr,it,de,es,zh,ja,ar,pt,ru,tr,id,zht,ko";
        // This row ends one field early, at zht, so the Korean text gets an empty line in its
        // place.
        const string withoutKorean = "b,B,fr,it,de,es,zh,ja,ar,pt,ru,tr,id,zht";
        var texts = LocalizationExpansion.LoadFromData($"{header}\n{complete}\n{withoutKorean}").Localizations;

        Assert.Equal("# ENGLISH STRINGS #\r\na=Say hi\r\nb=B\r\n", texts["English"]);
        Assert.Equal("# CHINESE (TRADITIONAL) STRINGS #\r\na=zht\r\nb=zht\r\n", texts["ChineseTraditional"]);
        Assert.Equal("# KOREAN STRINGS #\r\na=ko\r\n\r\n", texts["Korean"]);
        Assert.Equal(14, texts.Count);
    }
}
