using System.Globalization;
using System.Text.RegularExpressions;

namespace Klavern.Engine;

/// <summary>
/// The Unicode bidirectional algorithm for texts that mix right-to-left and left-to-right writing, without explicit embeddings: an even level reads
/// to the right, an odd one to the left.
/// </summary>
internal static partial class ReadingOrder
{
    private enum Kind : byte { Left, Right, ArabicLetter, European, ArabicNumber, Separator, Terminator, CommonSeparator, Mark, Neutral }

    public static bool HasRightToLeft(ReadOnlySpan<char> text)
    {
        foreach (char character in text)
            if (character >= 0x0590 && KindOf(character) is Kind.Right or Kind.ArabicLetter or Kind.ArabicNumber) return true;
        return false;
    }

    /// <summary>The level of each character of one paragraph, and the paragraph's own: its first letter decides.</summary>
    /// <param name="prefersRightToLeft">Any right-to-left letter decides, so that a sentence may begin with a Latin name.</param>
    public static (byte[] Levels, byte Base) Resolve(ReadOnlySpan<char> text, bool prefersRightToLeft)
    {
        var kinds = new Kind[text.Length];
        byte paragraph = 0;
        bool isDecided = false;
        for (int i = 0; i < text.Length; i++)
        {
            kinds[i] = KindOf(text[i]);
            if (kinds[i] > Kind.ArabicLetter || isDecided && (kinds[i] == Kind.Left || !prefersRightToLeft)) continue;
            isDecided = true;
            paragraph = (byte)(kinds[i] == Kind.Left ? 0 : 1);
        }
        var side = paragraph == 0 ? Kind.Left : Kind.Right;
        foreach (var word in LatinWord().EnumerateMatches(text)) kinds.AsSpan(word.Index, word.Length).Clear(); // all Left
        ResolveMarksAndDigits(kinds, side);
        JoinNumbers(kinds);
        ResolveTerminators(kinds);
        ResolveLetters(kinds, side);
        ResolveNeutrals(kinds, side);

        var levels = new byte[text.Length];
        for (int i = 0; i < levels.Length; i++)
            levels[i] = (byte)(kinds[i] switch
            {
                Kind.Left => paragraph == 0 ? 0 : 2,
                Kind.Right => 1,
                _ => 2,
            });
        return (levels, paragraph);
    }

    /// <summary>
    /// A word that is kept in one piece among right-to-left text though it begins or ends without a letter: an id ("07-4f"), a grade ("B+"), a name's
    /// bracket ("Copper (2)").
    /// </summary>
    [GeneratedRegex(@"(?:[0-9]+[-:])*[0-9]*[A-Za-z]+(?:[-+](?!\w)| \([ -'*-~]+\))?")]
    private static partial Regex LatinWord();

    /// <summary>Marks read the way of what they stand on, and digits after Arabic letters are Arabic ones.</summary>
    private static void ResolveMarksAndDigits(Kind[] kinds, Kind side)
    {
        var (strong, previous) = (side, side);
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] == Kind.Mark) kinds[i] = previous;
            if (kinds[i] == Kind.European && strong == Kind.ArabicLetter) kinds[i] = Kind.ArabicNumber;
            if (kinds[i] <= Kind.ArabicLetter) strong = kinds[i];
            previous = kinds[i];
        }
    }

    /// <summary>A single sign between two digits, as in "3.5", is part of their number.</summary>
    private static void JoinNumbers(Kind[] kinds)
    {
        for (int i = 1; i + 1 < kinds.Length; i++)
        {
            if (kinds[i - 1] != kinds[i + 1]) continue;
            bool joins = kinds[i] switch
            {
                Kind.CommonSeparator => kinds[i - 1] is Kind.European or Kind.ArabicNumber,
                Kind.Separator => kinds[i - 1] == Kind.European,
                _ => false,
            };
            if (joins) kinds[i] = kinds[i - 1];
        }
    }

    /// <summary>Percent signs and currencies beside a number are part of it.</summary>
    private static void ResolveTerminators(Kind[] kinds)
    {
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Kind.Terminator) continue;
            int end = i;
            while (end < kinds.Length && kinds[end] == Kind.Terminator) end++;
            bool touchesNumber = i > 0 && kinds[i - 1] == Kind.European || end < kinds.Length && kinds[end] == Kind.European;
            kinds.AsSpan(i..end).Fill(touchesNumber ? Kind.European : Kind.Neutral);
            i = end - 1;
        }
    }

    /// <summary>Signs that are left count as neutral, and numbers after Latin letters read on with them.</summary>
    private static void ResolveLetters(Kind[] kinds, Kind side)
    {
        var strong = side;
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] is Kind.Separator or Kind.CommonSeparator) kinds[i] = Kind.Neutral;
            if (kinds[i] == Kind.ArabicLetter) kinds[i] = Kind.Right;
            if (kinds[i] is Kind.Left or Kind.Right) strong = kinds[i];
            if (kinds[i] == Kind.European && strong == Kind.Left) kinds[i] = Kind.Left;
        }
    }

    /// <summary>Blanks and signs go with their neighbours where both read one way, else with the paragraph.</summary>
    private static void ResolveNeutrals(Kind[] kinds, Kind side)
    {
        for (int i = 0; i < kinds.Length; i++)
        {
            if (kinds[i] != Kind.Neutral) continue;
            int end = i;
            while (end < kinds.Length && kinds[end] == Kind.Neutral) end++;
            var before = i == 0 ? side : SideOf(kinds[i - 1]);
            var after = end == kinds.Length ? side : SideOf(kinds[end]);
            kinds.AsSpan(i..end).Fill(before == after ? before : side);
            i = end - 1;
        }
    }

    private static Kind SideOf(Kind kind) => kind == Kind.Left ? Kind.Left : Kind.Right;

    private static Kind KindOf(char character) => character switch
    {
        >= '0' and <= '9' or (>= '\u06F0' and <= '\u06F9') or (>= '\uFF10' and <= '\uFF19') => Kind.European,
        >= '\u0660' and <= '\u0669' or '\u066B' or '\u066C' => Kind.ArabicNumber,
        '+' or '-' or '\u2212' => Kind.Separator,
        ',' or '.' or ':' or '/' or '\u00A0' or '\u060C' => Kind.CommonSeparator,
        '%' or '#' or '°' or '\u066A' or '\u2030' => Kind.Terminator,
        '\u200E' => Kind.Left,
        '\u200F' => Kind.Right,
        '\u061C' => Kind.ArabicLetter,
        _ => CharUnicodeInfo.GetUnicodeCategory(character) switch
        {
            UnicodeCategory.CurrencySymbol => Kind.Terminator,
            UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark => Kind.Mark,
            UnicodeCategory.UppercaseLetter or UnicodeCategory.LowercaseLetter or UnicodeCategory.TitlecaseLetter or UnicodeCategory.ModifierLetter
                or UnicodeCategory.OtherLetter or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.Surrogate => SideOfLetter(character),
            _ => Kind.Neutral,
        },
    };

    private static Kind SideOfLetter(char letter) =>
        Scripts.IsArabic(letter) ? Kind.ArabicLetter
        : letter is (>= '\u0590' and <= '\u08FF') or (>= '\uFB1D' and <= '\uFB4F') ? Kind.Right
        : Kind.Left;
}
