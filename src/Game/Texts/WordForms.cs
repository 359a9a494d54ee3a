using System.Text.RegularExpressions;
using static Klavern.BkLoc.Language;

namespace Klavern;

/// <summary>
/// Plural forms, and the particles of Korean. A mark may list the forms of a word that follows its value, "{count|# race|# races}", with the value in the
/// place of "#". The number chooses among them by the language's own rule; in Korean the last sound of a name or number does ("{horse|#은|#는}").
/// </summary>
internal static partial class WordForms
{
    /// <summary>The number that decides the plural of short amounts such as "1.5K".</summary>
    private const ulong Thousand = 1000;

    /// <summary>How many plural forms a mark has in a language; 0 where words do not change.</summary>
    public static int CountIn(BkLoc.Language language) => language switch
    {
        Chinese or ChineseTraditional or Japanese or Indonesian or Turkish => 0,
        Russian => 3,
        Arabic => 5,
        _ => 2,
    };

    /// <summary>Puts the fitting form in the place of each mark. Without a value it is the last: "The till is short of horseshoes".</summary>
    /// <param name="valueOf">The value of a mark, by its name in braces.</param>
    public static string Choose(string text, BkLoc.Language language, Func<string, string?> valueOf) => Forms().Replace(text, found =>
    {
        string mark = $"{{{found.Groups["name"].Value}}}";
        string[] forms = found.Groups["forms"].Value.Split('|');
        int fitting = valueOf(mark) switch
        {
            null => forms.Length - 1,
            var name when language == Korean => AfterSound(name, forms[0]),
            var number => AfterNumber(NumberIn(number), language),
        };
        return forms[Math.Min(fitting, forms.Length - 1)].Replace("#", mark);
    });

    /// <summary>How many forms each of a text's marks lists.</summary>
    public static IEnumerable<int> CountsIn(string text) => Forms().Matches(text).Select(found => found.Groups["forms"].Value.Split('|').Length);

    /// <summary>The plural form for a number: 0 for the one that translators write first.</summary>
    private static int AfterNumber(ulong number, BkLoc.Language language) => (language, number % 10, number % 100) switch
    {
        (Russian, _, >= 11 and <= 14) => 2,
        (Russian, 1, _) => 0,
        (Russian, >= 2 and <= 4, _) => 1,
        (Russian, _, _) => 2,
        (Arabic, _, _) when number is 1 or 2 => (int)number - 1,
        (Arabic, _, >= 3 and <= 10) => 2,
        (Arabic, _, >= 11) => 3,
        (Arabic, _, _) => 4,
        (French or Portuguese, _, _) when number == 0 => 0,
        _ => number == 1 ? 0 : 1,
    };

    /// <summary>The number that decides the plural: signs and separators do not count, and of "3–5" only the end does.</summary>
    private static ulong NumberIn(string value)
    {
        string last = value.Split('-', '–')[^1];
        return !last.Any(char.IsLetter) && ulong.TryParse(string.Concat(last.Where(char.IsAsciiDigit)), out ulong number) ? number : Thousand;
    }

    /// <summary>The Korean form for the last sound of a word: 0 after a consonant, 1 after a vowel. "으로" loses its first syllable after an L as well.</summary>
    private static int AfterSound(string value, string form)
    {
        string word = value.TrimEnd([.. value.Where(letter => !char.IsLetterOrDigit(letter))]);
        bool isL = word.Length > 0 && (IsHangul(word[^1]) ? (word[^1] - '가') % 28 == 8 : EndsInL().IsMatch(word));
        bool isConsonant = isL || word.Length > 0 && (IsHangul(word[^1]) ? (word[^1] - '가') % 28 != 0 : EndsInConsonant().IsMatch(word));
        return isConsonant && !(isL && form.EndsWith("으로", StringComparison.Ordinal)) ? 0 : 1;
    }

    private static bool IsHangul(char letter) => letter is >= '가' and <= '힣';

    [GeneratedRegex(@"\{(?<name>[^{}|]+)\|(?<forms>[^{}]*)\}")]
    private static partial Regex Forms();

    /// <summary>Numbers and Latin names as Koreans read them: 일, 칠, 팔, 애플.</summary>
    [GeneratedRegex("(?:[178]|le?)$", RegexOptions.IgnoreCase)]
    private static partial Regex EndsInL();

    /// <summary>영, 삼, 육, 스톰, 선샤인, 킹, 로켓; but 나이트, 하트 and 스타 end in a vowel.</summary>
    [GeneratedRegex("(?:[036]|[mn]e?|ng|(?<![aeiou])[aeiou](?:ck|[ckpt]))$", RegexOptions.IgnoreCase)]
    private static partial Regex EndsInConsonant();
}
