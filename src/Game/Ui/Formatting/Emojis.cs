/*
 * Removes emoji from a text by walking its runes. At each position LengthAt measures the sequence
 * that begins there; Remove skips that many runes, or keeps the single rune when the length is 0.
 * Pictures are looked up in a table of ranges that is parsed once from hexadecimal text.
 */
using System.Globalization;
using System.Text;

namespace Klavern;

/// <summary>Finds emoji with everything that belongs to them: skin tones, joined figures, flags, keycaps.</summary>
internal static class Emojis
{
    private const int Joiner = 0x200D, PictureStyle = 0xFE0F, Keycap = 0x20E3;

    /// <summary>
    /// Must stay in ascending order without overlaps, since IsPicture stops at the first range that
    /// ends at or after the character.
    /// </summary>
    private static readonly (int First, int Last)[] Pictures = [.. (
        "A9 AE 203C 2049 2122 2139 2194-2199 21A9-21AA 231A-231B 2328 23CF 23E9-23F3 23F8-23FA 24C2 25AA-25AB 25B6 25C0 25FB-25FE " +
        "2600-2604 260E 2611 2614-2615 2618 261D 2620 2622-2623 2626 262A 262E-262F 2638-263A 2640 2642 2648-2653 265F-2660 2663 " +
        "2665-2666 2668 267B 267E-267F 2692-2697 2699 269B-269C 26A0-26A1 26AA-26AB 26B0-26B1 26BD-26BE 26C4-26C5 26C8 26CE-26CF " +
        "26D1 26D3-26D4 26E9-26EA 26F0-26F5 26F7-26FA 26FD 2702 2705 2708-270D 270F 2712 2714 2716 271D 2721 2728 2733-2734 2744 " +
        "2747 274C 274E 2753-2755 2757 2763-2764 2795-2797 27A1 27B0 27BF 2934-2935 2B05-2B07 2B1B-2B1C 2B50 2B55 3030 303D 3297 3299 " +
        "1F004 1F0CF 1F170-1F171 1F17E-1F17F 1F18E 1F191-1F19A 1F201-1F202 1F21A 1F22F 1F232-1F23A 1F250-1F251 1F300-1F321 " +
        "1F324-1F393 1F396-1F397 1F399-1F39B 1F39E-1F3F0 1F3F3-1F3F5 1F3F7-1F4FD 1F4FF-1F53D 1F549-1F54E 1F550-1F567 1F56F-1F570 " +
        "1F573-1F57A 1F587 1F58A-1F58D 1F590 1F595-1F596 1F5A4-1F5A5 1F5A8 1F5B1-1F5B2 1F5BC 1F5C2-1F5C4 1F5D1-1F5D3 1F5DC-1F5DE " +
        "1F5E1 1F5E3 1F5E8 1F5EF 1F5F3 1F5FA-1F64F 1F680-1F6C5 1F6CB-1F6D2 1F6E0-1F6E5 1F6E9 1F6EB-1F6EC 1F6F0 1F6F3-1F6F9 " +
        "1F910-1F93A 1F93C-1F93E 1F940-1F945 1F947-1F970 1F973-1F976 1F97A 1F97C-1F9A2 1F9B0-1F9B9 1F9C0-1F9C2 1F9D0-1F9FF")
        .Split(' ').Select(ReadRange)];

    public static string Remove(string text)
    {
        // Runes, not chars: characters above FFFF take two chars in a string and would not match
        // the table.
        var runes = text.EnumerateRunes().ToArray();
        var kept = new StringBuilder();
        for (int i = 0; i < runes.Length;)
        {
            int length = LengthAt(runes, i);
            if (length == 0) kept.Append(runes[i]);
            // Moves on by at least one rune, or the loop would never end at ordinary text.
            i += Math.Max(length, 1);
        }
        return kept.ToString();
    }

    /// <summary>How many characters the emoji takes that begins here; 0 when none does.</summary>
    private static int LengthAt(Rune[] runes, int start)
    {
        if (IsFlagLetter(At(start)) && IsFlagLetter(At(start + 1))) return 2;
        if (At(start) is '#' or '*' or (>= '0' and <= '9'))
        {
            // The style mark is optional. "1", FE0F, 20E3 gives end = start + 2 and length 3,
            // while a plain "1" gives 0 and stays in the text.
            int end = At(start + 1) == PictureStyle ? start + 2 : start + 1;
            return At(end) == Keycap ? end + 1 - start : 0;
        }
        if (!IsPicture(At(start))) return 0;

        int next = start + 1;
        while (At(next) is PictureStyle or (>= 0x1F3FB and <= 0x1F3FF) or (>= 0xE0020 and <= 0xE007F)) next++;
        // A joiner counts only if another emoji follows; otherwise it stays in the text. Picture,
        // skin tone, joiner, picture: next is start + 2, joined is 1, so the length is 4.
        return At(next) == Joiner && LengthAt(runes, next + 1) is > 0 and var joined ? next + 1 - start + joined : next - start;

        // Past the end it yields 0, which matches none of the tests, so looking ahead needs no
        // bounds checks.
        int At(int i) => i < runes.Length ? runes[i].Value : 0;
    }

    private static bool IsFlagLetter(int character) => character is >= 0x1F1E6 and <= 0x1F1FF;

    private static bool IsPicture(int character)
    {
        // For 2100 the first range that reaches far enough is 2122, which begins later, so the
        // answer is false.
        foreach (var (first, last) in Pictures)
            if (character <= last) return character >= first;
        return false;
    }

    private static (int, int) ReadRange(string range)
    {
        int[] ends = [.. range.Split('-').Select(end => int.Parse(end, NumberStyles.HexNumber, CultureInfo.InvariantCulture))];
        // A single value such as "2B50" has one element, which serves as both first and last.
        return (ends[0], ends[^1]);
    }
}
