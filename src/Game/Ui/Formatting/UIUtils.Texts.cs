using System.Globalization;

namespace Klavern;

public static partial class UIUtils
{
    private const int MonthsPerYear = 12;

    private static string DecimalPoint => BkLoc.Culture.NumberFormat.NumberDecimalSeparator;

    public static string AgeToShortDate(uint months) => InYearsAndMonths(months, "ageShortDate", "ageShortDateNoMonths");

    /// <summary>The length of a lease in months or years. Some languages count a horse's years with another word.</summary>
    public static string DurationToShortDate(uint months) => InYearsAndMonths(months, "durationShortDate", "durationShortDateNoMonths");

    private static string InYearsAndMonths(uint months, LocalizationKey withMonths, LocalizationKey wholeYears)
    {
        var (years, rest) = Math.DivRem(months, MonthsPerYear);
        return BkLoc.T(rest == 0 ? wholeYears : withMonths, new BkLocHash("years", years.ToDigits(), "months", rest.ToDigits()));
    }

    /// <summary>A race's time in minutes, seconds, thousandths, as the player's language writes it: 1:35.500 or 1:35,500.</summary>
    /// <param name="point">The sign before the thousandths, where it is not the language's: for logs and spreadsheets.</param>
    public static string GetRaceTimeString(float seconds, string? point = null) => string.Create(CultureInfo.InvariantCulture,
        $"{MathF.Floor(seconds / 60):0}:{MathF.Floor(seconds % 60):00}{point ?? DecimalPoint}{MathF.Floor(seconds * 1000 % 1000):000}");

    public static string ToCommaString(List<string>? texts) => string.Join(',', texts ?? []);

    /// <summary>Names or amounts in a sentence, with the language's own commas: "Storm, Breeze".</summary>
    public static string Listed(IEnumerable<string> things) =>
        things.DefaultIfEmpty("").Aggregate((list, next) => BkLoc.T("listed", new BkLocHash("list", list, "next", next)));

    /// <summary>A month's short name. Months count from 0, January, and go on after the year's end.</summary>
    public static string ShortMonthFromNumber(uint month) => BkLoc.T("shortMonth" + (month % MonthsPerYear + 1).ToDigits());

    /// <inheritdoc cref="ShortMonthFromNumber"/>
    public static string LongMonthFromNumber(uint month) => BkLoc.T("longMonth" + (month % MonthsPerYear + 1).ToDigits());

    /// <summary>A day of the year, "1 May". Some languages count its first day and number the rest: "1er mai", "2 mai".</summary>
    public static string DayAndMonth(DateTime date)
    {
        string text = date.ToString("M", BkLoc.Culture);
        string? first = BkLoc.CurLanguage switch
        {
            BkLoc.Language.French => "1er",
            BkLoc.Language.Italian or BkLoc.Language.Portuguese => "1º",
            _ => null,
        };
        return date.Day == 1 && first != null ? first + text[1..] : text;
    }

    /// <summary>Which ages may start in a race: "Ages 3 and up".</summary>
    public static string GetFormattedAgeRequirements(Range ages) => BkLoc.T("AGES", new BkLocHash("ages", GetAgeRange(ages)));

    /// <summary>The ages that may start in a race, beside a caption: "3 and up".</summary>
    public static string GetAgeRange(Range ages)
    {
        var (min, max) = (ages.MinValue.ToDigits(), ages.MaxValue.ToDigits());
        return ages switch
        {
            _ when ages.MinValue == ages.MaxValue => BkLoc.T("AGESINGLE", new BkLocHash("age", min)),
            { MinValue: < 1, MaxValue: > 99 } => BkLoc.T("ALLAGES"),
            { MinValue: < 1 } => BkLoc.T("AGEUPTO", new BkLocHash("maxAge", max)),
            { MaxValue: > 99 } => BkLoc.T("AGEANDUP", new BkLocHash("minAge", min)),
            _ => BkLoc.T("AGESBETWEEN", new BkLocHash("minAge", min, "maxAge", max)),
        };
    }

    /// <summary>Cleans a typed name in place. False when it was blank or held characters that a name may not have.</summary>
    public static bool ValidateName(ref string name)
    {
        name = NameRule.Clean(name, out bool isAcceptable);
        return isAcceptable;
    }

    /// <summary>
    /// Cleans a name that is being typed. False when it held characters that a name may not have: an emptied field only waits for the next letter.
    /// </summary>
    public static bool CleanTypedName(ref string name) => name.Length == 0 || ValidateName(ref name);

    public static string RemoveEmojis(string text)
    {
        string result = Emojis.Remove(text);
        Logger.Debug($"RemoveEmojis() set {text} to {result}");
        return result;
    }
}
