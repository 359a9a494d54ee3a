namespace Klavern;

/// <summary>
/// Arabic is shown without diacritics and with its own digits. Order and joining of letters happen when the
/// text is drawn, so preparing a text twice does no harm.
/// </summary>
public static class ArabicText
{
    public static string Prepare(string text) => string.Concat(text.Where(letter => !IsDiacritic(letter)).Select(Digit));

    private static bool IsDiacritic(char letter) => letter is >= '\u064B' and <= '\u065F' or '\u0670';

    private static char Digit(char letter) => letter is >= '0' and <= '9' ? (char)(letter - '0' + '\u0660') : letter;
}
