using System.Text.RegularExpressions;
using Klavern.Engine;

namespace Klavern.Tests;

public class FormattingTests
{
    public FormattingTests()
    {
        GameLoop.Reset();
        BkLoc.LoadLanguageAssets(BkLoc.Language.English);
    }

    [Theory]
    [InlineData(999, "999"), InlineData(1_000, "1K"), InlineData(1_050, "1.1K"), InlineData(999_999, "1000K"), InlineData(2_345_678, "2.35M")]
    [InlineData(999_999_999, "1000M"), InlineData(1_234_567_890, "1.235B"), InlineData(12.5, "12.5"), InlineData(-5_000, "-5000")]
    public void ShortNumbers(double number, string text) => Assert.Equal(text, UIUtils.ToKMB(number));

    [Theory]
    [InlineData(1_500, 0, 0, 20, true, "1.5K"), InlineData(0, 1_500, 0, 0, false, "1,500"), InlineData(0, 0, 1_500, 0, true, "1,500")]
    [InlineData(0, 0, 0, 2_000, true, "2K"), InlineData(0, 0, 0, 0, true, null)]
    public void AmountOfOneCurrency(uint cash, uint horseshoes, uint actions, uint versus, bool useKmb, string? text) =>
        Assert.Equal(text ?? BkLoc.T("FREE").Text, UIUtils.VirtualCurrencyAmount(new(horseshoes, cash, actions, versus), useKmb));

    [Fact]
    public void AmountsWithNames()
    {
        var (cash, horseshoes) = (BkLoc.T("cash").Text, BkLoc.T("horseshoes").Text);
        Assert.Equal($"10 {cash}, 5 {horseshoes}", UIUtils.VirtualCurrencyString(new(5, 10, 3, 0)));
        Assert.Equal($"1.5K {cash}", UIUtils.VirtualCurrencyString(new(0, 1_500, 3, 2), toKmb: true));
        Assert.Equal("", UIUtils.VirtualCurrencyString(new()));
        Assert.Equal("???", UIUtils.VirtualCurrencyAmount(new(1, 1, 0, 0)));
        Assert.Equal("versuspoints", UIUtils.VirtualCurrencyTypeKey(new(0, 10, 0, 10)));
        Assert.Equal("cashplushorseshoes", UIUtils.VirtualCurrencyTypeKey(new(5, 10, 0, 0)));
    }

    [Theory]
    [InlineData(0, "0m 0s", "0m 0s"), InlineData(0.5, "0m 0s", "0m 0s"), InlineData(59.9, "0m 59s", "0m 59s"), InlineData(300, "5m 0s", "5m 0s")]
    [InlineData(3_600, "1h", "1h 0m 0s"), InlineData(3_725, "1h 2m", "1h 2m 5s"), InlineData(86_400, "1d", "1d 0h 0m 0s")]
    [InlineData(90_061, "1d 1h", "1d 1h 1m 1s"), InlineData(-30, "", "")]
    public void Durations(double seconds, string shorter, string longer)
    {
        Assert.Equal(InUnits(shorter), UITimeFormatter.GetString(seconds));
        Assert.Equal(InUnits(longer), UITimeFormatter.GetLongerString(seconds));

        static string InUnits(string text) => Regex.Replace(text, "([0-9]+)([dhms])", part =>
            BkLoc.T("time" + part.Groups[2].Value, new BkLocHash("number", part.Groups[1].Value)));
    }

    [Fact]
    public void DurationBelowOneSecondIsZero() =>
        Assert.Equal(UITimeFormatter.GetString(0), UITimeFormatter.GetString(TimeSpan.FromSeconds(0.5)));

    [Theory]
    [InlineData(95.5f, "1:35.500"), InlineData(62.25f, "1:02.250"), InlineData(9.004f, "0:09.004"), InlineData(59.9999f, "0:59.999")]
    public void RaceTimes(float seconds, string text) => Assert.Equal(text, UIUtils.GetRaceTimeString(seconds));

    /// <summary>The letters stay, the signs are the language's: decimal point, first day of a month, comma, measure word.</summary>
    [Theory]
    [InlineData(BkLoc.Language.French, "9,6K", "1:23,450", "1er mai", "2 mai", "1 500 billets, 5 fers")]
    [InlineData(BkLoc.Language.Italian, "9,6K", "1:23,450", "1º maggio", "2 maggio", "1.500 in contanti, 5 ferri")]
    [InlineData(BkLoc.Language.German, "9,6K", "1:23,450", "1. Mai", "2. Mai", "1.500 Taler, 5 Hufeisen")]
    [InlineData(BkLoc.Language.Chinese, "9.6K", "1:23.450", "5月1日", "5月2日", "1,500 现金、5 个马蹄铁")]
    [InlineData(BkLoc.Language.Arabic, "9٫6K", "1:23٫450", "1 مايو", "2 مايو", "١٬٥٠٠ من النقود، ٥ من الحدوات")]
    public void SignsOfTheLanguage(BkLoc.Language language, string amount, string time, string firstDay, string secondDay, string money)
    {
        BkLoc.LoadLanguageAssets(language);
        Assert.Equal(
            (amount, time, firstDay, secondDay, money),
            (UIUtils.ToKMB(9_600), UIUtils.GetRaceTimeString(83.45f), UIUtils.DayAndMonth(new(2030, 5, 1)), UIUtils.DayAndMonth(new(2030, 5, 2)),
                UIUtils.VirtualCurrencyString(new(5, 1_500, 0, 0)).Replace('\u202F', ' ')));
    }

    [Fact]
    public void AgesAndMonths()
    {
        Assert.Equal(BkLoc.T("ageShortDate", new BkLocHash("years", "2", "months", "3")).Text, UIUtils.AgeToShortDate(27));
        Assert.Equal(BkLoc.T("ageShortDateNoMonths", new BkLocHash("years", "2")).Text, UIUtils.AgeToShortDate(24));
        Assert.Equal(BkLoc.T("shortMonth2").Text, UIUtils.ShortMonthFromNumber(25));
        Assert.Equal(BkLoc.T("longMonth1").Text, UIUtils.LongMonthFromNumber(12));
    }

    [Theory]
    [InlineData(0, 0, "AGESINGLE"), InlineData(0, 100, "ALLAGES"), InlineData(0, 5, "AGEUPTO"), InlineData(3, 120, "AGEANDUP"), InlineData(2, 4, "AGESBETWEEN")]
    public void AgesOfARace(int min, int max, string key)
    {
        var values = new BkLocHash("age", $"{min}", "minAge", $"{min}", "maxAge", $"{max}");
        Assert.Equal("Ages " + BkLoc.T(key, values), UIUtils.GetFormattedAgeRequirements(new Range(min, max)));
    }

    /// <summary>A thumb with a skin tone, a joined family, a flag and a keycap go; digits, signs and letters stay.</summary>
    [Theory]
    [InlineData("Well run \U0001F44D\U0001F3FD!", "Well run !"), InlineData("\U0001F468\u200D\U0001F469\u200D\U0001F467 #1*", " #1*")]
    [InlineData("\U0001F1EE\U0001F1EA 3\uFE0F\u20E3rd \u2764\uFE0F", " rd "), InlineData("Köln 競馬 ½", "Köln 競馬 ½")]
    public void EmojisAreRemoved(string text, string rest) => Assert.Equal(rest, UIUtils.RemoveEmojis(text));
}
