using System.Globalization;
using Klavern.Engine;
using Klavern.Model;

namespace Klavern.Tests;

public class LocalisationTests : InterfaceRun
{
    [Fact]
    public void TheFirstEntryOfAKeyWinsAndALineWithoutAnEqualsSignIsARemark()
    {
        var table = BkLoc.LoadDictionary("# ENGLISH STRINGS #\r\nTitle=Hello\n\ntitle=Bye\na=b=c\nempty=", "English");
        Assert.Equal(new Dictionary<string, string> { ["title"] = "Hello", ["a"] = "b", ["empty"] = "" }, table);
        Assert.Equal(["[BkLoc] Dictionary 'English' contains multiple entries for key 'title', which contain different values 'Hello' vs ignored 'Bye'"],
            TakeLog());
    }

    [Fact]
    public void ALookupFillsMarksAndShowsWhatIsMissing()
    {
        Assert.Equal("Stable 7", BkLoc.T("profanity-replacement-user", new BkLocHash("number", "7")));
        Assert.Equal("<color=#ff0000ff>red</color>\n", BkLoc.ReplaceWildcards("{color-on-red}red{color-off}{nl}"));
        Assert.Equal(("NO_SUCH_KEY", "12"), (BkLoc.T("no_such_key"), BkLoc.T("12")));
        Assert.Equal("Stable {number}", BkLoc.T("profanity-replacement-user"));
        Assert.Equal(["[BkLoc] Missing localization: 'no_such_key'", "[BkLoc] Stable {number} has an unlocalized parameter!"], TakeLog());
    }

    /// <summary>A label is built after a change as it was at first; what a language lacks shows in English.</summary>
    [Fact]
    public void LabelsFollowTheLanguage()
    {
        var node = new Node("Label", Manager.LayerScreen, isInterface: true);
        var text = node.AddComponent<Text>();
        node.AddComponent(new LocalizedLabel { KEY = "profanity-replacement-user", PARAMS = ["number", "7"] });
        Assert.Equal("STABLE 7", text.Value);
        BkLoc.CurLanguage = BkLoc.Language.German;
        Assert.Equal("STALL 7", text.Value);
        Assert.Equal("SCHLIEẞEN", BkLoc.T("close").ToUpper());
        Assert.Equal(BkLoc.Culture, FontFaces.Culture);
        BkLoc.CurLanguage = BkLoc.Language.Arabic;
        Assert.Equal("إسطبل ٧", text.Value);
        Assert.Equal("Klavern Turf", BkLoc.T("gameName"));
        Assert.EndsWith(" local-1:07af-4412 1.0.2 ٣.٥K", BkLoc.T("playerId", new BkLocHash("id", "local-1:07af-4412 1.0.2 3.5K")).Text);
        Assert.Equal("×٥ box5", ArabicText.Prepare("x5 box5"));
        BkLoc.CurLanguage = BkLoc.Language.English;
    }

    [Fact]
    public void ALaterStartSpeaksTheChosenLanguage()
    {
        BkLoc.CurLanguage = BkLoc.Language.Korean;
        BkLoc.Init();
        Assert.Equal(BkLoc.Language.Korean, BkLoc.CurLanguage);
        BkLoc.CurLanguage = BkLoc.Language.English;
    }

    [Theory]
    [InlineData("de-AT", BkLoc.Language.German), InlineData("zh-CN", BkLoc.Language.Chinese)]
    [InlineData("zh-TW", BkLoc.Language.ChineseTraditional), InlineData("nl-NL", BkLoc.Language.English)]
    public void AFirstStartSpeaksTheDevicesLanguage(string device, BkLoc.Language language) =>
        Assert.Equal(language, BkLoc.FromCulture(CultureInfo.GetCultureInfo(device)));

    /// <summary>As the start joins it: the server's word on the language counts, an unknown one is English.</summary>
    [Fact]
    public void TheServerKnowsThePlayersLanguage()
    {
        BkLoc.Configure([]);
        Receive(DataHunkIDs.Demographics, new Demographics { Language = "German" });
        Assert.Equal(BkLoc.Language.German, BkLoc.CurLanguage);
        Receive(DataHunkIDs.Demographics, new Demographics { MinimumAge = 21 });
        Assert.Equal(BkLoc.Language.German, BkLoc.CurLanguage);
        Receive(DataHunkIDs.Demographics, new Demographics { Language = "german" });
        Assert.Equal(BkLoc.Language.English, BkLoc.CurLanguage);
        Assert.Equal(["Failed to ParseEnum on german"], TakeLog());
    }
}
