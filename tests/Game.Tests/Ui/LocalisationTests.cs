/*
 * Tests how texts are loaded, looked up, filled with values, inflected and capitalised, and how
 * the current language is chosen and changed. The InterfaceRun constructor loads the English texts
 * and empties the log before each test, so a test that compares TakeLog sees its own lines. Some
 * tests call the parsing and word-form functions directly, while others change BkLoc.CurLanguage
 * and look at what labels and lookups then give. The language is static state that outlives a
 * test, so those that change it end in English again.
 */
using System.Globalization;
using Klavern.Engine;
using Klavern.Model;

namespace Klavern.Tests;

public class LocalisationTests : InterfaceRun
{
    [Fact]
    public void TheFirstEntryOfAKeyWinsAndALineWithoutAnEqualsSignIsARemark()
    {
        // Both kinds of line end are accepted and keys are lower-cased, which makes "Title" and
        // "title" one key. "a=b=c" keeps just "b", since what follows a second equals sign is
        // dropped, and "empty=" is a valid entry with no text.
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
        // A missing key comes back in capitals and is logged, while a key that is a plain number
        // comes back as it is, without a log line.
        Assert.Equal(("NO_SUCH_KEY", "12"), (BkLoc.T("no_such_key"), BkLoc.T("12")));
        // Without its parameter the placeholder stays in the text, and the lookup logs that as
        // well.
        Assert.Equal("Stable {number}", BkLoc.T("profanity-replacement-user"));
        Assert.Equal(["[BkLoc] Missing localization: 'no_such_key'", "[BkLoc] Stable {number} has an unlocalized parameter!"], TakeLog());
    }

    /// <summary>By each language's own counting, and in Korean by the last sound of a name or number.</summary>
    [Theory]
    [InlineData(BkLoc.Language.English, "{n|# race|# races}", "1: 1 race, 0: 0 races, 1,001: 1,001 races, 1.5K: 1.5K races")]
    [InlineData(BkLoc.Language.French, "{n|# an|# ans}", "0: 0 an, 2: 2 ans")]
    [InlineData(BkLoc.Language.Russian, "{n|# год|# года|# лет}", "21: 21 год, 3: 3 года, 12: 12 лет, 25: 25 лет, 1.5K: 1.5K лет, 3–4: 3–4 года")]
    [InlineData(BkLoc.Language.Arabic, "{n|شهر|شهران|# أشهر|# شهرا|# شهر}",
        "0: 0 شهر, 1: شهر, 2: شهران, 5: 5 أشهر, 11: 11 شهرا, 100: 100 شهر, 103: 103 أشهر, 9٫6K: 9٫6K شهر")]
    [InlineData(BkLoc.Language.Korean, "{n|#은|#는}", "바람: 바람은, 나비: 나비는, Storm: Storm은, Night: Night는, Rocket: Rocket은, Star (6): Star (6)은, 2: 2는")]
    [InlineData(BkLoc.Language.Korean, "{n|#으로|#로}", "서울: 서울로, 바람: 바람으로, Belle: Belle로")]
    public void AWordTakesTheFormThatFitsItsValue(BkLoc.Language language, string text, string expected)
    {
        // An example reads "value: expected". The split needs a space after the comma, so "1,001"
        // stays whole. The form is chosen by the value (in Russian 21 takes the first form, 3 the
        // second and 12 the third) and a # in it becomes the value. Korean particles follow the
        // word, so the test fills in the {n} that is left there.
        foreach (string[] pair in expected.Split(", ").Select(example => example.Split(": ")))
            Assert.Equal(pair[1], WordForms.Choose(text, language, _ => pair[0]).Replace("{n}", pair[0]));
    }

    /// <summary>The currencies' names need the amount only for their form, and have one without it.</summary>
    [Fact]
    public void AWordWithoutItsNumberTakesTheLastForm()
    {
        Assert.Equal("1 horseshoe", UIUtils.VirtualCurrencyString(new(horseshoes: 1)));
        Assert.Equal("horseshoes", BkLoc.T("horseshoes"));
    }

    /// <summary>Russian has "5 подков", but "подковы" beside the picture of some.</summary>
    [Fact]
    public void AWordCanHaveAFormForLabels()
    {
        BkLoc.LoadLanguageAssets(BkLoc.Language.Russian);
        // The same key gives the counted form with an amount and the label form as a caption,
        // although the wrapper is also given 5.
        Assert.Equal(("5 подков", "подковы"), (UIUtils.VirtualCurrencyString(new(horseshoes: 5)), new ItemDisplayWrapper("horseshoes", null, 5).Caption));
        BkLoc.LoadLanguageAssets(BkLoc.Language.English);
    }

