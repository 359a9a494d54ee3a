namespace Klavern.Engine;

/// <summary>Line breaking rules: where a line may end.</summary>
internal static class LineBreaks
{
    private const string NeverFirst = "、。，．・：；？！」』）】》〉〕］｝…ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ%％)]},.:;!?»”’";
    private const string NeverLast = "「『（【《〈〔［｛([{«“‘$＄￥";

    /// <summary>Signs that French or German set behind a blank, and that stay with their word.</summary>
    private const string SetApart = ";:!?»%…";

    /// <summary>Whether a line may end between the character before this place and the one at it.</summary>
    public static bool CanBreakAt(string text, int place)
    {
        if (place <= 0 || place >= text.Length) return false;
        char before = text[place - 1], after = text[place];
        if (char.IsLowSurrogate(after)) return false;
        if (IsBlank(after)) return false;
        if (IsBlank(before)) return !SetApart.Contains(after) && (place < 2 || text[place - 2] != '«');
        if (before == '\u200B') return true;
        if (before is '-' or '–' or '/') return char.IsLetter(after) && place > 1 && char.IsLetter(text[place - 2]);

        bool isBetweenEastAsian = BreaksAnywhere(before) || BreaksAnywhere(after);
        return isBetweenEastAsian && !NeverFirst.Contains(after) && !NeverLast.Contains(before);
    }

    /// <summary>A break that Chinese and Japanese allow, but that probably parts a word: it follows neither a sign nor a Japanese ending.</summary>
    public static bool IsRough(string text, int place) =>
        place > 0 && place < text.Length && BreaksAnywhere(text[place - 1]) && char.IsLetter(text[place - 1])
        && (!IsHiragana(text[place - 1]) || IsHiragana(text[place]));

    public static bool IsBlank(char character) => character is ' ' or '\t' or '\u3000';

    private static bool IsHiragana(char character) => character is >= '\u3041' and <= '\u309F';

    /// <summary>True for scripts that break a line between any two characters. Korean breaks between words, as Latin does.</summary>
    private static bool BreaksAnywhere(char character) =>
        char.IsSurrogate(character) || Scripts.IsEastAsian(character) && !Scripts.IsHangul(character);
}
