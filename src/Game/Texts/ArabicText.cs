using System.Text.RegularExpressions;

namespace Klavern;

/// <summary>
/// Arabic is shown without diacritics and with its own digits. Order and joining of letters happen when the
/// text is drawn, so preparing a text twice does no harm.
/// </summary>
public static partial class ArabicText
{
    public static string Prepare(string text)
    {
        string plain = Times().Replace(string.Concat(text.Where(letter => !IsDiacritic(letter))), "×");
        return LatinWord().Replace(plain, word => IsCode(word.Value) ? word.Value : OwnDigits(word.Value));
    }

    /// <summary>Whether a word is an id, a version or a name such as "PATN1", which keeps its digits; "50K" is a number.</summary>
    private static bool IsCode(string word) => word.Count(char.IsAsciiLetter) > 1 || word.Count(sign => sign == '.') > 1;

    private static string OwnDigits(string word) => string.Concat(word.Select(Digit));

    [GeneratedRegex("[0-9A-Za-z]+(?:[-:_.][0-9A-Za-z]+)*")]
    private static partial Regex LatinWord();

    /// <summary>Matches the "x" of a count: beside it, the round Arabic five would read as "xo".</summary>
    [GeneratedRegex(@"(?<!\S)x(?=[0-9])")]
    private static partial Regex Times();

    private static bool IsDiacritic(char letter) => letter is >= '\u064B' and <= '\u065F' or '\u0670';

    private static char Digit(char letter) => letter is >= '0' and <= '9' ? (char)(letter - '0' + '\u0660') : letter;
}