    [Fact]
    public void TypewriterQuotesBecomePrintersQuotes() =>
        Assert.Equal("“Well done”, it’s (“the”) end", StringUtils.SetQuotes("\"Well done\", it's (\"the\") end"));

    /// <summary>A label is built after a change as it was at first; what a language lacks shows in English.</summary>
    [Fact]
    public void LabelsFollowTheLanguage()
    {
        // PARAMS lists names and values in turn, here "number" and "7". The label shows capitals
        // although the plain lookup gives "Stable 7".
        var node = new Node("Label", Manager.LayerScreen, isInterface: true);
        var text = node.AddComponent<Text>();
        node.AddComponent(new LocalizedLabel { KEY = "profanity-replacement-user", PARAMS = ["number", "7"] });
        Assert.Equal("STABLE 7", text.Value);
        // Setting the language rewrites the existing label. It has to start from the key again,
        // because the English text it showed can't be turned into German.
        BkLoc.CurLanguage = BkLoc.Language.German;
        Assert.Equal("STALL 7", text.Value);
        Assert.Equal("SCHLIEẞEN", BkLoc.T("close").ToUpper());
        Assert.Equal(BkLoc.Culture, FontFaces.Culture);
        BkLoc.CurLanguage = BkLoc.Language.Arabic;
        Assert.Equal("إسطبل ٧", text.Value);
        Assert.Equal("Klavern Turf", BkLoc.T("gameName"));
        // The digits of an identifier and of a dotted version stay Western, while the plain amount
        // 3.5K gets Arabic digits.
        Assert.EndsWith(" local-1:07af-4412 1.0.2 ٣.٥K", BkLoc.T("playerId", new BkLocHash("id", "local-1:07af-4412 1.0.2 3.5K")).Text);
        // "x5" becomes a multiplication sign with an Arabic digit, but the 5 in "box5" belongs to
        // a word and stays.
        Assert.Equal("×٥ box5", ArabicText.Prepare("x5 box5"));
        BkLoc.CurLanguage = BkLoc.Language.English;
    }

    /// <summary>Turkish has a capital İ, which English names lack: those of courses, which its texts hold, and those of horses, which they don't.</summary>
    [Theory]
    [InlineData("Painted Mirage | Çim", "PAINTED MIRAGE | ÇİM"), InlineData("Mile High City Pisti, nisan", "MILE HIGH CITY PİSTİ, NİSAN"),
     InlineData("Yeni değil, bitti: Silver", "YENİ DEĞİL, BİTTİ: SILVER")]
    public void NamesStayEnglishInTurkishCapitals(string text, string capitals)
    {
        // The Turkish rule turns i into İ, as in PİSTİ, but known English names in the same text
        // keep a plain I, as in MILE HIGH CITY. The capitals therefore can't come from one
        // culture-wide call on the whole string.
        BkLoc.CurLanguage = BkLoc.Language.Turkish;
        Assert.Equal(capitals, new LocalizedString(text).ToUpper());
        BkLoc.CurLanguage = BkLoc.Language.English;
        Assert.Equal("NISAN", new LocalizedString("nisan").ToUpper());
    }

    [Fact]
    public void ALaterStartSpeaksTheChosenLanguage()
    {
        BkLoc.CurLanguage = BkLoc.Language.Korean;
        // A second Init stands for the next start, and must not replace the chosen language with a
        // default.
        BkLoc.Init();
        Assert.Equal(BkLoc.Language.Korean, BkLoc.CurLanguage);
        BkLoc.CurLanguage = BkLoc.Language.English;
    }

    /// <summary>
    /// The region matters for Chinese, where TW selects the traditional script, but not for German,
    /// where AT is enough. Dutch has no match and falls back to English.
    /// </summary>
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
        // Demographics without a language leave the current one alone, so a partial update can't
        // reset it.
        Receive(DataHunkIDs.Demographics, new Demographics { MinimumAge = 21 });
        Assert.Equal(BkLoc.Language.German, BkLoc.CurLanguage);
        // Parsing is case-sensitive: "german" fails, is logged and gives English, which also
        // leaves the static language as other tests expect it.
        Receive(DataHunkIDs.Demographics, new Demographics { Language = "german" });
        Assert.Equal(BkLoc.Language.English, BkLoc.CurLanguage);
        Assert.Equal(["Failed to ParseEnum on german"], TakeLog());
    }
}
