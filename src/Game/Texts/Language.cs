using System.Globalization;

namespace Klavern;

public static partial class BkLoc
{
    /// <summary>The numbers are stored on the device, the names travel to the server.</summary>
    public enum Language
    {
        English = 0,
        French = 1,
        Italian = 2,
        German = 3,
        Spanish = 4,
        Chinese = 5,
        Japanese = 6,
        Arabic = 7,
        Portuguese = 8,
        Russian = 9,
        Turkish = 10,
        ChineseTraditional = 11,
        Indonesian = 12,
        Korean = 13,
    }

    /// <summary>The languages in the order of the language picker.</summary>
    public static IReadOnlyList<Language> OrderedLanguages { get; } =
    [
        Language.English, Language.French, Language.Italian, Language.German, Language.Spanish, Language.Chinese,
        Language.ChineseTraditional, Language.Japanese, Language.Arabic, Language.Portuguese, Language.Russian,
        Language.Turkish, Language.Indonesian, Language.Korean,
    ];

    /// <summary>Whether blanks stand between the words of the running language.</summary>
    public static bool HasBlanks => CurLanguage is not (Language.Chinese or Language.ChineseTraditional or Language.Japanese);

    /// <summary>
    /// The culture that writes a language's numbers and dates. Seasons and events follow one calendar, whichever the language's own country keeps.
    /// </summary>
    private static CultureInfo CultureOf(Language language) =>
        CultureInfo.ReadOnly(new CultureInfo(CultureNameOf(language), useUserOverride: false) { DateTimeFormat = { Calendar = new GregorianCalendar() } });

    private static string CultureNameOf(Language language) => language switch
    {
        Language.French => "fr-FR",
        Language.Italian => "it-IT",
        Language.German => "de-DE",
        Language.Spanish => "es-ES",
        Language.Chinese => "zh-Hans",
        Language.ChineseTraditional => "zh-Hant",
        Language.Japanese => "ja-JP",
        Language.Arabic => "ar-SA",
        Language.Portuguese => "pt-BR",
        Language.Russian => "ru-RU",
        Language.Turkish => "tr-TR",
        Language.Indonesian => "id-ID",
        Language.Korean => "ko-KR",
        _ => "en-GB",
    };

    /// <summary>The language of the device, else English.</summary>
    public static Language GetFromSystem() => FromCulture(CultureInfo.InstalledUICulture);

    internal static Language FromCulture(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "zh" => IsTraditional(culture) ? Language.ChineseTraditional : Language.Chinese,
        var code => OrderedLanguages.FirstOrDefault(language => CultureNameOf(language).StartsWith(code + "-", StringComparison.Ordinal)),
    };

    private static bool IsTraditional(CultureInfo culture) =>
        culture.Name.Contains("Hant") || culture.Name is "zh-TW" or "zh-HK" or "zh-MO";
}
