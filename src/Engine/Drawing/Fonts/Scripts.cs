namespace Klavern.Engine;

/// <summary>Which script (writing system) a character belongs to, as far as fonts and line breaks need to know.</summary>
internal static class Scripts
{
    public static bool IsArabic(int character) =>
        character is (>= 0x0600 and <= 0x06FF) or (>= 0x0750 and <= 0x077F) or (>= 0x08A0 and <= 0x08FF)
            or (>= 0xFB50 and <= 0xFDFF) or (>= 0xFE70 and <= 0xFEFC);

    public static bool IsHangul(int character) =>
        character is (>= 0x1100 and <= 0x11FF) or (>= 0x3130 and <= 0x318F) or (>= 0xAC00 and <= 0xD7FF);

    public static bool IsKana(int character) => character is (>= 0x3041 and <= 0x30FF) or (>= 0x31F0 and <= 0x31FF);

    /// <summary>Chinese characters, kana, Korean syllables, and the punctuation and wide forms that go with them.</summary>
    public static bool IsEastAsian(int character) =>
        character is (>= 0x2E80 and <= 0x9FFF) or (>= 0xF900 and <= 0xFAFF) or (>= 0xFF00 and <= 0xFFEF) or (>= 0x20000 and <= 0x3FFFF)
        || IsHangul(character);
}
