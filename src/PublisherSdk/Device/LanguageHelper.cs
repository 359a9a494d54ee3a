using System.Globalization;

namespace Klavern.PublisherSdk;

/// <summary>The ISO code of the system's language.</summary>
public static class LanguageHelper
{
    private static readonly HashSet<string> Known =
    [
        "af", "ar", "eu", "bg", "ca", "cs", "da", "nl", "et", "fo", "fi", "fr", "de", "el", "hu", "is", "it", "ja", "ko", "lv", "lt",
        "no", "pl", "pt", "ro", "ru", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi",
    ];

    /// <summary>In English and in one word: "German", "ChineseSimplified".</summary>
    public static string SystemLanguageName => CultureInfo.InstalledUICulture switch
    {
        { Name: "" } => "Unknown",
        { TwoLetterISOLanguageName: "zh" } chinese => chinese.Parent.Name == "zh-Hant" ? "ChineseTraditional" : "ChineseSimplified",
        var culture => culture.EnglishName.Split(' ')[0],
    };

    public static string Get2LetterISOCodeFromSystemLanguage() => CodeOf(CultureInfo.InstalledUICulture);

    /// <summary>Some languages go by their older codes, Belarusian by its country's; what the publisher's services don't know is English.</summary>
    internal static string CodeOf(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "be" => "BY",
        "he" => "IW",
        "id" => "IN",
        "nb" or "nn" => "NO",
        "sr" or "hr" or "bs" => "SH",
        "zh" when culture.Name == "zh" => "ZH",
        var code when Known.Contains(code) => code.ToUpperInvariant(),
        _ => "EN",
    };
}
